/*
 * Runs an HTTP server around one answer function. The constructor sets the limits, registers one
 * handler for GET and POST on every path, takes the port and only then starts the thread that
 * listens. Each call that passes the limits becomes a ServerCall, and the reply's status and body
 * go back with a content type chosen from the path. The answer function runs on the pool's
 * threads, so it has to bear several calls at once.
 */
#include "devtools/webserver/web_server.h"

#include <httplib.h>

using httplib::Request, httplib::Response;

static void limit(httplib::Server& server) {
    constexpr int callersAtOnce = 64, silence = 3;  // seconds; a silent caller keeps a thread that long
    constexpr std::size_t longestForm = 8192, longestPath = 512;
    server.new_task_queue = [] { return new httplib::ThreadPool(callersAtOnce); };
    server.set_read_timeout(silence).set_write_timeout(silence);
    // One call per connection, so that a caller who is done doesn't keep a thread waiting for a
    // next one.
    server.set_keep_alive_timeout(silence).set_keep_alive_max_count(1);
    server.set_payload_max_length(longestForm);
    // That length doesn't hold for a body that is packed, comes in chunks or doesn't tell its size.
    server.set_pre_routing_handler([](const Request& request, Response& response) {
        bool isPlain = !request.has_header("Content-Encoding") && !request.has_header("Transfer-Encoding");
        bool isSized = request.method == "GET" || (request.method == "POST" && request.has_header("Content-Length"));
        if (isPlain && isSized && request.ranges.empty() && request.path.size() <= longestPath)
            return httplib::Server::HandlerResponse::Unhandled;
        response.status = 400;
        return httplib::Server::HandlerResponse::Handled;
    });
    // The library's own options would let a second server share the port, and half of the calls.
    server.set_socket_options([](socket_t socket) {
        int yes = 1;
        // Lets a restart take the port while connections of the last run still linger in the
        // system.
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
}

static const char* kindOf(const std::string& path, const HttpReply& reply) {
    // The ending counts only with status 200: a 404 for "/a.png" goes out as JSON.
    if (reply.status == 200 && path.ends_with(".png")) return "image/png";
    if (reply.status == 200 && path.ends_with(".xml")) return "application/xml";
    return "application/json";
}

WebServer::WebServer(Answer answer, const std::string& host, int port)
    : server(std::make_unique<httplib::Server>()), host(host), ownPort(port) {
    limit(*server);
    auto handle = [answer = std::move(answer)](const Request& request, Response& response) {
        HttpReply reply = answer({"http://" + request.get_header_value("Host"),
                                  request.path,
                                  {request.params.begin(), request.params.end()}});
        response.status = reply.status;
        response.set_content(reply.body, kindOf(request.path, reply));
    };
    server->Get(".*", handle).Post(".*", handle);

    // The port is taken here and not in the thread, so that a failure throws to the caller while
    // there is no thread to join yet.
    if (port == 0) ownPort = server->bind_to_any_port(host);
    if (port == 0 ? ownPort < 0 : !server->bind_to_port(host, port))
        throw std::runtime_error("The server can't listen at " + url("") + ". Does it run already?");
    listener = std::thread([this] { server->listen_after_bind(); });
    while (!server->is_running()) std::this_thread::yield();  // before that, it can't be stopped
}

WebServer::~WebServer() {
    // Ends listen_after_bind(), without which the join would wait forever.
    server->stop();
    listener.join();
}
