#include "game/shops/gift_view.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/grid.h"
#include "framework/tweens/tween_manager.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/prize_flight.h"
#include "game/scenes/widgets/pop_up_purchase_item.h"
#include "game/shops/bonus_gift.h"

#include <algorithm>
#include <string>

namespace game {

namespace {

using State = PopUpPurchaseItem::PurchaseModeState;

std::string heapOf(int coins) {
    return coins < 100 ? "coins-pack1" : coins < 1000 ? "coins-pack2" : "coins-pack3";
}

PrizeKind kindOf(State state) {
    return state == State::Coins     ? PrizeKind::Coins
           : state == State::Booster ? PrizeKind::Boosters
                                     : PrizeKind::Lives;
}

} // namespace

void GiftView::describe(ComponentClass& c) {
    c.needs<Grid>();
    c.needs<UTweenManager>();
    c.required("prefabItem", &GiftView::prefabItem_);
    c.required("room", &GiftView::room_);
}

void GiftView::show(const BonusGift& gift) {
    std::vector<PopUpPurchaseItem::Item> things;
    if (gift.coins > 0) {
        things.push_back({State::Coins, gift.coins, {}, heapOf(gift.coins)});
    }
    if (gift.unlimitedLivesTime > 0) {
        things.push_back({State::Lives, gift.unlimitedLivesTime, {}, "ulives"});
    }
    for (const auto& [booster, count] : gift.boosters) {
        things.push_back({State::Booster, count, booster, {}});
    }
    constexpr float growing = 0.2f;
    constexpr float pause = 0.15f; // before the next one
    auto& tween = *object().find<UTweenManager>();
    for (const PopUpPurchaseItem::Item& thing : things) {
        auto& item = prefabItem_.create<PopUpPurchaseItem>(&object());
        item.init(thing);
        auto& node = item.object().findOrAdd<UTweenable>();
        node.setScale({0, 0});
        tween.runAction(&node, DelayTime((growing + pause) * static_cast<float>(items_.size()))
                                   ->then(Ease(Easing::EaseOutBack(), ScaleTo(growing, 1))));
        items_.push_back(&item);
    }
    fit();
}

// Few things are shown larger.
void GiftView::fit() const {
    constexpr float largest = 1.4f;
    Grid& grid = *object().find<Grid>();
    grid.reposition();
    int count = static_cast<int>(items_.size());
    int columns = std::clamp(count, 1, grid.cellsInLine);
    int rows = std::max(1, (count + columns - 1) / columns);
    float scale = std::min({largest, room_.x / (static_cast<float>(columns) * grid.cellWidth),
                            room_.y / (static_cast<float>(rows) * grid.cellHeight)});
    object().setLocalScale({scale, scale, 1});
    int inLastRow = count - (rows - 1) * columns;
    float toMiddle = static_cast<float>(columns - inLastRow) * grid.cellWidth / 2;
    for (int i = count - inLastRow; i < count; ++i) {
        Object& item = items_[static_cast<std::size_t>(i)]->object();
        item.setLocalPosition(item.localPosition() + Vec3{toMiddle, 0, 0});
    }
}

void GiftView::flyHome(const GameScene& scene) {
    for (const Ref<PopUpPurchaseItem>& item : items_) {
        PrizeFlight::over(scene).fly(
            item->object(), {{kindOf(item->item().state), item->iconOf(item->item()), ""}});
        item->object().setActive(false);
    }
}

} // namespace game
