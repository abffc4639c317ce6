#pragma once

#include "game/farm/animals/animal_house_manager.h"
#include "game/farm/builder_config.h"
#include "game/scenes/widgets/state_layout.h"

#include <optional>

namespace game {

class BackwardTimer;
class GGButton;

// One animal of a house.
class AnimalItem final : public Component {
public:
    static void describe(ComponentClass& c);

    enum class AnimalStatus { Eating, Ready, Hungry, ToBuy, Preview };

    void init(const BarnProduct& product, const BarnProduct& feed);
    void refreshRow(const AnimalHousePieceInfo& state);
    const std::optional<AnimalHousePieceInfo>& getAnimalInfo() const { return animalState_; }
    GGButton& meButton() const { return *meButton_; }

    // Shows how it would be with the feed that is held over it.
    void setPreview(bool isPreview);
    // A panel over it tells the same.
    void setTimeShown(bool isShown);

private:
    void updateState();
    void showAnimal(const SkeletalClip& clip, const BuilderConfig::Picture& still);

    BuilderConfig::Animal assets_;
    std::optional<AnimalHousePieceInfo> animalState_;
    bool isPreview_ = false;
    bool isTimeShown_ = true;

    StateLayoutOf<AnimalStatus> stateLayout_;
    Ref<GGButton> meButton_;
    Ref<ClipWidget> animalClipPlace_;
    Ref<SpriteWidget> animalSpritePlace_;
    Ref<SpriteWidget> feederIcon_;
    Ref<SpriteWidget> productIcon_;
    Ref<BackwardTimer> timer_;
    Ref<CandyButton> price_;
};

} // namespace game
