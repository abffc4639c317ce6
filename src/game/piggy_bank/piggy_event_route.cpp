#include "game/piggy_bank/piggy_event_route.h"

#include "engine/frame/task.h"
#include "framework/signals/awaitable_callback.h"
#include "framework/storage/key_value.h"
#include "framework/time/recent.h"
#include "framework/time/time_utils.h"
#include "game/analytics/analytics_manager.h"
#include "game/hub/choose_level_scene.h"
#include "game/piggy_bank/piggy_event_finish_route.h"
#include "game/piggy_bank/piggy_event_manager.h"
#include "game/piggy_bank/piggy_event_pop_up.h"
#include "game/player/api.h"
#include "game/player/api_pending_actions.h"
#include "game/scenes/loading_overlay.h"
#include "game/shops/payments_manager.h"
#include "game/shops/store_purchase.h"

namespace game {

namespace {

constexpr std::int64_t MIN_FULL_BANK_POPUP_INTERVAL = TimeUtilsMS::minutes(5);
constexpr const char* STORAGE_PIGGY_POPUP_SHOWN_TIME = "piggyLastTimePopUpShown";
constexpr const char* STORAGE_PIGGY_POPUP_SHOWN_COINS = "piggyLastCoinsPopUpShown";

// A bank that can't be bought yet is shown after each level, one that can when it has just come so far, and
// then every few minutes.
bool isTimeToShowPopUp() {
    using Event = PiggyBankAnalyticsEvents;
    constexpr int enough = PiggyEventManager::PIGGY_BANK_MIN_COINS;
    constexpr int full = PiggyEventManager::PIGGY_BANK_MAX_COINS;
    int coins = PiggyEventManager::Instance().piggyCoins();
    int seen = KeyValue::readInt(STORAGE_PIGGY_POPUP_SHOWN_COINS);
    if (coins < enough) {
        return coins != seen;
    }
    bool hasBecomeEnough = seen < enough;
    bool hasBecomeFull = coins >= full && seen < full;
    if (hasBecomeEnough) {
        AnalyticsManager::Instance().logPiggyBankEvent(Event::EnoughCoinsReached);
    }
    if (hasBecomeFull) {
        AnalyticsManager::Instance().logPiggyBankEvent(Event::BecameFullBank);
    }
    return hasBecomeEnough || hasBecomeFull ||
           !isRecent(KeyValue::readLong(STORAGE_PIGGY_POPUP_SHOWN_TIME),
                     MIN_FULL_BANK_POPUP_INTERVAL);
}

// The server opens a full one for nothing when its time is up. This device may not have heard of it yet.
Task<bool> hasOpenedByItself(GameScene& scene) {
    if (!PiggyEventManager::Instance().hasValidPendingReward() &&
        !PiggyEventManager::isPiggyEventActive()) {
        LoadingOverlay::Cover waiting(&scene);
        Task<bool> updated =
            ApiPendingActions::Instance().updatePlayerFromBackend(Api::LONG_TIMEOUT);
        co_await updated;
    }
    co_return PiggyEventManager::Instance().hasValidPendingReward();
}

Task<> showBank(GameScene& scene, CallbackVoid callback) {
    while (true) {
        int seen = KeyValue::readInt(STORAGE_PIGGY_POPUP_SHOWN_COINS);
        KeyValue::writeInt(STORAGE_PIGGY_POPUP_SHOWN_COINS,
                           PiggyEventManager::Instance().piggyCoins());
        KeyValue::writeLong(STORAGE_PIGGY_POPUP_SHOWN_TIME, TimeUtilsMS::Now());
        AwaitableCallback<bool> asked;
        PiggyEventPopUp::createPopUp(scene, seen, asked);
        const InAppProduct* bank =
            PaymentsManager::Instance().getInAppProduct(ProductId::InApp_PiggyBank);
        if (!co_await asked || !bank) {
            break;
        }
        // While he thought it over its time may have run out.
        Task<bool> opening = hasOpenedByItself(scene);
        bool isOpen = co_await opening;
        if (!isOpen && !PiggyEventManager::isPiggyEventActive()) {
            break;
        }
        if (!isOpen) {
            Task<bool> paying =
                purchaseInStore(scene, *bank, {.referer = RefererCategory::PiggyEventPopUp});
            isOpen = co_await paying;
        }
        if (isOpen) {
            PiggyEventFinishRoute::startRoute(scene, callback);
            co_return;
        }
    }
    callback();
}

} // namespace

void PiggyEventRoute::miniRoute(GameScene& scene, MiniRouteParams& /*args*/,
                                CallbackVoid callback) {
    PiggyEventManager& bank = PiggyEventManager::Instance();
    bool isOnHub = dynamic_cast<ChooseLevelScene*>(&scene) != nullptr;
    bool isNew = isOnHub && bank.canStartPiggyEvent();
    if (isNew) {
        bank.startPiggyEvent();
    }
    if (isNew || (isOnHub && bank.isPiggyEventActive() && isTimeToShowPopUp() &&
                  !bank.hasValidPendingReward())) {
        startRoute(scene, std::move(callback));
    } else {
        callback();
    }
}

void PiggyEventRoute::startRoute(GameScene& scene, CallbackVoid callback) {
    showBank(scene, std::move(callback));
}

} // namespace game
