/*
 * Runs web requests on one worker thread that drives a curl multi handle, so the game only queues
 * a request and later asks whether it is done. Each transfer is shared: start puts it in the queue
 * under the mutex and wakes the worker, begin gives it an easy handle, and end fills in the reply
 * and hands it over through `done`. A transfer that the game has let go of is stopped from curl's
 * progress callback. The destructor makes the worker leave its loop and joins it before the multi
 * handle goes.
 */
#include "engine/net/http.h"

#include <curl/curl.h>

#include <atomic>
#include <unordered_set>

struct HttpTransfer {
    std::string url, form;
    bool isPost = false;
    double timeout = 0;
    std::size_t sizeLimit = 0;
    HttpReply reply;  // the worker's until done
    // The last write to a transfer: whoever reads true here also sees the finished reply.
    std::atomic<bool> done = false;
};

using Transfer = std::shared_ptr<HttpTransfer>;

bool HttpRequest::isDone() const { return transfer && transfer->done; }
const HttpReply& HttpRequest::reply() const { return transfer->reply; }

static std::string encoded(const std::string& text) {
    char* safe = curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size()));
    std::string copy = safe ? safe : "";
    curl_free(safe);
    return copy;
}

// curl passes an item size of 1, so `count` alone is the number of bytes. The limit is checked
// before appending, and the error set here is kept by end.
static std::size_t receive(char* bytes, std::size_t, std::size_t count, void* one) {
    auto& transfer = **static_cast<Transfer*>(one);
    if (transfer.reply.body.size() + count > transfer.sizeLimit) {
        transfer.reply.error = "the reply is longer than " + std::to_string(transfer.sizeLimit) + " bytes";
        return CURL_WRITEFUNC_ERROR;
    }
    transfer.reply.body.append(bytes, count);
    return count;
}

// Ends the transfer once the game has dropped its request.
static int isAbandoned(void* one, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
    // The one reference left is the worker's own, in `held`. A result other than 0 makes curl
    // break off.
    return static_cast<Transfer*>(one)->use_count() == 1;
}

static CURL* begin(CURLM* curl, Transfer transfer) {
    CURL* easy = curl_easy_init();
    curl_easy_setopt(easy, CURLOPT_URL, transfer->url.c_str());
    curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 5L);
    curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, static_cast<long>(transfer->timeout * 1000));
    curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);  // else a slow name look-up holds up the others and the quitting
    curl_easy_setopt(easy, CURLOPT_USERAGENT, "Gerai");
    if (transfer->isPost) {
        curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE, static_cast<long>(transfer->form.size()));
        // curl doesn't copy these bytes; they live in the transfer, which `held` keeps until end.
        curl_easy_setopt(easy, CURLOPT_POSTFIELDS, transfer->form.c_str());
    }
    // A shared_ptr can't pass through curl's void pointers, so a heap copy does; end deletes it.
    auto* held = new Transfer(std::move(transfer));
    curl_easy_setopt(easy, CURLOPT_PRIVATE, held);
    curl_easy_setopt(easy, CURLOPT_WRITEDATA, held);
    curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, receive);
    curl_easy_setopt(easy, CURLOPT_XFERINFODATA, held);
    curl_easy_setopt(easy, CURLOPT_XFERINFOFUNCTION, isAbandoned);
    // Without this curl never calls isAbandoned.
    curl_easy_setopt(easy, CURLOPT_NOPROGRESS, 0L);
    curl_multi_add_handle(curl, easy);
    return easy;
}

static void end(CURLM* curl, CURL* easy, CURLcode result) {
    Transfer* held = nullptr;
    curl_easy_getinfo(easy, CURLINFO_PRIVATE, &held);
    auto& reply = (*held)->reply;
    if (result == CURLE_OK) {
        long status = 0;
        curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
        // A 404 comes through here too, with an empty error.
        reply.status = static_cast<int>(status);
    } else {
        reply.body.clear();  // half an answer is none
        // A text from receive says more than curl's general write error, so it stays.
        if (reply.error.empty()) reply.error = curl_easy_strerror(result);
    }
    curl_multi_remove_handle(curl, easy);
    curl_easy_cleanup(easy);
    (*held)->done = true;
    delete held;
}

HttpRequest Http::get(const std::string& url) {
    auto transfer = std::make_shared<HttpTransfer>();
    transfer->url = url;
    return start(transfer);
}

HttpRequest Http::post(const std::string& url, const Form& form) {
    auto transfer = std::make_shared<HttpTransfer>();
    transfer->url = url;
    transfer->isPost = true;
    for (auto& [name, value] : form) {
        if (!transfer->form.empty()) transfer->form += '&';
        // {"a", "1 2"} and {"b", "&"} become a=1%202&b=%26.
        transfer->form += encoded(name) + '=' + encoded(value);
    }
    return start(transfer);
}

HttpRequest Http::start(Transfer transfer) {
    // Copied here, so a later change only touches later requests and the worker needn't read the
    // settings.
    transfer->timeout = timeout;
    transfer->sizeLimit = sizeLimit;
    HttpRequest request;
    request.transfer = transfer;
    // Checked without the lock, so requests must not be started from several threads at once.
    if (!curl) {
        static const auto once = curl_global_init(CURL_GLOBAL_DEFAULT);
        static_cast<void>(once);
        curl = curl_multi_init();
        curl_multi_setopt(curl, CURLMOPT_MAX_HOST_CONNECTIONS, 6L);   // a server that hangs leaves room for others
        curl_multi_setopt(curl, CURLMOPT_MAX_TOTAL_CONNECTIONS, 8L);  // each may bring sizeLimit into the memory
        worker = std::thread(&Http::work, this);
    }
    {
        std::lock_guard lock(mutex);
        asked.push_back(std::move(transfer));
    }
    // If the worker isn't polling just now, its next poll returns at once, so no request is left
    // waiting.
    curl_multi_wakeup(curl);
    return request;
}

void Http::work() {
    std::unordered_set<CURL*> running;
    for (;;) {
        std::vector<Transfer> fresh;
        {
            std::lock_guard lock(mutex);
            if (quitting) break;
            fresh.swap(asked);
        }
        for (auto& transfer : fresh) running.insert(begin(curl, std::move(transfer)));
        int count = 0;
        curl_multi_perform(curl, &count);
        while (auto* message = curl_multi_info_read(curl, &count)) {
            // Before end, which frees the handle and with it makes `message` invalid.
            running.erase(message->easy_handle);
            end(curl, message->easy_handle, message->data.result);
        }
        // The 500 ms bound how long an abandoned transfer goes unnoticed on a silent connection;
        // an idle worker sleeps until woken.
        curl_multi_poll(curl, nullptr, 0, running.empty() ? 60'000 : 500, nullptr);
    }
    // Quitting gives the running ones an error and frees their handles.
    for (auto* easy : running) end(curl, easy, CURLE_ABORTED_BY_CALLBACK);
}

Http::~Http() {
    if (!curl) return;
    {
        std::lock_guard lock(mutex);
        quitting = true;
    }
    curl_multi_wakeup(curl);
    worker.join();
    curl_multi_cleanup(curl);
}
