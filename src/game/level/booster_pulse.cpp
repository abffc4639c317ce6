#include "game/level/booster_pulse.h"

#include "engine/values/log.h"
#include "framework/values/random.h"
#include "game/boosters/booster_button.h"
#include "game/boosters/booster_manager.h"
#include "game/level/booster_panel.h"
#include "game/player/game_story.h"
#include "game/player/level_manager.h"
#include "game/scenes/widgets/animation_pulse_big_small.h"
#include "match3/board/core/shuffle_match3_core.h"

#include <utility>

namespace game {

namespace {
constexpr int movesThatNeedHelp = 2;
} // namespace

void BoosterPulse::init(std::shared_ptr<ShuffleMatch3Core> game, BoosterPanel& panel) {
    game_ = std::move(game);
    panel_ = &panel;
    BoosterManager& boosters = BoosterManager::Instance();
    boosters.signalBoosterUsed.AddListener(bind(this, &BoosterPulse::onBoosterUsed));
    boosters.signalBoosterSelected.AddListener(bind(this, &BoosterPulse::onBoosterSelected));
}

void BoosterPulse::onDestroy() {
    BoosterManager& boosters = BoosterManager::Instance();
    boosters.signalBoosterUsed.RemoveListener(bind(this, &BoosterPulse::onBoosterUsed));
    boosters.signalBoosterSelected.RemoveListener(bind(this, &BoosterPulse::onBoosterSelected));
}

void BoosterPulse::onBoosterUsed(Booster booster) {
    lastUsed_ = booster;
    sinceUseBefore_ = sinceLastUse_;
    sinceLastUse_ = -1; // its own move is still to end
}

void BoosterPulse::onBoosterSelected(Booster booster) {
    if (booster == pulsing_) {
        pause();
    } else {
        stop();
    }
}

void BoosterPulse::onMoveEnd() {
    for (std::optional<int>* moves : {&sinceLastUse_, &sinceUseBefore_, &sincePulse_}) {
        if (*moves) {
            ++**moves;
        }
    }
    if (!pulse_) {
        if (std::optional<Booster> booster = wanted()) {
            start(*booster);
        }
    } else if (sincePulse_.value_or(0) > 0 && sinceLastUse_.value_or(1) > 0) {
        stop();
    } else {
        resume();
    }
}

std::optional<Booster> BoosterPulse::wanted() const {
    if (LevelManager::Instance().playerNextLevel() >=
            GameStory::BOOSTER_PULSE_DURING_GAME_MIN_NEXT_LEVEL &&
        game_->game_status->moves() == movesThatNeedHelp) {
        if (panel_->getBoosters().empty()) {
            logError("Wrong boosters.");
        }
        std::vector<Booster> owned;
        for (const BoosterPanel::Pair& pair : panel_->getBoosters()) {
            if (BoosterManager::Instance().getBoosterQuantity(pair.id) > 0) {
                owned.push_back(pair.id);
            }
        }
        URandom::shuffleArray(owned);
        return owned.empty() ? std::nullopt : std::optional(owned.front());
    }
    return sinceUseBefore_ == 1 || sinceLastUse_ == 1 ? std::optional(lastUsed_) : std::nullopt;
}

void BoosterPulse::start(Booster booster) {
    if (BoosterButton* button = panel_->getBoosterButton(booster)) {
        pulsing_ = booster;
        pulse_ = &button->object().findOrAdd<AnimationPulseBigSmall>();
        pulse_->runAnimation();
        sincePulse_ = 0;
    }
}

void BoosterPulse::pause() {
    if (pulse_) {
        pulse_->stopPulsing();
    }
}

void BoosterPulse::resume() {
    if (pulse_) {
        pulse_->resumePulsing();
    }
}

void BoosterPulse::stop() {
    pause();
    pulse_ = nullptr;
}

} // namespace game
