#pragma once

#include "engine/values/process_value.h"
#include "framework/fwd.h"

#include <memory>

namespace framework {

// A service of which there is one, made on first use: `class Links : public Singleton<Links>`.
template <class T> class Singleton {
public:
    static T& Instance() {
        if (!*instance_) {
            *instance_ = std::make_unique<T>();
        }
        return **instance_;
    }
    // The next use makes a new one.
    static void removeInstance() { instance_->reset(); }

private:
    static inline ProcessValue<std::unique_ptr<T>> instance_;
};

} // namespace framework
