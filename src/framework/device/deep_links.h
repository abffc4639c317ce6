#pragma once

#include "engine/values/text.h"
#include "framework/signals/subjects.h"
#include "framework/values/singleton.h"

#include <string>

namespace framework {

// The address that the player opened the game with, or opened while it was running, until somebody
// has followed it.
class DeepLinks final : public Singleton<DeepLinks> {
public:
    DeepLinks();

    IBehaviorSubject<OptionalText>& deepLinkUrl() { return deepLinkUrl_; }
    void markAsHandled() { deepLinkUrl_.setValue({}); }
    // Only if it is still the pending one.
    void handleDeepLink(const std::string& link);

private:
    BehaviorSubject<OptionalText> deepLinkUrl_{OptionalText()};
};

} // namespace framework
