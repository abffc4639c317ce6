#pragma once

#include "engine/objects/component.h"
#include "framework/signals/signals.h"
#include "game/farm/production.h"
#include "game/scenes/fwd.h"

#include <string>

namespace game {

// How long something still takes, and what it costs to have it now: the price falls with the time. It
// stands beside an animal that eats, and for a field that grows.
class AnimalSpeedUpPopUp final : public Component {
public:
    static void describe(ComponentClass& c);

    struct Params {
        std::string productTitle;
        Production production;
        bool freeMode = false; // in a lesson
    };
    void createSpeedUpPopUp(Params params);

    SignalInt signalOnUpgradeClick; // with the price that the player has seen
    SignalVoid signalOnTimeOut;

private:
    void onStart() override;
    void onEnable() override;
    void onDisable() override;
    void eachSecond();

    Params params_;
    int lastCrystalsPrice_ = 0;
    bool isTimeOutCalled_ = true; // nothing is shown yet

    Ref<Label> productTitle_;
    Ref<Label> timer_;
    Ref<ProgressBar> progress_;
    Ref<CandyButton> upgrateButton_;
    Ref<Object> tutorialArrow_;
};

} // namespace game
