#include "game/farm/story/choose_decor_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "engine/objects/object.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "framework/core/each_second.h"
#include "framework/core/sound_manager.h"
#include "framework/services/translation.h"
#include "game/economy/buy_currency_routes.h"
#include "game/farm/map/map_config.h"
#include "game/farm/story/buy_new_decor_action.h"
#include "game/farm/story/task_book.h"
#include "game/farm/world/ser_group.h"
#include "game/online/analytics_manager.h"
#include "game/online/first_session.h"
#include "game/player/api.h"
#include "game/player/api_pending_actions.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/widgets/candy_button.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

namespace game {

namespace {

constexpr int firstTaskWithDecor = 3;

} // namespace

void ChooseDecorPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("itemList", &ChooseDecorPopUp::itemList_);
    c.required("itemPrefab", &ChooseDecorPopUp::itemPrefab_);
    c.required("yesButton", &ChooseDecorPopUp::yesButton_);
    c.required("noButton", &ChooseDecorPopUp::noButton_);
    c.optional("soundChooseDecor", &ChooseDecorPopUp::soundChooseDecor_);
}

void ChooseDecorPopUp::startChooseDecore(GameScene& parent, const Params& params) {
    openPopUp<ChooseDecorPopUp>(
        parent, "ChooseDecorPopUp", [params](ChooseDecorPopUp& popUp) { popUp.init(params); },
        [params, scene = Ref<GameScene>(&parent)] {
            if (scene && scene->isActive()) {
                startChooseDecore(*scene, params);
            }
        });
}

void ChooseDecorPopUp::init(const Params& params) {
    params_ = params;
    stateBefore_ = params.group->currentState;
    const SerTaskAction& free = *params.variants;
    for (int serverId : {free.serverId1(), free.serverId2(), free.serverId3()}) {
        addVariant(serverId);
    }
    for (int serverId : params.task->paidDecorOrder) {
        addVariant(serverId);
    }
}

void ChooseDecorPopUp::addVariant(int serverId) {
    const std::string* state = params_.task->getStateByServerId(serverId);
    if (!state) {
        return;
    }
    const Player& player = Api::Instance().currentPlayer();
    bool isOwned = PaidDecorActionUtils::hasPlayerPaidDecor(player, params_.task->taskId, serverId);
    int price = isOwned ? 0 : params_.task->getPriceForServerId(serverId);
    Object& item = itemPrefab_.create(&itemList_->object());
    if (const std::string* icon = params_.group->getStateIconSprite(*state)) {
        item.findChild("icon")->find<SpriteWidget>()->setSprite(MapConfig::taskSprite(*icon));
    }
    item.findChild("price")->find<Label>()->setText(price > 0 ? std::to_string(price) : "");
    item.findChild("coin")->setActive(price > 0);
    std::size_t index = variants_.size();
    item.find<GGButton>()->signalOnClick.AddListener([this, index] { select(index); });
    variants_.push_back({serverId, *state, price, isOwned, &item});
}

void ChooseDecorPopUp::onStart() {
    itemList_->reposition();
    yesButton_->signalOnClick.AddListener(bind(this, &ChooseDecorPopUp::onYesClick));
    noButton_->signalOnClick.AddListener(bind(this, &ChooseDecorPopUp::onNoClick));
    noButton_->object().setActive(!params_.isFirstChoice);
    selectFirst();
}

// What stands there, or else the first one.
void ChooseDecorPopUp::selectFirst() {
    auto present = std::ranges::find(variants_, stateBefore_, &Variant::state);
    if (!variants_.empty()) {
        select(present == variants_.end() ? 0
                                          : static_cast<std::size_t>(present - variants_.begin()));
    }
}

void ChooseDecorPopUp::select(std::size_t index) {
    if (isPaying_ || hideStarted()) {
        return;
    }
    chosen_ = index;
    for (std::size_t i = 0; i < variants_.size(); ++i) {
        variants_[i].item->findChild("mark")->setActive(i == index);
    }
    params_.group->transitToState(variants_[index].state, true, AnimationType::Simplified, false);
    SoundManager::playEffect(soundChooseDecor_);
}

void ChooseDecorPopUp::onYesClick() {
    if (isPaying_ || hideStarted() || variants_.empty()) {
        return;
    }
    const Variant variant = variants_[chosen_];
    if (variant.isOwned) {
        keep(variant);
        return;
    }
    isPaying_ = true;
    // What is free is bought as well, for nothing: it belongs to the player from then on. The purchase itself takes the coins, with the decor; here they are only made sure of.
    PurchaseReferer referer{
        RefererCategory::MapTasks,
        fmt::format("Decor.Task{}.V{}", params_.task->taskId, variant.serverId)};
    EnsureEnoughCoinsRoute::ensureEnough(
        variant.price, referer,
        [self = Ref<ChooseDecorPopUp>(this), variant, referer](bool hasCoins) {
            if (!self) {
                return;
            }
            self->isPaying_ = false;
            if (hasCoins) {
                BuyNewDecorAction action;
                action.taskId = self->params_.task->taskId;
                action.serverId = variant.serverId;
                action.price = variant.price;
                ApiPendingActions::Instance().addAction(std::move(action));
                AnalyticsManager::Instance().logInnerCurrencyUsage(variant.price,
                                                                   PaymentCurrency::Coins, referer);
                self->keep(variant);
            } else {
                self->selectFirst();
            }
        });
}

void ChooseDecorPopUp::onNoClick() {
    if (isPaying_ || hideStarted()) {
        return;
    }
    params_.group->transitToState(stateBefore_, true, AnimationType::Simplified, false);
    finish();
}

void ChooseDecorPopUp::keep(const Variant& variant) {
    params_.saveState(variant.serverId);
    params_.group->performTransition(variant.state, true, AnimationType::FullAnimation, true);
    finish();
}

void ChooseDecorPopUp::finish() {
    hide();
    if (params_.task->taskId == firstTaskWithDecor) {
        FirstSession::logFirstSessionStep(FirstSessionEvent::Task2_DecoreChoosen);
    }
    if (CallbackVoid done = std::exchange(params_.done, {})) {
        done();
    }
}

} // namespace game
