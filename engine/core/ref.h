#pragma once

#include <type_traits>
#include <utility>

// Whatever a Ref can point to. A Ref reads empty from the moment its thing is let go, so it may outlive it.
class Mortal {
public:
    Mortal() = default;
    Mortal(const Mortal&) {}
    Mortal& operator=(const Mortal&) { return *this; }

    bool isGone() const { return !life->alive; }

protected:
    ~Mortal() {
        letGo();
        life->drop();
    }
    void letGo() { life->alive = false; }

private:
    struct Life {
        int holders = 1;
        bool alive = true;
        void drop() {
            if (--holders == 0) delete this;
        }
    };
    Life* life = new Life;
    template <class T>
    friend class Ref;
};

// The only way to keep hold of an object or component beyond the running call. Not for other threads.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* thing) : thing(thing), life(thing ? static_cast<const Mortal*>(thing)->life : nullptr) { hold(); }
    Ref(T& thing) : Ref(&thing) {}
    Ref(const Ref& other) : thing(other.thing), life(other.life) { hold(); }
    Ref(Ref&& other) noexcept : thing(std::exchange(other.thing, nullptr)), life(std::exchange(other.life, nullptr)) {}
    template <class U>
    requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>) Ref(const Ref<U>& other)
        : Ref(static_cast<T*>(other.get())) {}
    ~Ref() {
        if (life) life->drop();
    }
    Ref& operator=(Ref other) noexcept {
        std::swap(thing, other.thing);
        std::swap(life, other.life);
        return *this;
    }

    T* get() const { return life && life->alive ? thing : nullptr; }
    T* operator->() const { return get(); }
    T& operator*() const { return *get(); }
    explicit operator bool() const { return get(); }
    bool operator==(const Ref& other) const { return get() == other.get(); }
    bool operator==(const T* other) const { return get() == other; }
    // Was it ever set? Tells "let go" from "never there".
    bool wasSet() const { return life; }

private:
    void hold() {
        if (life) ++life->holders;
    }
    T* thing = nullptr;
    Mortal::Life* life = nullptr;
};
