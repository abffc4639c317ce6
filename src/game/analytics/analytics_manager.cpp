/*
 * Turns what happens in the game into analytics events: it gathers parameters from the player, the
 * lives and the level effort, and sends them through Statistics2. Level events pass isCounted
 * first, then split into assisted and ordinary levels, and some of the ordinary ones also go to
 * LevelAnalyticsManager. Boosters and purchases are added to LevelEffort and saved as well, which
 * later events draw on. init must run before level events are sent or effort is recorded, while
 * pop-up, farm and payment events go out without it.
 */
#include "game/analytics/analytics_manager.h"

#include "framework/time/time_utils.h"
#include "game/analytics/level_analytics_manager.h"
#include "game/analytics/statistics2.h"
#include "game/analytics/statistics2_appsflyer.h"
#include "game/lives/life_manager.h"
#include "game/player/api.h"
#include "game/player/level_effort.h"
#include "game/player/level_manager.h"
#include "game/player/player.h"
#include "game/shops/payments_manager.h"
#include "game/shops/pricelist_manager.h"
#include "match3/board/level/level_info.h"

#include <algorithm>
#include <cmath>

namespace game {

namespace {

// Sent with the "Activity Date" event.
constexpr int ANALYTICS_VERSION = 2;
constexpr int ANALYTICS_BIG_PURCHASE = 10; // in dollars, as the next one
constexpr int ANALYTICS_TOTAL_BIG_PURCHASE = 100;
// In milliseconds, so one minute.
constexpr std::int64_t BUILDER_EVENT_EVERY = 60'000;
// Reported in place of a number of lives while they are unlimited.
constexpr int unlimitedLives = 100;

// Takes the parameters by value, so callers can pass a braced list and Statistics2 still gets a
// pointer to a living object.
void send(const char* event, StatisticsParameters parameters) {
    Statistics2::logEvent(event, &parameters);
}

const Player& player() { return Api::Instance().currentPlayer(); }
int playerNextLevel() { return LevelManager::Instance().playerNextLevel(); }
LevelEffort& effort() { return LevelEffort::Instance(); }

bool isAssisted(const ILevelInfoExtra& level) {
    return level.assistanceType() != LevelAssistanceType::None;
}

// Ordinary levels get an empty set without the "assistance" key, rather than a key that says None.
StatisticsParameters levelParameters(const ILevelInfoExtra& level) {
    return isAssisted(level) ? StatisticsParameters{{"assistance", level.assistanceType()}}
                             : StatisticsParameters();
}

// Days turn at noon: half a day is rounded, to the even one.
int roundedDays(std::int64_t milliseconds) {
    // The integer division drops parts of an hour first. So 12 hours 59 minutes count as 12 / 24 =
    // 0.5 and become 0, 13 hours become 1, and 36 hours, or 1.5 days, become 2.
    return static_cast<int>(
        std::nearbyint(static_cast<float>(milliseconds / TimeUtilsMS::hours(1)) / 24));
}

} // namespace

// The next use makes a new instance, and what this one held, such as the times of builder events,
// is gone. init has to be called on the new one.
void AnalyticsManager::relogin() {
    LevelAnalyticsManager::relogin();
    removeInstance();
}

void AnalyticsManager::init() {
    isInited_ = true;
    // The effort gets its level before anything is logged, as the level events append statistics
    // from it.
    effort().current.setLevelId(playerNextLevel());
    logAppLogin();
    LevelAnalyticsManager::Instance().init();
    // The listener captures nothing, so it doesn't depend on this instance, which relogin removes.
    // It runs at each update of the player, whether or not the level has risen.
    Api::Instance().signalPlayerUpdated.AddListener(
        [](const Player&) { Statistics2::logLevelUp(playerNextLevel()); });
}

bool AnalyticsManager::isMovesReferer(RefererCategory referer) {
    return referer == RefererCategory::AdditionalMovesPopUp;
}

// Differences outside 0 to 365 days become -1: 365 is kept, 366 is not. A date slightly in the
// future still gives 0, as -12 hours round to 0, but -13 hours round to -1 and are reported as
// such.
int AnalyticsManager::timestampDiffToDays(std::int64_t milliseconds) {
    int days = roundedDays(milliseconds);
    return days >= 0 && days <= 365 ? days : -1;
}

// The common gate of the level events: before init, or on a level that isn't a main one, they
// neither send nor count anything.
bool AnalyticsManager::isCounted(const ILevelInfoExtra& level) const {
    return isInited() && level.isMainLevel();
}

// Parameters that several events share.

StatisticsParameters AnalyticsManager::livesParameters() {
    const LifeManager& lives = LifeManager::Instance();
    StatisticsParameters parameters{
        {"lives", lives.isUnlimitedLives() ? unlimitedLives : lives.lifeQuantity()}};
    // Before init the effort has not been given its level, so the event goes out with the lives
    // alone.
    if (isInited()) {
        effort().current.appendLevelStatistics(playerNextLevel(), parameters);
    }
    return parameters;
}

// Shared by payments with inner and with real money. The number of losses is left out before init,
// so receivers must cope without the key.
StatisticsParameters AnalyticsManager::transactionParameters(const PurchaseReferer& referer) const {
    StatisticsParameters parameters{{"referer", referer.referer}, {"refererId", referer.refererId}};
    if (isInited()) {
        parameters.set("losesBeforePurchase", effort().getLosesOnCurrentLevel(playerNextLevel()));
    }
    return parameters;
}

StatisticsParameters AnalyticsManager::paymentParameters(const PurchaseReferer& referer) const {
    std::int64_t now = TimeUtilsMS::Now();
    StatisticsParameters parameters = transactionParameters(referer);
    // The payment being made isn't in the history yet: after two earlier ones it gets index 3.
    // Initiated and cancelled payments are numbered in the same way, so a cancelled attempt and
    // the next one share an index.
    parameters.set("purchaseIndex", static_cast<int>(player().paymentHistory.size()) + 1);
    // A last payment more than a year ago is reported as -1.
    parameters.set("daysSinceLast", timestampDiffToDays(now - player().lastPaymentDate));
    parameters.set("daysSinceInstall", timestampDiffToDays(now - player().created));
    return parameters;
}

// Levels. One that was made easier for the player has events of its own, which the level-analytics
// server doesn't get.

void AnalyticsManager::logOpenLevel(const ILevelInfoExtra& level) {
    if (!isCounted(level)) {
        return;
    }
    StatisticsParameters parameters = levelParameters(level);
    // Statistics are looked up by the displayed level id, here and in the other level events.
    effort().current.appendLevelStatistics(level.getDisplayedLevelId(), parameters);
    if (isAssisted(level)) {
        send("Assistance Level Open", parameters);
    } else {
        send("Open Level", parameters);
        LevelAnalyticsManager::Instance().logOpenLevel(*level.levelInfo());
    }
}

void AnalyticsManager::logLevelWin(const ILevelInfoExtra& level) {
    if (!isCounted(level)) {
        return;
    }
    StatisticsParameters parameters = levelParameters(level);
    effort().current.appendLevelStatistics(level.getDisplayedLevelId(), parameters);
    // An assisted win goes out under its own event name and skips both logLevelWin calls, so it
    // can't mix with the ordinary wins.
    if (isAssisted(level)) {
        send("Assistance Level Win", parameters);
    } else {
        Statistics2::logLevelWin(level.getDisplayedLevelId(), &parameters);
        LevelAnalyticsManager::Instance().logLevelWin(*level.levelInfo());
    }
}

void AnalyticsManager::logLevelLose(const ILevelInfoExtra& level, LoseType type) {
    if (!isCounted(level)) {
        return;
    }
    int id = level.getDisplayedLevelId();
    StatisticsParameters parameters = levelParameters(level);
    // Set before the branch, so that assisted and ordinary losses both carry the reason.
    parameters.set("loseType", type);
    effort().current.appendLevelStatistics(id, parameters);
    if (isAssisted(level)) {
        send("Assistance Level Lose", parameters);
    } else {
        Statistics2::logLevelLose(id, &parameters);
        LevelAnalyticsManager::Instance().logLevelLose(*level.levelInfo(), type);
    }
}

void AnalyticsManager::logNoMoreMoves(const ILevelInfoExtra& level, int noMovesId) {
    if (isCounted(level)) {
        StatisticsParameters parameters = levelParameters(level);
        parameters.set("noMovesId", noMovesId);
        effort().current.appendLevelStatistics(level.getDisplayedLevelId(), parameters);
        // Only the event name depends on assistance here; LevelAnalyticsManager isn't told in
        // either case.
        send(isAssisted(level) ? "Assistance No More Moves" : "No More Moves", parameters);
    }
}

void AnalyticsManager::logLevelBoosterUsage(const ILevelInfoExtra& level, Booster booster) {
    if (isCounted(level)) {
        // The use is counted and saved first and the statistics are appended afterwards, so that
        // the event is built from an effort that knows of this use.
        effort().current.logLevelBoosterUsage(level.getDisplayedLevelId());
        effort().saveCurrent();
        StatisticsParameters parameters = levelParameters(level);
        parameters.set("boosterId", booster);
        effort().current.appendLevelStatistics(level.getDisplayedLevelId(), parameters);
        send("Use Level Booster", parameters);
    }
}

void AnalyticsManager::logStartingBoosterUsage(const ILevelInfoExtra& level,
                                               const std::vector<Booster>& boosters) {
    // Starting a level without boosters is no usage, so an empty list neither sends nor counts.
    if (isCounted(level) && !boosters.empty()) {
        int count = static_cast<int>(boosters.size());
        effort().current.logStartingBoosterUsage(level.getDisplayedLevelId(), count);
        effort().saveCurrent();
        std::string names;
        for (Booster booster : boosters) {
            // The comma is put before each name but the first, which gives "A,B" for boosters A
            // and B.
            names += (names.empty() ? "" : ",") + std::string(enumName(booster));
        }
        StatisticsParameters parameters = levelParameters(level);
        parameters.set("boosterCount", count);
        parameters.set("boosterId", names);
        effort().current.appendLevelStatistics(level.getDisplayedLevelId(), parameters);
        send("Use Starting Booster", parameters);
    }
}

// Sends no event of its own; the use is just recorded in the effort of the level.
void AnalyticsManager::logAdditionalMovesForVideoUsage(const ILevelInfoExtra& level) {
    if (isCounted(level)) {
        effort().current.logMovesForVideoUsage(level.getDisplayedLevelId());
        effort().saveCurrent();
    }
}

// Pop-ups, tasks and the farm.

void AnalyticsManager::logOpenLivesPopUp() { send("Open Lives PopUp", livesParameters()); }

void AnalyticsManager::logCloseLivesPopUp() { send("Close Lives PopUp", livesParameters()); }

void AnalyticsManager::logOpenTaskPopUp(int tasks, int canDoTasks) {
    send("Open Task PopUp", {{"tasks", tasks}, {"canDoTasks", canDoTasks}});
}

void AnalyticsManager::logCloseTaskPopUp(int tasks, int canDoTasks) {
    send("Close Task PopUp", {{"tasks", tasks}, {"canDoTasks", canDoTasks}});
}

void AnalyticsManager::logStartTask(int taskId) { send("Start Task", {{"taskId", taskId}}); }

void AnalyticsManager::logFinishTask(int taskId) { send("Finish Task", {{"taskId", taskId}}); }

void AnalyticsManager::logOpenCoinsPopup(const PurchaseReferer& referer) {
    send("Open Coins PopUp", {{"referer", referer.referer}, {"referId", referer.refererId}});
}

void AnalyticsManager::logCloseCoinsPopup(const PurchaseReferer& referer) {
    send("Close Coins PopUp", {{"referer", referer.referer}, {"referId", referer.refererId}});
}

void AnalyticsManager::logInviteFriendsAction(InviteReferrer referrer) {
    send("Invite Friend", {{"referrer", referrer}});
}

void AnalyticsManager::logRateGameAction(RateType type) {
    send("Rate Game Action", {{"rateType", type}});
}

// Lets through at most one event a minute for each kind. Those in between are dropped together
// with their count, which isn't added to the next event.
void AnalyticsManager::logBuilderEvent(BuilderAnalyticsEvents kind,
                                       const OptionalText& additionalId, int count) {
    std::int64_t now = TimeUtilsMS::Now();
    std::int64_t& last = builderEventsTime_[kind];
    // A difference of exactly 60'000 is still too early. With the clock set back the difference is
    // negative, and events of this kind wait until the clock has passed the stored time by a
    // minute.
    if (now - last <= BUILDER_EVENT_EVERY) { // also when the clock was set back
        return;
    }
    // Stored only when an event is sent, so that dropped ones don't prolong the wait.
    last = now;
    StatisticsParameters parameters{{"name", kind}, {"farmLevel", player().builder.farmLevel}};
    // The key is left out if there is no id.
    if (additionalId) {
        parameters.set("additionalId", *additionalId);
    }
    parameters.set("count", count);
    send("Builder Event", parameters);
}

void AnalyticsManager::logSocialEvent(SocialAnalyticsEvents kind) {
    send("Social Event", {{"name", kind},
                          {"friends", static_cast<int>(player().friends.size())},
                          {"requests", static_cast<int>(player().requests.size())}});
}

// Events and videos.

void AnalyticsManager::logGrowUpEvent(GrowUp step) { send("Grow Up Event", {{"subaction", step}}); }

void AnalyticsManager::logBonusCollectionEvent(BonusCollectionAnalyticsEvents subaction) {
    send("BonusCollection",
         {{"eventId", player().bonusCollection.eventId}, {"subaction", subaction}});
}

void AnalyticsManager::logPiggyBankEvent(PiggyBankAnalyticsEvents kind) {
    send("Piggy Bank Event", {{"name", kind}});
}

// Each step goes both to Statistics2_AppsFlyer and to the ordinary statistics, with the step in
// the event name for the first and as a parameter for the second.
void AnalyticsManager::logInterstitialVideo(RewardedVideoAction action) {
    switch (action) {
    case RewardedVideoAction::Start:
        Statistics2_AppsFlyer::logDirectEvent("Interstitial Start");
        send("Interstitial Video", {{"action", "start"}});
        break;
    case RewardedVideoAction::Click:
        Statistics2_AppsFlyer::logDirectEvent("Interstitial Click");
        send("Interstitial Video", {{"action", "click"}});
        break;
    case RewardedVideoAction::Finish:
        Statistics2_AppsFlyer::logDirectEvent("Interstitial Finish");
        send("Interstitial Video", {{"action", "finish"}});
        break;
    // Cancelling sends nothing, unlike for rewarded videos.
    case RewardedVideoAction::Cancel:
        break;
    }
}

void AnalyticsManager::logRewardedVideo(RewardedVideoReferrer referrer,
                                        RewardedVideoAction action) {
    // The action's value is the index, so the names must stay in the order of the
    // RewardedVideoAction enumerators, and a new enumerator needs a name at its position.
    constexpr const char* names[] = {"Rewarded Video Start", "Rewarded Video Click",
                                     "Rewarded Video Finish", "Rewarded Video Cancel"};
    send(names[static_cast<std::size_t>(action)], {{"referrer", referrer}});
}

void AnalyticsManager::logAppLogin() {
    std::int64_t now = TimeUtilsMS::Now();
    // dayId is the current time in rounded days, so it changes in the middle of a day and needn't
    // change together with the date string.
    send("Activity Date", {{"dayId", roundedDays(now)},
                           {"date", TimeUtilsMS::getDateString(now)},
                           {"analyticsVersion", ANALYTICS_VERSION}});
}

// Money.

void AnalyticsManager::logCoinsPurchaseSuccess(const std::string& purchaseId,
                                               std::string_view popUpVariant) {
    send("Coins Purchase PopUp",
         {{"purchaseId", purchaseId}, {"popupVariant", std::string(popUpVariant)}});
}

void AnalyticsManager::logSalePurchase(const std::string& saleId, const std::string& purchaseId) {
    send("SalePurchase", {{"saleId", saleId}, {"purchaseId", purchaseId}});
}

void AnalyticsManager::logInnerMoneyPayment(const std::string& productId, int quantity, int amount,
                                            PaymentCurrency currency,
                                            const PurchaseReferer& referer) {
    // Built before the amount is counted below, so the parameters describe the state before this
    // purchase.
    StatisticsParameters parameters = transactionParameters(referer);
    Statistics2::logInnerMoneyPayment({productId, quantity, amount, std::string(enumName(currency)),
                                       std::string(enumName(referer.referer))},
                                      &parameters);
    // Money spent on additional moves also counts as effort on the next level. The current effort
    // and the last levels are separate records, and each has to be saved after its change.
    if (isMovesReferer(referer.referer) && isInited()) {
        int level = playerNextLevel();
        effort().current.logCoinsUsage(level, amount);
        effort().saveCurrent();
        effort().lastLevels.logCoinsUsage(level);
        effort().saveLastLevels();
        LevelAnalyticsManager::Instance().logAdditionalMoves();
    }
}

void AnalyticsManager::logInnerCurrencyUsage(int amount, PaymentCurrency currency,
                                             const PurchaseReferer& referer) {
    StatisticsParameters parameters = transactionParameters(referer);
    std::string place(enumName(referer.referer));
    // The colon belongs to the id, so a use without one gets no trailing colon: "usage:Place" or
    // "usage:Place:7".
    std::string id = referer.refererId.empty() ? "" : ":" + referer.refererId;
    Statistics2::logInnerMoneyPayment(
        {"usage:" + place + id, 1, amount, std::string(enumName(currency)), place}, &parameters);
}

namespace {

// The transaction id stays empty for payments that were only initiated or cancelled, as their
// callers don't pass one.
RealMoneyPayment paymentFor(const InAppProduct& product, const OptionalText& transactionId = {}) {
    return {product.id, product.price(), std::string(enumName(product.category)), transactionId};
}

} // namespace

void AnalyticsManager::logRealMoneyPaymentInitiated(const InAppProduct& product,
                                                    const PurchaseReferer& referer) {
    StatisticsParameters parameters = paymentParameters(referer);
    Statistics2::logRealMoneyPaymentInitiated(paymentFor(product), &parameters);
}

void AnalyticsManager::logRealMoneyPaymentCancel(const InAppProduct& product,
                                                 const PurchaseReferer& referer) {
    StatisticsParameters parameters = paymentParameters(referer);
    Statistics2::logRealMoneyPaymentCancel(paymentFor(product), &parameters);
}

void AnalyticsManager::logRealMoneyPayment(const InAppProduct& product,
                                           const PurchaseReferer& referer,
                                           const OptionalText& transactionId) {
    // The parameters come first, so the number of losses is read before the transaction is added
    // to the effort.
    StatisticsParameters parameters = paymentParameters(referer);
    Statistics2::logRealMoneyPayment(paymentFor(product, transactionId), &parameters);
    if (isInited()) {
        effort().current.logMoneyTransaction(playerNextLevel());
        effort().saveCurrent();
    }
    // Set even before init, like the purchase events and the report to LevelAnalyticsManager; only
    // the effort needs init.
    madePurchaseDuringSession = true;
    countPurchase(product);
    LevelAnalyticsManager::Instance().logRealMoneyPayment(product.price());
}

// The payment itself isn't in the history yet.
void AnalyticsManager::countPurchase(const InAppProduct& product) {
    const std::vector<int>& history = player().paymentHistory;
    int price =
        PricelistManager::Instance().getPriceById(product.id, PricelistManager::Type::Payments);
    // max_element returns the end iterator for an empty history, which must not be dereferenced,
    // hence the 0.
    int highest = history.empty() ? 0 : *std::max_element(history.begin(), history.end());
    int total = PaymentsManager::Instance().getTotalCheck();
    if (history.empty()) {
        madeFirstPurchaseDuringSession = true;
        send("First Purchase", {{"purchaseId", product.id}});
    }
    // With a history of 5 and 3, a price of 20 sends this. Once the 20 is in the history, the
    // highest is no longer below 10 and the event isn't repeated.
    if (highest < ANALYTICS_BIG_PURCHASE && price >= ANALYTICS_BIG_PURCHASE) {
        send("First Big Purchase", {{"purchaseId", product.id}});
    }
    // Needs the total without this payment: 95 before and a price of 10 cross the limit, while a
    // total already at 100 sends nothing.
    if (total < ANALYTICS_TOTAL_BIG_PURCHASE && total + price >= ANALYTICS_TOTAL_BIG_PURCHASE) {
        send("Total Big Purchase", {{"purchaseId", product.id}});
    }
}

} // namespace game
