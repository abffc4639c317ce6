#pragma once

#include "framework/signals/callbacks.h"
#include "framework/values/singleton.h"
#include "game/shops/fwd.h"

#include <cstdint>

namespace game {

// A series of five videos, each of which brings more than the last. After the fifth one, or a day after it
// has begun, the next series waits.
class MultipleRewardedVideoManager : public Singleton<MultipleRewardedVideoManager> {
public:
    enum class PopUpMode { NoVideoAvailable, Waiting, Watching };
    static constexpr std::int64_t RESET_AFTER_MS = 86'400'000;

    static void relogin() { removeInstance(); }

    // Whether the player gets to see anything of it.
    static bool isFeatureAvailable();
    static PopUpMode getPopUpMode();
    static int getCompletedVideosCount();
    static std::int64_t getEndTime();

    // Begins a new series when the time of the old one is up. Not while a video runs: that one brings what
    // the player was shown.
    void resetIfNeeded();
    // Of the video with that index, 0 for the first.
    BonusGift getRewardGiftByIndex(int index);
    // Pays the video that was just watched.
    BonusGift giveReward();

    static void showRewardedVideo(CallbackSuccess callback);

private:
    // It stays the same when the times of the record are moved to the device's clock, by which they can
    // get into another hour.
    int getSeed();
    void setSeed(int seed);

    int seed_ = 0;
    bool isSeedRead_ = false;
};

} // namespace game
