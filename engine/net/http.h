#pragma once

#include "engine/core/routine.h"

#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <utility>
#include <vector>

struct HttpReply {
    std::string error;  // why there is no answer; empty once the server answered, whatever its status
    int status = 0;
    std::string body;
};

// A request under way. With its last copy the transfer ends too, so a routine just waits for it:
//     HttpRequest request = services().http.get(url);
//     co_await request.answered();
class HttpRequest {
public:
    bool isDone() const;
    Routine::Wait answered() const {
        return {[request = *this] { return request.isDone(); }};
    }
    const HttpReply& reply() const;  // only once it is done

private:
    friend class Http;
    std::shared_ptr<struct HttpTransfer> transfer;
};

// Asks web servers, http and https only, without ever holding up a frame.
class Http {
public:
    using Form = std::vector<std::pair<std::string, std::string>>;

    HttpRequest get(const std::string& url);
    HttpRequest post(const std::string& url, const Form& form);
    ~Http();

    double timeout = 20;              // seconds from asking to the last byte; then the reply is an error
    std::size_t sizeLimit = 8 << 20;  // bytes of a reply

private:
    HttpRequest start(std::shared_ptr<HttpTransfer> transfer);
    void work();

    void* curl = nullptr;  // the set of running transfers; only the worker touches it, but for waking it up
    std::thread worker;    // starts with the first request
    std::mutex mutex;      // guards the two below
    std::vector<std::shared_ptr<HttpTransfer>> asked;
    bool quitting = false;
};
