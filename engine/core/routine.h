#pragma once

#include "engine/core/clock.h"

#include <coroutine>
#include <functional>
#include <memory>
#include <utility>

// Something that takes its time:
//
//     Routine Dispenser::pour() {
//         stream->play("start");
//         co_await seconds(0.5f);
//         ...
//     }
//     start(pour());
//
// It runs at once up to its first wait, then once a frame when due, and ends with its object or when that is
// switched off. Never write one as a lambda with captures or with reference parameters: the frame outlives them.
// After every co_await the world may have changed: ask your Refs again.
class Routine {
public:
    struct Wait {
        std::function<bool()> over;  // empty: the next frame
    };
    struct promise_type {
        Wait wait;
        std::unique_ptr<Routine> inner;

        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { throw; }
        auto await_transform(Wait next) {
            wait = std::move(next);
            return std::suspend_always{};
        }
        // Waits for another routine to end.
        struct Inner {
            bool over;
            bool await_ready() const { return over; }
            void await_suspend(std::coroutine_handle<>) const {}
            void await_resume() const {}
        };
        Inner await_transform(Routine next) {
            bool running = next.step();
            if (running) inner = std::make_unique<Routine>(std::move(next));
            return {!running};
        }
    };

    Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(handle, other.handle);
        return *this;
    }
    ~Routine() {
        if (handle) handle.destroy();
    }

    // Goes on if its wait is over; false once it has ended.
    bool step();

private:
    explicit Routine(std::coroutine_handle<promise_type> handle) : handle(handle) {}
    std::coroutine_handle<promise_type> handle;
};

inline Routine::Wait nextFrame() { return {}; }
Routine::Wait seconds(Seconds time);      // of game time: stands still during a pause
Routine::Wait realSeconds(Seconds time);  // goes on during a pause
// Within co_await, GCC destroys twice what a lambda holds. So it may hold `this` and numbers; for a Ref or a text write
// a function that returns a Routine::Wait.
template <class Over>
Routine::Wait until(Over over) {
    static_assert(std::is_trivially_destructible_v<Over>, "GCC would destroy what this lambda holds twice: see above");
    return {std::move(over)};
}
