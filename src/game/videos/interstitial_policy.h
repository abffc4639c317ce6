#pragma once

#include "game/ads/interstitial_viewer.h"

#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

namespace game {

// How often advertisements come between scenes, for those who get any. InterstitialManager has one policy;
// another balance of the game is made of these.
class IInterstitialPolicy {
public:
    virtual ~IInterstitialPolicy() = default;
    virtual bool canShow(InterstitialPlacement placement) const = 0;
};

class TimeSinceLastAdInterstitialPolicy final : public IInterstitialPolicy {
public:
    explicit TimeSinceLastAdInterstitialPolicy(std::int64_t minTimeBetweenMs)
        : minTimeBetweenMs_(minTimeBetweenMs) {}
    bool canShow(InterstitialPlacement placement) const override;

private:
    std::int64_t minTimeBetweenMs_;
};

class LevelWinOnlyInterstitialPolicy final : public IInterstitialPolicy {
public:
    bool canShow(InterstitialPlacement placement) const override {
        return placement == InterstitialPlacement::ChooseLevelSceneLevelWin;
    }
};

class AnyConditionInterstitialPolicy final : public IInterstitialPolicy {
public:
    using Policies = std::vector<std::shared_ptr<const IInterstitialPolicy>>;

    explicit AnyConditionInterstitialPolicy(Policies policies) : policies_(std::move(policies)) {}
    bool canShow(InterstitialPlacement placement) const override;

private:
    Policies policies_;
};

} // namespace game
