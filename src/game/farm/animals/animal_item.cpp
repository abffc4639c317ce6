#include "game/farm/animals/animal_item.h"

#include "engine/animation/clip_view.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/sprite_widget.h"
#include "game/scenes/widgets/backward_timer.h"
#include "game/scenes/widgets/candy_button.h"

#include <utility>

namespace game {

void AnimalItem::describe(ComponentClass& c) {
    c.required("stateLayout", &AnimalItem::stateLayout_);
    c.required("meButton", &AnimalItem::meButton_);
    c.required("animalClipPlace", &AnimalItem::animalClipPlace_);
    c.required("animalSpritePlace", &AnimalItem::animalSpritePlace_);
    c.required("feederIcon", &AnimalItem::feederIcon_);
    c.required("productIcon", &AnimalItem::productIcon_);
    c.required("timer", &AnimalItem::timer_);
    c.required("price", &AnimalItem::price_);
}

void AnimalItem::init(const BarnProduct& product, const BarnProduct& feed) {
    assets_ = BuilderConfig::animal(product);
    productIcon_->setSprite(BuilderConfig::icon(product));
    feederIcon_->setSprite(BuilderConfig::icon(feed));
    price_->signalOnClick.AddListener(meButton_->signalOnClick.raising());
}

void AnimalItem::refreshRow(const AnimalHousePieceInfo& state) {
    if (animalState_ != state) {
        animalState_ = state;
        updateState();
    }
}

void AnimalItem::setPreview(bool isPreview) {
    if (std::exchange(isPreview_, isPreview) != isPreview) {
        updateState();
    }
}

void AnimalItem::setTimeShown(bool isShown) {
    if (std::exchange(isTimeShown_, isShown) != isShown) {
        updateState();
    }
}

void AnimalItem::updateState() {
    using State = AnimalHousePieceInfo::State;
    if (isPreview_) {
        stateLayout_.setState(AnimalStatus::Preview);
        showAnimal(assets_.animalProducingClip, assets_.animalProducing);
        return;
    }
    switch (animalState_->state) {
    case State::Free:
        stateLayout_.setState(AnimalStatus::Hungry);
        showAnimal(assets_.animalHungryClip, assets_.animalHungry);
        break;
    case State::Producing:
        stateLayout_.setState(isTimeShown_ ? AnimalStatus::Eating : AnimalStatus::Preview);
        showAnimal(assets_.animalProducingClip, assets_.animalProducing);
        timer_->startTimer(animalState_->productionEndTime);
        break;
    case State::FinishedProducing:
        stateLayout_.setState(AnimalStatus::Ready);
        showAnimal(assets_.animalFinishedClip, assets_.animalFinished);
        break;
    case State::ForSale:
        stateLayout_.setState(AnimalStatus::ToBuy);
        showAnimal({}, assets_.animalBuy);
        price_->setCoinsQuantity(animalState_->purchasePrice);
        break;
    case State::Locked:
        break;
    }
}

void AnimalItem::showAnimal(const SkeletalClip& clip, const BuilderConfig::Picture& still) {
    animalClipPlace_->object().setActive(clip.isValid());
    animalSpritePlace_->object().setActive(!clip.isValid());
    animalSpritePlace_->setSprite(still);
    if (!(animalClipPlace_->clip() == clip)) {
        animalClipPlace_->setClip(clip);
        animalClipPlace_->playLooped();
    }
}

} // namespace game
