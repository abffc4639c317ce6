#pragma once

#include "engine/frame/task.h"
#include "engine/objects/component.h"
#include "framework/signals/callbacks.h"
#include "game/farm/fwd.h"
#include "game/farm/people/hero_action.h"

#include <functional>
#include <string_view>

namespace game {

class WorldHerosController;

// Somebody on the farm. He does one thing at a time: the next one ends it. Whoever lets him do
// something hears once how it ended, whether it was done, failed or was called off.
class Hero3D final : public Component {
public:
    enum class Result { Success, Failed, Canceled };
    using Callback = std::function<void(Result)>;

    const HeroKind& kind() const { return *kind_; }
    WalkController& walkContorller() const { return *walk_; }
    void init(const HeroKind& kind, WorldHerosController& controller);

    void runHeroActionByName(std::string_view actionId, SerObject* interactionWith,
                             Callback callback);
    void cancelActiveAction();

    // Uses a thing near him, or a tapped one, if he knows how to.
    void onWorldObjectClick(SerObject& object, ClickActionCategory category, Callback callback);
    bool canReactToAction(ClickActionCategory category) const;
    std::vector<std::string_view> getSelfPerformingActions() const;

    bool isBusy() const { return action_ || !clip_.empty(); }
    std::string_view clip() const { return clip_; } // empty while he stands or walks as usual
    bool walksOnAndOn() const { return walksOnAndOn_; }
    // While somebody speaks with him he does nothing of his own.
    void setShouldBeIdle(bool isIdle);

    // Hidden while a scene is played without him.
    bool isTemporaryHidden() const { return isHidden_; }
    void hideTemporary();
    void cancelTemporaryHidden();

    // Nobody who is seen comes or vanishes at once. Answers false when he is to fade otherwise before.
    Task<bool> fadeTo(float opacity);
    void fadeIn(); // at another place

    // At rest, with empty hands.
    void resetActions();
    void playClip(std::string_view name,
                  float fade = 0.1f); // a name that stays: they are in tables
    void showDialogNearMe(std::string_view batchId, CallbackSuccess callback);

private:
    void onDestroy() override { finish(Result::Canceled); }
    void onWalkStart();

    const HeroAction* findAction(std::string_view id) const; // null for what he can't do
    Task<> perform(const HeroAction& action, SerObject* object, int run);
    Task<bool> walk(const HeroAction& action, const SerObject& object);
    Task<bool> speak(std::string_view batch);
    void setLook(std::string_view puppet);
    std::string_view phrasesFor(const HeroAction& action, const SerObject* object) const;
    Task<> vanish();
    void finish(Result result);
    void fallSilent();

    const HeroKind* kind_ = nullptr;
    WorldHerosController* controller_ = nullptr; // owns him
    Ref<WalkController> walk_;
    Ref<Animator> animator_;
    Ref<ClipRenderer> figure_;

    const HeroAction* action_ = nullptr;
    Callback callback_;
    int run_ = 0; // tells what still belongs to the running action
    std::string_view clip_;
    bool restsOnWalkStart_ = true;
    bool walksOnAndOn_ = false;
    bool isIdle_ = false;
    bool isHidden_ = false;
    int fading_ = 0; // tells which of them still counts
    bool isSpeaking_ = false;
};

} // namespace game
