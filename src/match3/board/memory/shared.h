#pragma once

#include "match3/board/memory/pool.h"

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <utility>

namespace match3 {

// Base of what has an identity and is held from several sides: a piece belongs to its cell and to
// the timeline records that still show it. Held by Shared<T>; a bare pointer is good for the
// running call only.
class Counted {
public:
    static void* operator new(std::size_t size) { return pool::take(size); }
    static void* operator new(std::size_t, void* place) { return place; }
    static void operator delete(void* memory, std::size_t size) { pool::give(memory, size); }

protected:
    Counted() = default;
    Counted(const Counted&) {} // a copy has holders of its own
    Counted& operator=(const Counted&) { return *this; }
    ~Counted() = default;

private:
    template <class T> friend class Shared;
    mutable std::uint32_t holders_ = 0;
};

template <class T> class Shared {
public:
    Shared() = default;
    Shared(std::nullptr_t) {}
    Shared(T* target) : target_(target) { hold(); }
    Shared(const Shared& other) : target_(other.target_) { hold(); }
    Shared(Shared&& other) noexcept : target_(std::exchange(other.target_, nullptr)) {}
    template <class U>
        requires(!std::same_as<U, T> && std::convertible_to<U*, T*>)
    Shared(const Shared<U>& other) : Shared(other.get()) {}
    ~Shared() { release(); }

    Shared& operator=(Shared other) noexcept {
        std::swap(target_, other.target_);
        return *this;
    }

    T* get() const { return target_; }
    T* operator->() const { return target_; }
    T& operator*() const { return *target_; }
    operator T*() const { return target_; }

private:
    void hold() const {
        if (target_) {
            ++target_->holders_;
        }
    }
    void release() {
        if (target_ && --target_->holders_ == 0) {
            delete target_;
        }
    }

    T* target_ = nullptr;
};

template <class T, class... Args> Shared<T> make(Args&&... args) {
    return Shared<T>(new T(std::forward<Args>(args)...));
}

} // namespace match3
