#pragma once

#include "bootstrap/fwd.h"
#include "engine/frame/task.h"
#include "engine/values/guid.h"
#include "engine/values/process_value.h"

#include <memory>

// Services that live as long as a player is logged in:
//
//     class Harvest final : public Manager<Harvest> { … };
//     Harvest::Instance().init();
//
// The first use makes one, and its owner calls `init`. `relogin` drops it, so that the next use makes
// a new one. What is still under way in the old one keeps it alive, and asks `isInstanceActive`
// whether it still counts.

namespace bootstrap {

class IManager {
public:
    virtual ~IManager() = default;
    virtual const Guid& instanceId() const = 0;
    virtual void init() = 0;
    virtual void onRelogin() {}
};

class IAsyncManager {
public:
    virtual ~IAsyncManager() = default;
    virtual Task<> init() = 0;
};

template <class T, class Interface>
class SingleService : public Interface, public std::enable_shared_from_this<T> {
public:
    static T& Instance() {
        if (!*instance_) {
            *instance_ = std::make_shared<T>();
        }
        return **instance_;
    }
    // None before its first use.
    static std::shared_ptr<T> instance() { return *instance_; }
    static void relogin() {
        std::shared_ptr<T> old = *instance_;
        if constexpr (requires { old->onRelogin(); }) {
            if (old) {
                old->onRelogin();
            }
        }
        instance_->reset();
    }

protected:
    bool isInstanceActive() const { return instance_->get() == this; }

private:
    static inline ProcessValue<std::shared_ptr<T>> instance_;
};

template <class T> class Manager : public SingleService<T, IManager> {
public:
    const Guid& instanceId() const final { return instanceId_; }

private:
    Guid instanceId_ = Guid::make();
};

// One that takes a while to begin.
template <class T> class AsyncManager : public SingleService<T, IAsyncManager> {};

} // namespace bootstrap
