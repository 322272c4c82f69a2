/*
 * Asks small servers on this machine through Http and checks replies, errors, limits and hanging
 * up. get() and post() hand back a request that wait() polls until it is done; meanwhile a
 * TinyServer's handler may note what it received in variables of the test, which are read after
 * the wait. With a DeafServer the test accepts the connections itself, to count or watch them.
 */
#include "engine/net/http.h"
#include "tests/engine/tiny_server.h"

#include <gtest/gtest.h>

#include <poll.h>
#include <chrono>

using namespace std::chrono_literals;

static HttpReply wait(const HttpRequest& request) {
    // Gives up after 1000 rounds of 5 ms, a little over five seconds, so that a request that never
    // ends can't hang the test.
    for (int i = 0; i < 1000 && !request.isDone(); ++i) std::this_thread::sleep_for(5ms);
    return request.isDone() ? request.reply() : HttpReply{"no answer in the test's time"};
}

TEST(Http, GetsBytesAndPostsForms) {
    std::string heard;
    TinyServer server([&](const std::string& request) {
        heard = request;
        // The length is given because a zero byte would otherwise end the text after "a".
        return TinyServer::reply(std::string("a\0b", 3), "404 Not Found");
    });
    Http http;
    HttpReply reply = wait(http.get(server.url("/pictures/a%20b.png")));
    EXPECT_EQ(reply.error, "") << "a status is an answer";
    EXPECT_EQ(reply.status, 404);
    EXPECT_EQ(reply.body, std::string("a\0b", 3));
    EXPECT_TRUE(heard.starts_with("GET /pictures/a%20b.png ")) << heard;

    wait(http.post(server.url("/score"), {{"userID", "Siti & Co"}, {"score", "12"}}));
    EXPECT_TRUE(heard.starts_with("POST /score ")) << heard;
    // The & within the name must arrive as %26, or the form would seem to have another field
    // there.
    EXPECT_TRUE(heard.ends_with("\r\n\r\nuserID=Siti%20%26%20Co&score=12")) << heard;
}

TEST(Http, WhatGoesWrongIsAnErrorInTime) {
    TinyServer server([](const std::string& request) {
        // Twice the timeout of 0.3 seconds, so /slow has to fail by time. /cut promises 9 bytes
        // and sends 4; /big sends 5000 against a limit of 1000.
        if (request.starts_with("GET /slow")) std::this_thread::sleep_for(600ms);
        if (request.starts_with("GET /file"))
            return std::string("HTTP/1.1 302 Found\r\nLocation: file:///etc/passwd\r\n\r\n");
        if (request.starts_with("GET /cut")) return std::string("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf");
        return TinyServer::reply(std::string(5000, 'x'));
    });
    Http http;
    http.timeout = 0.3;
    http.sizeLimit = 1000;
    for (auto& url : {server.url("/big"), server.url("/cut"), server.url("/file"), server.url("/slow"),
                      std::string("http://127.0.0.1:1/"), std::string("http://no.such.host.invalid/"),
                      std::string("file:///etc/passwd"), std::string()}) {
        auto start = std::chrono::steady_clock::now();
        HttpReply reply = wait(http.get(url));
        EXPECT_NE(reply.error, "") << url;
        EXPECT_EQ(reply.body, "") << url;
        EXPECT_LT(std::chrono::steady_clock::now() - start, 1s) << url;
    }
}

TEST(TinyServer, GoesOnAfterACallerWhoSaidNothing) {
    int requests = 0;
    TinyServer server([&](const std::string&) { return ++requests, TinyServer::reply(""); });
    // This caller connects and closes without sending a byte; the handler must not count it as a
    // request.
    int line = socket(AF_INET, SOCK_STREAM, 0);
    connect(line, reinterpret_cast<sockaddr*>(&server.address), sizeof server.address);
    close(line);
    Http http;
    EXPECT_EQ(wait(http.get(server.url("/"))).status, 200);
    EXPECT_EQ(requests, 1);
}

// Each of them may hold a whole reply in the memory.
TEST(Http, TalksToFewServersAtOnceHoweverManyAreAsked) {
    DeafServer servers[8];
    Http http;
    std::vector<HttpRequest> requests;
    // That makes 32 requests, four for each server. The vector keeps them, as a request that is
    // let go is ended.
    for (auto& server : servers)
        for (int i = 0; i < 4; ++i) requests.push_back(http.get(server.url("/")));
    int lines = 0;
    for (auto& server : servers)
        for (pollfd caller{server.listener, POLLIN, 0}; poll(&caller, 1, 100) > 0; ++lines)
            accept(server.listener, nullptr, nullptr);
    EXPECT_GT(lines, 6) << "one that hangs must leave room for others";
    EXPECT_LE(lines, 8);
}

TEST(Http, EndsWhatNobodyWaitsFor) {
    DeafServer server;
    auto hangsUp = [&](auto letGo) {
        int line = accept(server.listener, nullptr, nullptr);
        timeval patience{.tv_sec = 3};
        // With this limit recv() gives -1 after three silent seconds, while a line closed by the
        // other side gives 0. So the result is true only if the client really hung up.
        setsockopt(line, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
        char bytes[4096];
        auto count = recv(line, bytes, sizeof bytes, 0);
        letGo();
        while (count > 0) count = recv(line, bytes, sizeof bytes, 0);
        close(line);
        return count == 0;
    };
    auto http = std::make_unique<Http>();
    HttpRequest request = http->get(server.url("/"));
    EXPECT_TRUE(hangsUp([&] { request = {}; })) << "the asker is gone";
    request = http->get(server.url("/"));
    EXPECT_TRUE(hangsUp([&] { http.reset(); })) << "the game quits";
    EXPECT_NE(request.reply().error, "");
}
