// Lifetimes of engine objects and components.
//
// The engine destroys an object at the end of the frame in which somebody asked for it, whoever
// still points at it. So nobody keeps a bare pointer beyond the running call. There are two ways
// to hold something that the engine owns:
//
//   Ref<T>   weak and checked. It turns false for the object and everything below it as soon as
//            the object was destroyed, in the same frame. Fields, listeners, tweens, delayed calls
//            and routines store only this. Until the frame ends, whoever doesn't ask still reaches
//            it: the last hooks of a closed scene say goodbye to its parts.
//   Held<T>  answers `if` in the same way, but keeps the memory, so that plain data and signals
//            stay readable. Only for the one-shot callback or routine that goes on after the
//            object has gone; never for a field or a listener, which would keep it for good.
//
// Everything here belongs to the main thread.
#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <type_traits>
#include <utility>

namespace engine {

class Living;

namespace detail {

struct Life;
// Not inline: where a compiler sees it and two references to the same thing, it warns as if the first
// to go could have been the last.
void freeLife(Life* life) noexcept;

/// What remains of a Living once it has gone, for the references that still ask about it.
struct Life {
    Living* owner;
    std::uint32_t watchers = 1; // references of every kind, and the owner itself
    std::uint32_t holds = 0;
    bool alive = true;
    bool retired = false; // the engine has let go: the last Held frees the owner

    void unwatch() {
        if (--watchers == 0) {
            freeLife(this);
        }
    }
};

[[noreturn]] void throwGone();

} // namespace detail

/// Base of everything that a Ref can watch.
class Living {
public:
    Living() : life_(new detail::Life{this}) {}
    virtual ~Living() {
        life_->alive = false;
        life_->owner = nullptr;
        life_->unwatch();
    }
    Living(const Living&) = delete;
    Living& operator=(const Living&) = delete;

    /// False from the call that destroyed it on, although the memory stays until the frame ends.
    bool isAlive() const { return life_->alive; }

protected:
    void markGone() { life_->alive = false; }

    /// Frees the object, or leaves that to the last Held.
    void retire() {
        life_->alive = false;
        life_->retired = true;
        if (life_->holds == 0) {
            delete std::exchange(life_->owner, nullptr);
        }
    }

private:
    template <class T> friend class Ref;
    template <class T> friend class Held;

    detail::Life* life_;
};

template <class T>
concept Referable = std::derived_from<std::remove_cv_t<T>, Living>;

template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : target_(target), life_(target ? target->life_ : nullptr) { watch(); }
    Ref(const Ref& other) : target_(other.target_), life_(other.life_) { watch(); }
    Ref(Ref&& other) noexcept
        : target_(std::exchange(other.target_, nullptr)),
          life_(std::exchange(other.life_, nullptr)) {}
    template <class U>
        requires(!std::same_as<U, T> && std::convertible_to<U*, T*>)
    Ref(const Ref<U>& other) : target_(other.target_), life_(other.life_) { watch(); }
    ~Ref() { unwatch(); }

    Ref& operator=(Ref other) noexcept {
        std::swap(target_, other.target_);
        std::swap(life_, other.life_);
        return *this;
    }

    T* get() const { return life_ && life_->alive ? target_ : nullptr; }
    explicit operator bool() const { return life_ && life_->alive; }

    /// Using something whose memory has gone throws: the caller's operation ends and is logged.
    T* operator->() const {
        if (!life_ || !life_->owner) {
            detail::throwGone();
        }
        return target_;
    }
    T& operator*() const { return *operator->(); }

    /// Names the same thing, also after it has gone: listeners are removed from destroy hooks.
    template <class U> bool operator==(const Ref<U>& other) const { return life_ == other.life_; }
    bool operator==(T const* other) const { return life_ == (other ? other->life_ : nullptr); }
    bool operator==(std::nullptr_t) const { return !*this; }

    std::size_t hash() const { return std::hash<const void*>()(life_); }

private:
    template <class U> friend class Ref;
    template <class U> friend class Held;

    void watch() {
        if (life_) {
            ++life_->watchers;
        }
    }
    void unwatch() {
        if (life_) {
            life_->unwatch();
        }
    }

    T* target_ = nullptr;
    detail::Life* life_ = nullptr;
};

template <class T> class Held {
public:
    Held() = default;
    Held(T* target) : ref_(target) { hold(); }
    Held(const Ref<T>& target) : Held(target.get()) {}
    Held(const Held& other) : ref_(other.ref_) { hold(); }
    Held(Held&& other) noexcept : ref_(std::move(other.ref_)) {}
    ~Held() { release(); }

    Held& operator=(Held other) noexcept {
        std::swap(ref_, other.ref_);
        return *this;
    }

    explicit operator bool() const { return static_cast<bool>(ref_); }

    /// The object, readable also when it has gone. Only an empty Held answers null.
    T* get() const { return ref_.life_ && ref_.life_->owner ? ref_.target_ : nullptr; }
    T* operator->() const {
        T* target = get();
        if (!target) {
            detail::throwGone();
        }
        return target;
    }
    T& operator*() const { return *operator->(); }

    const Ref<T>& ref() const { return ref_; }

private:
    void hold() {
        if (ref_.life_) {
            ++ref_.life_->holds;
        }
    }
    void release() {
        detail::Life* life = ref_.life_;
        if (life && --life->holds == 0 && life->retired) {
            delete std::exchange(life->owner, nullptr);
        }
    }

    Ref<T> ref_;
};

} // namespace engine

template <class T> struct std::hash<engine::Ref<T>> {
    std::size_t operator()(const engine::Ref<T>& ref) const { return ref.hash(); }
};
