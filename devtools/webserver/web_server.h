#pragma once

#include "meta/services/server/game_server.h"

#include <functional>

namespace httplib {
class Server;
}

// Takes calls over HTTP for as long as it lives, many at once, each on a thread of its own.
class WebServer {
public:
    using Answer = std::function<HttpReply(const ServerCall&)>;

    // Port 0 is any free one. Throws if it can't listen there.
    explicit WebServer(Answer answer, const std::string& host = "127.0.0.1", int port = 0);
    ~WebServer();

    int port() const { return ownPort; }
    std::string url(const std::string& path) const { return "http://" + host + ":" + std::to_string(ownPort) + path; }

private:
    std::unique_ptr<httplib::Server> server;
    std::string host;
    int ownPort;
    std::thread listener;
};
