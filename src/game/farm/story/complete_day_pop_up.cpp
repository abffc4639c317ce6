#include "game/farm/story/complete_day_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "engine/values/enum_names.h"
#include "framework/device/sound_manager.h"
#include "framework/texts/time_format.h"
#include "framework/tweens/tween_manager.h"
#include "game/assets/global_icon_storage.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/prize_flight.h"
#include "game/shops/bonus_gift.h"

#include <fmt/format.h>

namespace game {

void CompleteDayPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("tween", &CompleteDayPopUp::tween_);
    c.required("titleItem", &CompleteDayPopUp::titleItem_);
    c.required("item1", &CompleteDayPopUp::item1_);
    c.required("item2", &CompleteDayPopUp::item2_);
    c.required("item3", &CompleteDayPopUp::item3_);
    c.required("coinsQuantity", &CompleteDayPopUp::coinsQuantity_);
    c.required("booster1", &CompleteDayPopUp::booster1_);
    c.required("booster2", &CompleteDayPopUp::booster2_);
    c.required("booster1Quantity", &CompleteDayPopUp::booster1Quantity_);
    c.required("booster2Quantity", &CompleteDayPopUp::booster2Quantity_);
    c.optional("soundNewDay", &CompleteDayPopUp::soundNewDay_);
}

Task<bool> CompleteDayPopUp::show(GameScene& parent, BonusGift gift) {
    TaskSource<bool> answer;
    openPopUp<CompleteDayPopUp>(
        parent, "CompleteDayPopUp",
        [=](CompleteDayPopUp& popUp) {
            popUp.init(gift);
            popUp.signalOnClose.AddOnce([answer, &popUp] {
                popUp.flyHome();
                answer.complete(true);
            });
            popUp.signalOnHide.AddOnce([answer] { answer.complete(false); });
        },
        [answer] { answer.complete(false); });
    return answer.task();
}

void CompleteDayPopUp::init(const BonusGift& gift) {
    coinsQuantity_->setText(NumbersFormat::formatLongNumber(gift.coins));
    struct Place {
        Ref<SpriteWidget> picture;
        Ref<Label> quantity;
    };
    const Place places[]{{booster1_, booster1Quantity_}, {booster2_, booster2Quantity_}};
    std::size_t next = 0;
    for (const auto& [booster, quantity] : gift.boosters) {
        if (next < std::size(places)) {
            places[next].picture->setSprite(
                GlobalIconStorage::Instance().boosterIcons.getIcon(enumName(booster)));
            places[next].quantity->setText(fmt::format("×{}", quantity));
            ++next;
        }
    }
}

void CompleteDayPopUp::onStart() {
    SoundManager::playEffect(soundNewDay_);
    struct Entry {
        Ref<UTweenable> node;
        float delay;
        float duration;
    };
    for (const Entry& entry : {Entry{titleItem_, 0.1f, 1.4f},
                               {item1_, 1.4f, 0.7f},
                               {item2_, 2.1f, 0.7f},
                               {item3_, 2.8f, 0.7f}}) {
        entry.node->setScale({0, 0});
        tween_->runAction(
            entry.node,
            DelayTime(entry.delay)->then(Ease(Easing::EaseOutBack(), ScaleTo(entry.duration, 1))));
    }
}

// So that he also sees what he gets when he goes on before it has grown.
void CompleteDayPopUp::flyHome() {
    auto fly = [this](const Ref<UTweenable>& item, PrizeKind kind) {
        PrizeFlight::over(*parentScene())
            .fly(item->object(), {{kind, item->object().find<SpriteWidget>()->sprite(), ""}});
    };
    fly(item1_, PrizeKind::Coins);
    fly(item2_, PrizeKind::Boosters);
    fly(item3_, PrizeKind::Boosters);
}

} // namespace game
