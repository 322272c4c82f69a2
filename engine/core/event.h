#pragma once

#include "engine/core/ref.h"

#include <algorithm>
#include <array>
#include <cstring>
#include <functional>
#include <vector>

// Calls its listeners at once, on a snapshot: a listener may remove itself or others, or add new ones.
// Listeners whose owner is gone are skipped and forgotten.
template <class... Args>
class Event {
public:
    template <class T, class Base>
    void add(T* owner, void (Base::*method)(Args...)) {
        listeners.push_back(
            {Ref<const Mortal>(owner), key(method), [owner, method](Args... args) { (owner->*method)(args...); }});
    }
    // Lives as long as its owner.
    template <class T>
    void add(T* owner, std::function<void(Args...)> call) {
        listeners.push_back({Ref<const Mortal>(owner), {}, std::move(call)});
    }
    // Lives as long as the event.
    void add(std::function<void(Args...)> call) { listeners.push_back({{}, {}, std::move(call)}); }

    template <class T, class Base>
    void remove(T* owner, void (Base::*method)(Args...)) {
        auto same = [&](const Listener& one) { return one.owner == owner && one.method == key(method); };
        if (auto found = std::ranges::find_if(listeners, same); found != listeners.end()) listeners.erase(found);
    }
    void removeAllOf(const Mortal* owner) {
        std::erase_if(listeners, [&](const Listener& one) { return one.owner == owner; });
    }
    void clear() { listeners.clear(); }
    std::size_t count() const { return std::ranges::count_if(listeners, &Listener::alive); }

    void operator()(Args... args) {
        std::erase_if(listeners, [](const Listener& one) { return !one.alive(); });
        auto snapshot = listeners;
        for (auto& one : snapshot)
            if (one.alive()) one.call(args...);
    }

private:
    using Key = std::array<char, 2 * sizeof(void*)>;
    struct Listener {
        Ref<const Mortal> owner;
        Key method;
        std::function<void(Args...)> call;
        bool alive() const { return owner || !owner.wasSet(); }
    };
    template <class M>
    static Key key(M method) {
        Key bytes{};
        std::memcpy(bytes.data(), &method, std::min(sizeof method, bytes.size()));
        return bytes;
    }
    std::vector<Listener> listeners;
};
