#pragma once

#include "engine/objects/component.h"
#include "framework/fwd.h"
#include "framework/native/sdk_parcel.h"
#include "framework/signals/callbacks.h"

#include <functional>
#include <string>

namespace framework {

using ParcelCallback = Delegate<const SdkParcel&>;

// The plug-in answers by messages to the object "VantorSdk", which lives as long as the game does. A
// reply names the callback that waits for it, by the number that went out with the request. Each
// callback is called once at most, on the main thread, in a frame of its own.
class SdkCallbacks : public Component {
public:
    static constexpr const char* GAME_OBJECT_NAME = "VantorSdk";
    static void describe(ComponentClass& c);

    // The first step of the start: replies to what was asked before find nobody. Games that load by
    // lists or trees of tasks put it in front.
    static void init();
    static LoadingTaskPtr getLoadingTask();
    static LoadingTaskV2Ptr getLoadingTaskV2();

    static int registerCallback(ParcelCallback callback);
    static void unregisterCallback(int id);
    // Answers in the plug-in's place, now.
    static void processCallback(int id, const JSONObject& arguments);

private:
    void onParcelCallback(std::string text);
    static void processParcel(const SdkParcel& parcel);
};

} // namespace framework
