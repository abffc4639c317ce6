#pragma once

#include "engine/sound/sound_clip.h"
#include "game/farm/animals/animal_house_manager.h"
#include "game/farm/map/product_draggable_icon.h"
#include "game/farm/production.h"
#include "game/scenes/question.h"

#include <memory>
#include <vector>

namespace game {

class AnimalItem;
class AnimalSpeedUpPopUp;
class DraggableIconsScrollView;

// An animal house from inside. Feed is pulled onto a hungry animal; what an animal gives is taken by a
// tap, and so is the next animal bought.
class AnimalHousePopUp final : public Question<AnimalHousePopUp, bool> {
public:
    static void describe(ComponentClass& c);

    void init(const AnimalHouseInfo* house) { house_ = house; }

private:
    void onStart() override;
    void onPopUpFullyVisible() override;
    void onLateUpdate() override;
    void onDisable() override;

    void refreshAnimalHouse();
    void arrangeStalls();
    void placeSpeedUp();

    AnimalItem* findAnimalUnderFeed() const; // a hungry one
    void followFeed(ProductDraggableIcon&);
    void endFeeding(ProductDraggableIcon&);
    void dropFeed(ProductDraggableIcon& icon);
    void startProducing(int animalId);

    void onAnimalClick(int animalId);
    void setItemStatusNear(int animalId); // of the one that eats; -1 for none
    AnimalHousePieceInfo state(int animalId) const;
    Production meal(int animalId) const; // of the one that eats
    void speedUpCurrentItem(int crystals);
    bool collect(int animalId, int crystals);
    void buyAnimal();

    const AnimalHouseInfo* house_ = nullptr;
    int itemStatusVisibleFor_ = -1;
    int arrangedWidth_ = 0; // of the room as the stalls stand

    std::vector<Ref<AnimalItem>> animalsList_;
    std::vector<Ref<SpriteWidget>> animalsBackgroundsList_;
    Ref<Widget> room_; // around all stalls
    Ref<AnimalSpeedUpPopUp> speedUpWidget_;
    Ref<DraggableIconsScrollView> feed_;
    Ref<Label> feedCount_;
    Ref<Object> hint_; // how to feed, while somebody is hungry
    Ref<SpriteWidget> productSprite_;
    Ref<Label> productCount_;
    std::shared_ptr<const SoundClip> soundOnUpgrade_;
    std::shared_ptr<const SoundClip> soundOnStartProducting_;
};

} // namespace game
