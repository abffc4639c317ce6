#pragma once

#include <memory>

namespace engine {

// A state that lasts for as long as somebody wants it: a pause, a raised camera. Nobody switches it off,
// so nobody can forget to, and of two who want it neither ends it for the other:
//
//     Claim lifted = camera.lift(); // until this goes, with whatever owns it
using Claim = std::shared_ptr<const void>;

class Claims {
public:
    [[nodiscard]] Claim add() {
        Claim claim = shared_.lock();
        if (!claim) {
            claim = std::make_shared<char>();
            shared_ = claim;
        }
        return claim;
    }
    bool exist() const { return !shared_.expired(); }

private:
    std::weak_ptr<const void> shared_;
};

} // namespace engine
