/*
 * Runs the window of one animal house: feed is dragged onto free animals, a click collects, buys
 * or opens the speed-up panel, and the stalls are laid out to fit the room. The manager decides
 * what is possible. After its signal, and once a second, refreshAnimalHouse reads the states again
 * and redraws. An animal's index in animalsList_ is its id throughout, and itemStatusVisibleFor_
 * holds the id whose panel is open, or -1.
 */
#include "game/farm/animals/animal_house_pop_up.h"

#include "engine/drawing/camera.h"
#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "framework/device/sound_manager.h"
#include "framework/texts/time_format.h"
#include "framework/time/each_second.h"
#include "game/farm/animals/animal_house_lessons.h"
#include "game/farm/animals/animal_item.h"
#include "game/farm/animals/animal_speed_up_pop_up.h"
#include "game/farm/barn/barn_manager.h"
#include "game/farm/barn/barn_routes.h"
#include "game/farm/growth/experience_fly_animation.h"
#include "game/farm/map/draggable_icons_scroll_view.h"
#include "game/farm/rules.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/widgets/gg_button.h"
#include "game/shops/spend_crystals.h"

#include <algorithm>
#include <cmath>

namespace game {

namespace {

using State = AnimalHousePieceInfo::State;

AnimalHouseManager& manager() { return AnimalHouseManager::Instance(); }

} // namespace

void AnimalHousePopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    // Animals and backgrounds are paired by index, so the layout must list both in the same order
    // and number.
    c.required("animalsList", &AnimalHousePopUp::animalsList_);
    c.required("animalsBackgroundsList", &AnimalHousePopUp::animalsBackgroundsList_);
    c.required("room", &AnimalHousePopUp::room_);
    c.required("speedUpWidget", &AnimalHousePopUp::speedUpWidget_);
    c.required("feed", &AnimalHousePopUp::feed_);
    c.required("feedCount", &AnimalHousePopUp::feedCount_);
    c.required("hint", &AnimalHousePopUp::hint_);
    c.required("productSprite", &AnimalHousePopUp::productSprite_);
    c.required("productCount", &AnimalHousePopUp::productCount_);
    c.optional("soundOnUpgrade", &AnimalHousePopUp::soundOnUpgrade_);
    c.optional("soundOnStartProducting", &AnimalHousePopUp::soundOnStartProducting_);
}

void AnimalHousePopUp::onStart() {
    if (!house_) {
        return; // somebody looks at the layout alone
    }
    setTitle(house_->title());
    const BarnProduct& product = manager().getAnimalHouseProduct(*house_);
    const BarnProduct& feed = manager().getAnimalHouseIngredientProduct(*house_);
    productSprite_->setSprite(BuilderConfig::icon(product));
    feed_->initItems({{.icon = BuilderConfig::icon(feed),
                       .product = &feed,
                       .isLocked = !manager().isProductUnlocked(feed),
                       .isAlone = true}});
    // Taking up the feed closes the speed-up panel, so it doesn't cover the animals.
    feed_->signalOnTouch.AddListener([this](ProductDraggableIcon&) { setItemStatusNear(-1); });
    feed_->signalOnDragged.AddListener(bind(this, &AnimalHousePopUp::followFeed));
    feed_->signalOnDropped.AddListener(bind(this, &AnimalHousePopUp::dropFeed));
    feed_->signalOnCancelled.AddListener(bind(this, &AnimalHousePopUp::endFeeding));
    speedUpWidget_->signalOnUpgradeClick.AddListener(
        bind(this, &AnimalHousePopUp::speedUpCurrentItem));
    speedUpWidget_->signalOnTimeOut.AddListener([this] { setItemStatusNear(-1); });
    // The loop index becomes the animal's id, copied into its click listener.
    for (std::size_t id = 0; id < animalsList_.size(); ++id) {
        animalsList_[id]->init(product, feed);
        animalsList_[id]->meButton().signalOnClick.AddListener(
            [this, id] { onAnimalClick(static_cast<int>(id)); });
    }
    manager().signalOnAnimalHouseUpdated.AddListener(
        bind(this, &AnimalHousePopUp::refreshAnimalHouse));
    // An animal finishes by the clock alone, without a signal, so the states have to be read again
    // each second.
    EachSecond::Instance().signalEachSecond.AddListener(
        bind(this, &AnimalHousePopUp::refreshAnimalHouse));
    refreshAnimalHouse();
}

void AnimalHousePopUp::onDisable() {
    // Both signals belong to singletons that outlive the window, so they must let go of it here.
    // The bindings have to equal those made in onStart to be found.
    manager().signalOnAnimalHouseUpdated.RemoveListener(
        bind(this, &AnimalHousePopUp::refreshAnimalHouse));
    EachSecond::Instance().signalEachSecond.RemoveListener(
        bind(this, &AnimalHousePopUp::refreshAnimalHouse));
}

void AnimalHousePopUp::onPopUpFullyVisible() {
    if (house_ && house_->idName == AnimalHouseManager::ID_COWSHED) { // the lesson speaks of cows
        AnimalHouseLessons::accompany(*this);
    }
}

void AnimalHousePopUp::refreshAnimalHouse() {
    std::vector<AnimalHousePieceInfo> states = manager().getAnimalStates(house_->id);
    // The house may have more places than the layout has items; the surplus is not shown. With
    // three states and six items, the first three are active and the rest hidden.
    states.resize(std::min(states.size(), animalsList_.size()));
    for (std::size_t id = 0; id < animalsList_.size(); ++id) {
        animalsList_[id]->object().setActive(id < states.size());
        if (id < states.size()) {
            animalsList_[id]->refreshRow(states[id]);
        }
    }
    // Has to follow the loop, because the layout counts the items that are active.
    arrangeStalls();
    hint_->setActive(std::ranges::count(states, State::Free, &AnimalHousePieceInfo::state) > 0);
    // The panel closes by itself when its animal no longer eats, for instance because it finished
    // or was collected on another device.
    if (itemStatusVisibleFor_ >= 0 && state(itemStatusVisibleFor_).state != State::Producing) {
        setItemStatusNear(-1);
    }
    auto count = [](int product) {
        return NumbersFormat::formatLongNumber(BarnManager::Instance().getProductQuantity(product));
    };
    feedCount_->setText(count(house_->ingredientId));
    productCount_->setText("×" + count(house_->productId));
}

void AnimalHousePopUp::onLateUpdate() {
    // Compares with the width of the last layout, so the frames in between cost next to nothing.
    if (house_ && arrangedWidth_ != room_->width()) { // the window has been turned
        arrangeStalls();
    }
}

// They share the room, in as many rows as it is high. Animals become smaller only when there is too little
// of it. A stall that is left over stays empty.
void AnimalHousePopUp::arrangeStalls() {
    constexpr float frame = 16;
    constexpr float rowHeight = 512;
    constexpr float animalWidth = 322;
    constexpr float animalHeight = 470;
    arrangedWidth_ = room_->width();
    float roomWidth = static_cast<float>(arrangedWidth_) - frame;
    auto roomHeight = static_cast<float>(room_->height());
    // Only whole rows count: a room 1100 high holds two of 512.
    auto rows = static_cast<std::size_t>(roomHeight / rowHeight);
    auto count = static_cast<std::size_t>(std::ranges::count_if(
        animalsList_, [](const auto& animal) { return animal->object().isActive(); }));
    // Rounds up so that each animal gets a stall: five animals in two rows give three per row. At
    // least one keeps the divisions below valid when no animal is shown.
    std::size_t inRow = std::max<std::size_t>((count + rows - 1) / rows, 1);
    float width = roomWidth / static_cast<float>(inRow);
    // A room 982 wide leaves 966 after the frame, so three stalls are 322 wide and the scale stays
    // 1. At 660 wide they get about 215 each and the animals shrink to about two thirds.
    float scale = std::min(1.0f, width / animalWidth);
    for (std::size_t i = 0; i < animalsBackgroundsList_.size(); ++i) {
        SpriteWidget& stall = *animalsBackgroundsList_[i];
        std::size_t column = i % inRow;
        bool isLast = column + 1 == inRow;
        // Positions are measured from the room's centre. Three columns of 322 lie at -322, 0 and
        // 322. In a room 1100 high the first row is at 294, touching the top edge, and the next at
        // -218.
        float x = (static_cast<float>(column) + 0.5f) * width - roomWidth / 2;
        float y = (roomHeight - rowHeight) / 2 - static_cast<float>(i / inRow) * rowHeight;
        stall.object().setActive(i < inRow * rows);
        stall.object().setLocalPosition({x, y, 0});
        stall.setWidth(static_cast<int>(std::ceil(width))); // or one would see the joints
        // Both ends of a row use the same corner sprite, and the right one is mirrored. A stall
        // that is alone in its row counts as the right end.
        stall.setSprite(
            findSprite(column == 0 || isLast ? "farm/stall_corner" : "farm/stall_middle"));
        stall.setMirror(isLast ? Mirror::Horizontal : Mirror::None);
        Object& animal = animalsList_[i]->object();
        // Scaling works around the centre and would lift the feet. At scale 0.5 the animal moves
        // down by 117.5, which puts its lower edge back to 235 below the stall's centre.
        animal.setLocalPosition({x, y + (scale - 1) * animalHeight / 2, 0}); // on the floor
        animal.setLocalScale({scale, scale, 1});
    }
    // The open panel follows its stall, which may just have moved.
    placeSpeedUp();
}

void AnimalHousePopUp::placeSpeedUp() {
    if (itemStatusVisibleFor_ >= 0) {
        const auto& stall =
            animalsBackgroundsList_.at(static_cast<std::size_t>(itemStatusVisibleFor_));
        speedUpWidget_->object().parent()->setLocalPosition(stall->object().localPosition());
    }
}

AnimalItem* AnimalHousePopUp::findAnimalUnderFeed() const {
    for (const Ref<AnimalItem>& animal : animalsList_) {
        Vec2 place = placeOver(feed_->carried(), animal->object());
        // The activity test comes first, so the info of hidden items is never read. Animals that
        // aren't free don't count as a target.
        if (animal->object().isActive() && animal->getAnimalInfo()->state == State::Free &&
            animal->object().find<Widget>()->box().contains(place)) {
            return animal.get();
        }
    }
    return nullptr;
}

void AnimalHousePopUp::followFeed(ProductDraggableIcon&) {
    AnimalItem* under = findAnimalUnderFeed();
    for (const Ref<AnimalItem>& animal : animalsList_) {
        // With nothing under the feed the pointer is null and matches no animal, so the previews
        // all go off.
        animal->setPreview(animal == under);
    }
}

void AnimalHousePopUp::endFeeding(ProductDraggableIcon&) {
    for (const Ref<AnimalItem>& animal : animalsList_) {
        animal->setPreview(false);
    }
}

void AnimalHousePopUp::dropFeed(ProductDraggableIcon& icon) {
    AnimalItem* under = findAnimalUnderFeed();
    // Clears the previews before the early return, so they also vanish when the feed misses.
    endFeeding(icon);
    if (!under || hideStarted()) {
        return;
    }
    feed_->consume();
    auto id = static_cast<int>(std::ranges::find(animalsList_, under) - animalsList_.begin());
    // Lacking feed is offered for purchase first, and the meal starts only from the answer.
    // Without this check the manager would merely refuse.
    if (std::optional<BarnProductPurchase> missing = manager().getMissingIngredients(*house_)) {
        parentScene()->route<BuyBarnProductRoute>().buyProduct(
            *missing, {RefererCategory::BuilderAnimalHouse, "BuilderAnimalHouse_StartProducing"},
            [self = Ref<AnimalHousePopUp>(this), id](bool isBought) {
                // The window may be gone by the time the purchase is answered, hence the test of
                // the reference. The manager then checks the animal's state once more.
                if (self && isBought) {
                    self->startProducing(id);
                }
            });
        return;
    }
    startProducing(id);
}

void AnimalHousePopUp::startProducing(int animalId) {
    if (manager().startProducing(house_->id, animalId)) {
        SoundManager::playEffect(soundOnStartProducting_);
    }
}

void AnimalHousePopUp::onAnimalClick(int animalId) {
    if (hideStarted()) {
        return;
    }
    State now = state(animalId).state;
    // Must be read before setItemStatusNear overwrites the id. A click on an eating animal whose
    // panel is open closes it; a click on another one moves the panel there.
    bool isShown = itemStatusVisibleFor_ == animalId;
    setItemStatusNear(now == State::Producing && !isShown ? animalId : -1);
    if (now == State::ForSale) {
        buyAnimal();
    } else if (now == State::FinishedProducing) {
        // The manager would refuse a full barn too, but only with false; asking first allows the
        // player to be led to the barn's own route.
        if (manager().hasEnoughStorageInBarnForNewProduct()) {
            collect(animalId, 0);
        } else {
            parentScene()->route<BarnIsFullRoute>().startFullBarnRoute([](bool) {});
        }
    }
}

// Opens the speed-up panel at one animal, or closes it for -1. The animal with the panel hides its
// own time, and the others show theirs. The id is stored first because placeSpeedUp reads it.
void AnimalHousePopUp::setItemStatusNear(int animalId) {
    itemStatusVisibleFor_ = animalId;
    speedUpWidget_->object().setActive(animalId >= 0);
    for (int id = 0; id < std::ssize(animalsList_); ++id) {
        animalsList_[static_cast<std::size_t>(id)]->setTimeShown(id != animalId);
    }
    if (animalId < 0) {
        return;
    }
    placeSpeedUp();
    speedUpWidget_->createSpeedUpPopUp(
        {.productTitle = manager().getAnimalHouseProduct(*house_).title(),
         .production = meal(animalId)});
}

// Reads the state afresh, so callers see what holds now rather than what was last drawn. An id
// past the end gives Locked; a negative one must be ruled out by the caller.
AnimalHousePieceInfo AnimalHousePopUp::state(int animalId) const {
    std::vector<AnimalHousePieceInfo> states = manager().getAnimalStates(house_->id);
    bool isThere = animalId < std::ssize(states); // or the server has taken it away
    return isThere ? states[static_cast<std::size_t>(animalId)] : AnimalHousePieceInfo();
}

Production AnimalHousePopUp::meal(int animalId) const {
    return {state(animalId).productionEndTime, house_->productionTime};
}

void AnimalHousePopUp::speedUpCurrentItem(int crystals) {
    // The id is copied, since the panel may close or move before the spending callback runs.
    int id = itemStatusVisibleFor_;
    if (id < 0) {
        return;
    }
    spendCrystals(*this, crystals,
                  {RefererCategory::BuilderAnimalHouse, "BuilderAnimalHouse_SpeedUp"},
                  [=, this, seen = meal(id)] {
                      // Checks that the same meal is still going on. If the animal was collected
                      // and fed again meanwhile, the crystals agreed on for the old meal aren't
                      // spent on the new one.
                      return state(id).state == State::Producing && meal(id).isSameAs(seen) &&
                             collect(id, crystals);
                  });
}

bool AnimalHousePopUp::collect(int animalId, int crystals) {
    if (!manager().collectProduct(*house_, animalId, crystals)) {
        return false;
    }
    // Closes the panel only after the manager has agreed, so a refusal leaves it open and starts
    // no animation.
    setItemStatusNear(-1);
    const BarnProduct& product = manager().getAnimalHouseProduct(*house_);
    ExperienceFlyAnimation::flyExperienceWithProduct(
        animalsList_.at(static_cast<std::size_t>(animalId))->object(), product.experience,
        BuilderConfig::icon(product));
    return true;
}

void AnimalHousePopUp::buyAnimal() {
    // The price shown to the player is kept and compared again below. With nothing for sale it is
    // 0, and buyExtension then refuses.
    int price = manager().getExtensionPrice(*house_).purchasePrice;
    spendCrystals(*this, price, {RefererCategory::BuilderAnimalHouse, "BuilderAnimalHouse_Upgrade"},
                  [=, this] {
                      // Another device may have bought this one, and the next costs more.
                      bool isBought = manager().getExtensionPrice(*house_).purchasePrice == price &&
                                      manager().buyExtension(*house_);
                      if (isBought) {
                          SoundManager::playEffect(soundOnUpgrade_);
                      }
                      // The result tells spendCrystals whether the purchase went through.
                      return isBought;
                  });
}

} // namespace game
