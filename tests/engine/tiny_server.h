/*
 * Two HTTP helpers on the loopback address: one listens without accepting, the other adds a thread
 * that accepts a client, reads until the request is whole, sends what the callback returns and
 * hangs up. The base class has the port open before the derived one starts its thread. Destruction
 * runs the other way: stop listening, join, then close the socket.
 */
#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>
#include <functional>
#include <string>
#include <thread>

// A port of this machine where nobody answers.
struct DeafServer {
    int listener = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    bool isOpen;  // false: somebody else has that port

    explicit DeafServer(int port = 0) {  // 0: any free one
        int yes = 1;
        setsockopt(listener, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
        socklen_t size = sizeof address;
        address.sin_port = htons(port);
        isOpen = bind(listener, reinterpret_cast<sockaddr*>(&address), size) == 0;
        // The kernel completes connections in this queue although nobody accepts them, so a client
        // connects and then waits in vain.
        listen(listener, 8);
        // With port 0 the kernel has chosen one; reading it back gives url() the real number.
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
    }
    ~DeafServer() { close(listener); }
    DeafServer(const DeafServer&) = delete;
    std::string url(const std::string& path) const {
        return "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + path;
    }
};

// Answers one request after the other: `answer` gets a whole request and gives the whole reply.
class TinyServer : public DeafServer {
public:
    explicit TinyServer(std::function<std::string(const std::string& request)> answer, int port = 0)
        : DeafServer(port), answer(std::move(answer)), thread([this] { serve(); }) {}
    ~TinyServer() {
        // This makes the blocked accept fail and so ends serve(); without it the join would wait
        // for a client.
        shutdown(listener, SHUT_RDWR);
        thread.join();
    }
    static std::string reply(const std::string& body, const std::string& status = "200 OK") {
        return "HTTP/1.1 " + status + "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) +
               "\r\n\r\n" + body;
    }

private:
    void serve() {
        for (int client; (client = accept(listener, nullptr, nullptr)) >= 0; close(client)) {
            std::string request;
            char bytes[4096];
            while (!isWhole(request)) {
                auto count = recv(client, bytes, sizeof bytes, 0);
                if (count <= 0) break;
                request.append(bytes, count);
            }
            // `continue` still runs close(client) in the loop's head.
            if (!isWhole(request)) continue;  // hung up before it was done
            std::string text = answer(request);
            // Without MSG_NOSIGNAL, a client that has already gone would end the process with
            // SIGPIPE.
            send(client, text.data(), text.size(), MSG_NOSIGNAL);
        }
    }
    static bool isWhole(const std::string& request) {
        auto head = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
        if (head == std::string::npos) return false;
        // 4 is the blank line after the head, 16 the length of "Content-Length: ". With the head
        // ending at 50 and a length of 10, the request is whole from 64 bytes on.
        return length == std::string::npos ||
               request.size() >= head + 4 + std::strtoul(request.c_str() + length + 16, nullptr, 10);
    }

    std::function<std::string(const std::string&)> answer;
    // Declared after `answer`, so the callback exists before the thread that calls it starts.
    std::thread thread;
};
