#pragma once

#include "engine/objects/component.h"
#include "game/assets/named_assets.h"

#include <memory>
#include <vector>

namespace game {

// The assets that all of the game shares. They stand in the layout GlobalIconStorage, which start-up
// loads before anything is shown.
class GlobalIconStorage final : public Component {
public:
    static void describe(ComponentClass& c);

    // The one that woke last. Before there is any, all tables are empty.
    static const GlobalIconStorage& Instance();

    std::vector<std::shared_ptr<const Sprite>> avatars; // of players without a picture
    IconStorage aimIcons;
    IconStorage heroIcons;
    IconStorage aimFlyIcons; // fly from a collected piece to its aim
    IconStorage boosterIcons;
    IconStorage coinsStorage;
    IconStorage livesStorage;
    PrefabStorage saleButtons;
    AnimationStorage heroesLevelAnimations;

    // The first one for a number that there isn't.
    std::shared_ptr<const Sprite> getDefaultAvatar(int id) const;

private:
    void onWake() override;
};

} // namespace game
