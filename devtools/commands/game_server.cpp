/*
 * Plays the web services from memory: a request comes in as raw HTTP text, its path picks the
 * reply, and its form fields are decoded for the purchase calls. Recorded purchases stay in the
 * GameServer and are found again by user until it ends. The serve command puts a TinyServer in
 * front of one GameServer and then sleeps.
 */
#include "devtools/commands/game_server.h"

#include "devtools/commands/commands.h"
#include "devtools/commands/tiny_server.h"
#include "foundation/date_time.h"

#include <nlohmann/json.hpp>

#include <csignal>
#include <cstdio>

using nlohmann::json;

// "a%20b" gives "a b": the two digits after the % are read as hex 20 and skipped. A % with fewer
// than two characters behind it stays as it is.
static std::string decoded(const std::string& text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        if (text[i] == '%' && i + 2 < text.size())
            plain += static_cast<char>(std::strtol(text.substr(i + 1, 2).c_str(), nullptr, 16)), i += 2;
        else
            plain += text[i] == '+' ? ' ' : text[i];
    }
    return plain;
}

static std::map<std::string, std::string> formOf(const std::string& request) {
    std::map<std::string, std::string> form;
    std::istringstream fields(request.substr(request.find("\r\n\r\n") + 4));
    // Fields are split before they are decoded, so a %26 inside a value becomes & without ending
    // it. A field without = is dropped, and of two with one name the later wins.
    for (std::string field; std::getline(fields, field, '&');)
        if (auto equals = field.find('='); equals != field.npos)
            form[decoded(field.substr(0, equals))] = decoded(field.substr(equals + 1));
    return form;
}

std::string GameServer::answer(const std::string& request) {
    // "GET /a/GetNewsData.php HTTP/1.1" gives what stands between the first two spaces.
    auto from = request.find(' ') + 1;
    std::string path = request.substr(from, request.find(' ', from) - from);
    auto form = formOf(request);
    if (path.ends_with("/GetNewsData.php")) {
        std::string now = time.empty() ? TimeManager::write(DateTimeHelper::now(), "%Y-%m-%d %H:%M:%S") : time;
        return TinyServer::reply(
            json{{"m_state", "Success"}, {"m_message", ""}, {"m_dateTime", now}, {"m_news", json::parse(news)}}.dump());
    }
    if (path.ends_with("/record_transaction.php")) {
        // A field that the form lacks is recorded as an empty text.
        purchases.push_back({form["userId"], form["productId"], form["transactionId"]});
        return TinyServer::reply("");
    }
    if (path.ends_with("/get_transaction_records.php")) {
        json records = json::array();
        for (auto& one : purchases)
            if (one.userId == form["userId"])
                records.push_back(
                    {{"userId", one.userId}, {"productId", one.productId}, {"transactionId", one.transactionId}});
        return TinyServer::reply(records.dump());
    }
    // Unlike the endings above, a picture needs its whole path to match.
    auto file = files.find(path);
    return file == files.end() ? TinyServer::reply("", "404 Not Found") : TinyServer::reply(file->second);
}

int commands::serve(const Words&) {
    constexpr int port = 8642;  // where assets/services/settings.json looks for it
    // Declared before the server, whose callback refers to it.
    GameServer game;
    TinyServer server([&](const std::string& request) { return game.answer(request); }, port);
    if (!server.isOpen) {
        std::fprintf(stderr, "Port %d is taken: does it run already?\n", port);
        return 1;
    }
    std::printf("The game now finds its news server on this machine. Ctrl+C ends it.\n");
    std::fflush(stdout);
    // pause returns after a handled signal, hence the loop.
    for (;;) pause();
}
