#pragma once

#include "engine/objects/component.h"
#include "game/farm/fwd.h"
#include "game/farm/people/hero_3d.h"

namespace game {

// What only the heroine does: she greets the player, listens to the dialogs of the story, and takes her
// bicycle along.
class Heroine final : public Component {
public:
    void init(Hero3D& hero, WorldRenderer& map);
    // She greets the player once after the game was started, as soon as nothing covers her any more. Where
    // a story begins instead, she doesn't.
    void welcome();
    static void leaveOutWelcome();

private:
    void onStart() override;
    void onDisable() override { parkBicycle(); }
    void onUpdate() override;
    void onDialogStarted();
    void onDialogFinished();
    void parkBicycle();

    Ref<Hero3D> hero_;
    Ref<WorldRenderer> map_;
    Ref<Object> parkedBicycle_; // hidden while she rides
};

} // namespace game
