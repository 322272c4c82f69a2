#pragma once

#include <string>
#include <vector>

// Shows pages outside the game. Only web and store addresses: others could start any program of the machine.
class Browser {
public:
    bool isReal = false;  // else pages are only remembered, as in tests
    std::vector<std::string> opened;

    bool canOpen(const std::string& url) const;  // a phone's store has no page on a computer
    bool open(const std::string& url);           // false: refused, or the machine can't
};
