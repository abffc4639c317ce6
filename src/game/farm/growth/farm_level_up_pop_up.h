#pragma once

#include "engine/sound/sound_clip.h"
#include "game/farm/growth/farm_level_manager.h"
#include "game/scenes/question.h"
#include "game/scenes/widgets/state_layout.h"

#include <memory>
#include <vector>

namespace game {

class CandyButton;

// Celebrates a new level of the farm: its crystals, and what it opens.
class FarmLevelUpPopUp final : public Question<FarmLevelUpPopUp, bool> {
public:
    static void describe(ComponentClass& c);
    void init(const FarmLevelNextLevelInfo& nextLevelInfo);

    enum class LevelUpProductsMode {
        ZeroItem,
        OneItem,
        TwoItem,
        ThreeItem,
        FourItem,
        FiveItem,
        SixItem
    };

private:
    void onStart() override;
    void onPopUpFullyVisible() override;
    void flyHome();

    FarmLevelNextLevelInfo nextLevelInfo_;
    Ref<CandyButton> okButton_;
    Ref<Label> rewardLabel_;
    Ref<Label> levelLabel_;
    std::vector<Ref<SpriteWidget>> levelUpSpritesPlaces_;
    StateLayoutOf<LevelUpProductsMode> stateLayout_;
    std::shared_ptr<const SoundClip> soundFarmLevelUp_;
};

} // namespace game
