#pragma once

#include "engine/values/text.h"
#include "framework/values/singleton.h"
#include "game/ads/rewarded_video_viewer.h"
#include "game/analytics/analytics_events.h"
#include "game/shops/fwd.h"
#include "game/shops/purchase_referer.h"
#include "match3/board/host/booster.h"

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace game {

// Turns what happens in the game into events with names and parameters, and hands them to
// Statistics2. All names stand in analytics_manager.cpp, in the order of this list.
//
// Events also tell how hard the present level is for the player: see LevelEffort. Only levels of the
// main map are told of, and nothing before `init`.
class AnalyticsManager : public Singleton<AnalyticsManager> {
public:
    enum class LoseType { NoMoves, Quit };
    enum class RateType { Rate_Promt_Opened, Rate_Clicked, Native_Rate_Opened };
    enum class InviteReferrer { LivesPopup, InviteFriendsPopup, FarmFriendsPopUp };
    enum class GrowUp { StartEvent, FirstPrize, SecondPrice, FinishEvent };
    enum class RewardedVideoAction { Start, Click, Finish, Cancel };

    static void relogin();
    // After each login.
    void init();
    bool isInited() const { return isInited_; }

    static bool isMovesReferer(RefererCategory referer);
    static int timestampDiffToDays(std::int64_t milliseconds); // -1 for more than a year

    // Since this login.
    bool madePurchaseDuringSession = false;
    bool madeFirstPurchaseDuringSession = false;

    // Levels.
    void logOpenLevel(const ILevelInfoExtra& level);
    void logLevelWin(const ILevelInfoExtra& level);
    void logLevelLose(const ILevelInfoExtra& level, LoseType type);
    void logNoMoreMoves(const ILevelInfoExtra& level, int noMovesId);
    void logLevelBoosterUsage(const ILevelInfoExtra& level, Booster booster);
    void logStartingBoosterUsage(const ILevelInfoExtra& level,
                                 const std::vector<Booster>& boosters);
    void logAdditionalMovesForVideoUsage(const ILevelInfoExtra& level); // only counts

    // Pop-ups, tasks and the farm.
    void logOpenLivesPopUp();
    void logCloseLivesPopUp();
    void logOpenTaskPopUp(int tasks, int canDoTasks);
    void logCloseTaskPopUp(int tasks, int canDoTasks);
    void logStartTask(int taskId);
    void logFinishTask(int taskId);
    void logOpenCoinsPopup(const PurchaseReferer& referer);
    void logCloseCoinsPopup(const PurchaseReferer& referer);
    void logInviteFriendsAction(InviteReferrer referrer);
    void logRateGameAction(RateType type);
    // Once a minute of each kind.
    void logBuilderEvent(BuilderAnalyticsEvents kind, int count) {
        logBuilderEvent(kind, {}, count);
    }
    void logBuilderEvent(BuilderAnalyticsEvents kind, const OptionalText& additionalId, int count);
    void logSocialEvent(SocialAnalyticsEvents kind);

    // Events and videos.
    void logGrowUpEvent(GrowUp step);
    void logBonusCollectionEvent(BonusCollectionAnalyticsEvents subaction);
    void logPiggyBankEvent(PiggyBankAnalyticsEvents kind);
    void logInterstitialVideo(RewardedVideoAction action);
    void logRewardedVideo(RewardedVideoReferrer referrer, RewardedVideoAction action);

    // Money.
    void logCoinsPurchaseSuccess(const std::string& purchaseId, std::string_view popUpVariant);
    void logSalePurchase(const std::string& saleId, const std::string& purchaseId);
    void logInnerMoneyPayment(const std::string& productId, int quantity, int amount,
                              PaymentCurrency currency, const PurchaseReferer& referer);
    void logInnerCurrencyUsage(int amount, PaymentCurrency currency,
                               const PurchaseReferer& referer);
    void logRealMoneyPaymentInitiated(const InAppProduct& product, const PurchaseReferer& referer);
    void logRealMoneyPaymentCancel(const InAppProduct& product, const PurchaseReferer& referer);
    void logRealMoneyPayment(const InAppProduct& product, const PurchaseReferer& referer,
                             const OptionalText& transactionId = {});

private:
    bool isCounted(const ILevelInfoExtra& level) const;
    void logAppLogin();
    void countPurchase(const InAppProduct& product);
    StatisticsParameters livesParameters();
    StatisticsParameters transactionParameters(const PurchaseReferer& referer) const;
    StatisticsParameters paymentParameters(const PurchaseReferer& referer) const;

    bool isInited_ = false;
    std::map<BuilderAnalyticsEvents, std::int64_t> builderEventsTime_;
};

} // namespace game
