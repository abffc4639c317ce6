#include "game/farm/map/producing_building.h"

#include "engine/ui/sprite_widget.h"
#include "framework/time/each_second.h"
#include "game/farm/builder_config.h"
#include "game/farm/map/iso_input.h"
#include "game/farm/map/world_renderer.h"
#include "game/scenes/widgets/gg_button.h"

namespace game {

void ProducingBuilding::onEnable() {
    EachSecond::Instance().signalEachSecond.AddListener(bind(this, &ProducingBuilding::refresh));
}

void ProducingBuilding::onDisable() {
    EachSecond::Instance().signalEachSecond.RemoveListener(bind(this, &ProducingBuilding::refresh));
    if (bubble_) {
        bubble_->destroy();
    }
}

void ProducingBuilding::refresh() {
    const BarnProduct* product =
        worldRenderer().worldState().isWorldUIAllowed() ? readyProduct() : nullptr;
    if (product && !bubble_) {
        createBubble();
    }
    if (bubble_) {
        bubble_->setActive(product != nullptr);
    }
    if (product) {
        bubble_->findChild("product")->find<SpriteWidget>()->setSprite(
            BuilderConfig::icon(*product));
    }
}

// A press on it is one on the house, also in a lesson that lets the player tap something else only.
void ProducingBuilding::createBubble() {
    bubble_ = &Template::named("ProductBubble").create(worldRenderer().worldUIRoot.get());
    bubble_->setWorldPosition(parent->placeAbove());
    bubble_->find<GGButton>()->signalOnClick.AddListener([this] {
        if (worldRenderer().input->isClickAllowed(*parent->objectTransform)) {
            onClick();
        }
    });
}

} // namespace game
