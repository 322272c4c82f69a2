/*
 * Sends a request over HTTP, hands it to a GameServer within the game, or answers with an error,
 * depending on the service's setting. The caller awaits the same WebRequest in each case.
 */
#include "meta/services/server/web_service.h"

#include "engine/platform/files.h"
#include "meta/services/server/game_server.h"
#include "meta/services/setting.h"

static const std::string standInOrigin = "http://stand-in.invalid";  // no machine can have this name

static WebRequest askStandIn(const std::string& url, const Http::Form& form) {
    const GameServer standIn{.recordsFile = files::playerFolder() / "stand-in.json"};
    return WebRequest(standIn.answer({standInOrigin, url.substr(standInOrigin.size()), {form.begin(), form.end()}}));
}

static WebRequest unanswered() { return WebRequest(HttpReply{.error = "the service is switched off"}); }

std::string troubleOf(const HttpReply& reply) {
    return reply.status >= 400 ? "status " + std::to_string(reply.status) : reply.error;
}

bool WebService::isStandIn() const { return setting(settingName).empty(); }
bool WebService::isOff() const { return setting(settingName) == off; }
std::string WebService::address() const { return isStandIn() ? standInOrigin + standInPath : setting(settingName); }

WebRequest WebService::post(const std::string& page, const Http::Form& form) const {
    if (isOff()) return unanswered();
    // Address and page are joined as they are, so one of them has to bring the slash between them.
    if (isStandIn()) return askStandIn(address() + page, form);
    return WebRequest(services().http.post(address() + page, form));
}

WebRequest WebService::get(const std::string& url) const {
    if (isOff()) return unanswered();
    if (isStandIn() && url.starts_with(standInOrigin)) return askStandIn(url, {});
    return WebRequest(services().http.get(url));
}
