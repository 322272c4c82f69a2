/*
 * Serves scores and purchases from a records file in the player's folder until it is stopped. The
 * options are read in pairs over the defaults, then the server is started and the settings that
 * players need are printed with its addresses.
 */
#include "devtools/commands/commands.h"
#include "devtools/webserver/web_server.h"
#include "engine/core/numbers.h"
#include "engine/platform/files.h"
#include "meta/services/setting.h"

#include <unistd.h>
#include <cstdio>

static std::string ownKey() {
    LocalServices phone;
    return setting("serverKey");
}

int commands::serve(const Words& words) {
    std::map<std::string, std::string> options{{"--host", "127.0.0.1"}, {"--port", "8642"}};
    // Each option needs its value, so an odd number of words is refused at once. An unknown name
    // ends the loop, and usage follows with exit code 2.
    bool isUnderstood = words.size() % 2 == 0;
    for (std::size_t i = 0; isUnderstood && i < words.size(); i += 2) {
        isUnderstood = options.contains(words[i]);
        options[words[i]] = words[i + 1];
    }
    auto port = toNumber(options["--port"]);
    if (!isUnderstood || !port || !(*port >= 0 && *port <= 65535)) {
        std::fprintf(stderr, "usage: ./run serve [--host 0.0.0.0: for other machines too] [--port 8642]\n");
        return 2;
    }

    // The server's callback refers to this, so it is declared first.
    const GameServer game{files::playerFolder() / "server.json", ownKey()};
    WebServer server([&](const ServerCall& call) { return game.answer(call); }, options["--host"],
                     static_cast<int>(*port));
    std::printf(
        "Scores and purchases are kept in %s. Ctrl+C ends the server.\n"
        "Players need this settings.json in their folder%s:\n"
        "{\"newsAddress\": \"%s\", \"purchaseAddress\": \"%s\", \"eventAddress\": \"%s\"}\n",
        game.recordsFile.c_str(), game.key.empty() ? "" : ", with your \"serverKey\" added",
        server.url("/news/").c_str(), server.url("/purchases").c_str(), server.url("/events/").c_str());
    if (options["--host"] == "0.0.0.0") std::printf("They write this machine's name or address in place of 0.0.0.0.\n");
    // pause never lets the program reach its normal end, so text held back for a pipe or file
    // would not appear.
    std::fflush(stdout);
    for (;;) pause();
}
