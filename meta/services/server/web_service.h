#pragma once

#include "engine/net/http.h"

#include <optional>

// A request under way, to a server or to the stand-in. The answer comes in a later frame either way.
class WebRequest {
public:
    explicit WebRequest(HttpRequest request) : overHttp(std::move(request)) {}
    explicit WebRequest(HttpReply reply) : known(std::move(reply)) {}

    Routine::Wait answered() const { return known ? nextFrame() : overHttp.answered(); }
    const HttpReply& reply() const { return known ? *known : overHttp.reply(); }

private:
    HttpRequest overHttp;
    std::optional<HttpReply> known;
};

// Why a reply is not what was asked for; empty: it is.
std::string troubleOf(const HttpReply& reply);

// One of the game's web services. A setting holds its address; without one the built-in stand-in answers.
struct WebService {
    static constexpr auto off = "none";  // as the setting: nobody answers

    const char* settingName;
    const char* standInPath;

    bool isStandIn() const;
    bool isOff() const;
    std::string address() const;
    WebRequest post(const std::string& page, const Http::Form& form) const;
    WebRequest get(const std::string& url) const;  // a whole address, as replies give them
};

inline constexpr WebService newsService{"newsAddress", "/news/"};
inline constexpr WebService purchaseService{"purchaseAddress", "/purchases"};
inline constexpr WebService eventService{"eventAddress", "/events/"};
