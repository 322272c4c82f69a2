// The developers' program, behind ./run: the same game with the commands that check, film and measure it.
#include "devtools/commands/commands.h"
#include "devtools/types.h"

#include <cstdio>
#include <map>
#include <stdexcept>

int main(int count, char** words) try {
    const std::map<std::string, int (*)(const commands::Words&)> known{
        {"shot", commands::shot},   {"check", commands::check}, {"robot", commands::robot},
        {"bench", commands::bench}, {"serve", commands::serve}, {"debug", commands::debug}};
    addToolkitTypes();
    const char* name = count > 1 ? words[1] : "";
    if (auto command = known.find(name); command != known.end()) return command->second({words + 2, words + count});
    std::fprintf(stderr, "There is no command \"%s\"; ./run help lists what there is.\n", name);
    return 2;
} catch (const std::runtime_error& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
