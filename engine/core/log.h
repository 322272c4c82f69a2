#pragma once

#include <functional>
#include <string>

// One line about something that went wrong; the game goes on. Repeated lines are said once.
void report(const std::string& line);

// One line about something that went as it should. Only the terminal shows it, and only with GERAI_VERBOSE set.
void inform(const std::string& line);

// Who else hears the lines (tests, the debug panel). Empty: only the terminal.
void onReport(std::function<void(const std::string&)> listener);
