/*
 * Splits one job into numbered shares that the calling thread and a few sleeping threads take in
 * turn. run() sets the counters under the lock and wakes the threads, then joins in through
 * takeShares(), which holds the lock to count and lets go of it while a share runs.
 */
#include "engine/platform/cores.h"

#include <condition_variable>
#include <mutex>
#include <thread>

namespace {

// Threads that sleep between two jobs.
class Crew {
public:
    Crew() {
        constexpr unsigned mostCores = 8;  // more of them would only wait for the memory
        for (unsigned i = 1; i < std::min(std::thread::hardware_concurrency(), mostCores); ++i)
            hands.emplace_back([this](std::stop_token stop) {
                std::unique_lock guard(lock);
                while (begun.wait(guard, stop, [this] { return taken < count; })) takeShares(guard);
            });
    }

    void run(int shares, const std::function<void(int)>& job) {
        std::unique_lock guard(lock);
        work = &job;
        count = shares;
        taken = done = 0;
        begun.notify_all();
        takeShares(guard);
        // All shares being taken doesn't mean all are done: another thread may still be inside the
        // last one, and it calls through the pointer to the caller's job, which must live until
        // then.
        ended.wait(guard, [this] { return done == count; });
    }

private:
    void takeShares(std::unique_lock<std::mutex>& guard) {
        while (taken < count) {
            const int share = taken++;
            guard.unlock();
            (*work)(share);
            guard.lock();
            if (++done == count) ended.notify_one();
        }
    }

    std::mutex lock;
    std::condition_variable_any begun, ended;
    const std::function<void(int)>* work = nullptr;
    int count = 0, taken = 0, done = 0;
    std::vector<std::jthread> hands;  // last, so that they end before what they use
};

}  // namespace

void onAllCores(int count, const std::function<void(int)>& work) {
    if (count == 1) return work(0);
    static Crew crew;
    crew.run(count, work);
}
