#pragma once

#include "engine/objects/component.h"
#include "framework/fwd.h"
#include "framework/signals/callbacks.h"

#include <map>
#include <string>

namespace framework {

// Small services of the phone, and the object that those parts of the plug-in answer to which know
// their callbacks by texts.
class VantorNative : public Component {
public:
    static void describe(ComponentClass& c);
    static VantorNative& instance();

    // The id by which the plug-in calls it back, once.
    std::string registerCallback(Delegate<std::string> callback);

    // What the device's clock is ahead of UTC, in minutes.
    static int getTimezoneOffset();
    // Whether the system was asked to show its own review prompt. Off unless a build wishes it.
    static bool tryToShowNativeReview();
    static bool& androidNativeReviewsEnabled();

private:
    void messageFireCallback(std::string text);

    std::map<std::string, Delegate<std::string>> stringCallbacks_;
    int nextCallbackId_ = 1;
};

} // namespace framework
