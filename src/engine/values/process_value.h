#pragma once

#include <utility>

namespace engine {

// A value of which the whole process has one: the active scene, a key prefix, a queue. It is made
// on first use and dropped by resetProcess(), so that every test begins like a fresh start. Define
// it at namespace scope in the source file that owns the subject:
//
//     ProcessValue<std::string> prefix{[] { return std::string("main"); }};
//
// It belongs to the main thread. What other threads reach must be touched there first.
class ProcessValueBase {
public:
    ProcessValueBase(const ProcessValueBase&) = delete;
    ProcessValueBase& operator=(const ProcessValueBase&) = delete;

    // Drops every value, the newest first: what was made later may use what was there before.
    static void dropAll();

protected:
    ProcessValueBase() = default;
    // Values that exist when the process ends are left alone: their helpers may be gone already.
    ~ProcessValueBase() = default;
    void made();
    virtual void drop() = 0;

private:
    ProcessValueBase* older_ = nullptr;
};

template <class T> class ProcessValue final : ProcessValueBase {
public:
    ProcessValue() = default;
    explicit ProcessValue(T (*initial)()) : initial_(initial) {}

    T& operator*() { return get(); }
    T* operator->() { return &get(); }
    bool exists() const { return value_ != nullptr; }

private:
    T& get() {
        if (!value_) {
            value_ = initial_ ? new T(initial_()) : new T();
            made();
        }
        return *value_;
    }
    void drop() override { delete std::exchange(value_, nullptr); }

    T (*initial_)() = nullptr;
    T* value_ = nullptr;
};

} // namespace engine
