/*
 * Runs one offer of more moves as a coroutine: it settles the price and the extras, opens the
 * pop-up, has the choice paid and adds the moves to the game. offer goes round between the pop-up
 * and pay until a payment succeeds, the player gives up or the level is no longer worth winning.
 * offers_ and isVideoWatched_ outlast a single call and decide the next price, discount and video,
 * so one route object has to serve the whole level.
 */
#include "game/level/more_moves_route.h"

#include "framework/signals/awaitable_callback.h"
#include "game/ads/rewarded_video_viewer.h"
#include "game/analytics/analytics_manager.h"
#include "game/analytics/statistics2.h"
#include "game/level/level_descriptor.h"
#include "game/sales/discount_manager.h"
#include "game/shops/buy_inner_product_route.h"
#include "game/shops/payments_manager.h"
#include "game/shops/product_id_inner.h"
#include "game/videos/rewarded_video_manager.h"
#include "match3/board/core/shuffle_match3_core.h"

#include <optional>
#include <utility>

namespace game {

namespace {

constexpr int movesForCoins = 5;
constexpr int movesForVideo = 3;
constexpr const char* giftFlow = "LoseLevelPopUp-Tutorial";

} // namespace

void MoreMovesRoute::startMoreMovesRoute(std::shared_ptr<const LevelDescriptor> level,
                                         std::shared_ptr<ShuffleMatch3Core> game, bool isBoardDead,
                                         CallbackSuccess callback) {
    // The lambda refers to this call's own arguments, so start has to run it before returning.
    // offer then keeps them by value while it waits.
    start([&] { return offer(std::move(level), std::move(game), isBoardDead); },
          std::move(callback));
}

Task<bool> MoreMovesRoute::offer(std::shared_ptr<const LevelDescriptor> level,
                                 std::shared_ptr<ShuffleMatch3Core> game, bool isBoardDead) {
    using Choice = LoseLevelPopUp::Choice;
    // Read before offers_ is raised: a video or a discount needs a count of 0. After a watched
    // video the count is back at 0, so a discount can come again, while isVideoWatched_ rules out
    // a second video.
    bool hasVideo = offers_ == 0 && !isVideoWatched_ &&
                    RewardedVideoManager::Instance().isRewardedVideoAvailableForPlayerToGetSteps();
    std::optional<Discount> discount =
        offers_ == 0 ? DiscountManager::Instance().getAdditionalMovesDiscountForLevel()
                     : std::nullopt;
    // Raised before movesProduct and getFruitsOffer, which get 1 for the first offer.
    ++offers_;
    InnerProduct product = discount ? discount->product : movesProduct();
    std::optional<FruitsOffer> pieces = DiscountManager::Instance().getFruitsOffer(offers_);
    AnalyticsManager::Instance().logNoMoreMoves(*level, offers_);
    PaymentsManager& payments = PaymentsManager::Instance();
    bool isGift = !isBoardDead && level->isMainLevel() && payments.canShowPlus5MovesTutorial();
    if (isGift) {
        // Saved before the pop-up opens, so it is recorded even if the player then gives up or
        // never sees it.
        payments.savePlayerPlus5MovesTutorial();
        Statistics2::logFlowPoint(giftFlow, "Start");
    }
    AwaitableCallback<Ref<LoseLevelPopUp>> opened;
    LoseLevelPopUp::createPopUp(scene(),
                                {.level = level,
                                 .game_status = game->game_status,
                                 .price = product.coinsPrice,
                                 .discount = discount,
                                 .fruitsOffer = pieces,
                                 .noAdditionalMoves = isBoardDead,
                                 .isGift = isGift,
                                 .watchVideo = hasVideo},
                                opened);
    // Null if the pop-up never opened; then the loop is skipped and the answer is false.
    Ref<LoseLevelPopUp> popUp = co_await opened;
    Choice choice = Choice::GiveUp;
    int moves = 0;
    // The path may be over when he has thought it over, or comes from the shop.
    while (popUp && moves == 0 && level->isWorthWinning()) {
        // A new one for each round, since ask answers once. A failed payment leaves moves at 0,
        // and the same pop-up asks again.
        AwaitableCallback<Choice> chosen;
        popUp->ask(chosen);
        choice = co_await chosen;
        if (choice == Choice::GiveUp || !level->isWorthWinning()) {
            break;
        }
        Task<bool> paying = pay(choice, product, level);
        if (co_await paying) {
            moves = choice == Choice::WatchVideo ? movesForVideo : movesForCoins;
        }
    }
    if (popUp) {
        popUp->hide();
    }
    // The number of moves tells how they were paid for, so movesForVideo and movesForCoins must
    // stay different.
    if (moves == movesForVideo) {
        AnalyticsManager::Instance().logAdditionalMovesForVideoUsage(*level);
        isVideoWatched_ = true;
        --offers_; // the next one costs no more for it
    }
    if (moves > 0) {
        game->gameRunner.addAdditionalMoves(moves);
    }
    // The pieces come with the five moves, bought or given, and not with the video's three.
    if (moves == movesForCoins && pieces) {
        game->boosters.applyFruitsOffer(*pieces);
        if (pieces->hookOnOfferUsed) {
            pieces->hookOnOfferUsed();
        }
    }
    co_return moves > 0;
}

Task<bool> MoreMovesRoute::pay(LoseLevelPopUp::Choice choice, const InnerProduct& product,
                               std::shared_ptr<const LevelDescriptor> level) {
    // All three ways to pay answer through this one callback.
    AwaitableCallback<bool> paid;
    if (choice == LoseLevelPopUp::Choice::WatchVideo) {
        RewardedVideoViewer::showVideoAndLoadNextRoute(RewardedVideoReferrer::AdditionalMoves, {},
                                                       paid);
    } else if (choice == LoseLevelPopUp::Choice::TakeGift) {
        Statistics2::logFlowPoint(giftFlow, "Use Free");
        // This answers before anybody waits, so the co_await below finds the result already there.
        paid.CallCallback(true);
    } else {
        PurchaseReferer referer{.referer = RefererCategory::AdditionalMovesPopUp,
                                .refererId = isVideoWatched_ ? "after-video" : "before-video"};
        // The check holds its own shared pointer to the level, so it can be asked for as long as
        // the purchase runs.
        scene().route<BuyInnerProductRoute>().startBuyInnerProductRoute(
            product,
            {.referer = referer,
             .immediateTransaction = true,
             .isStillNeeded = [level] { return level->isWorthWinning(); }},
            paid);
    }
    bool isPaid = co_await paid;
    // The gift is recorded like a purchase.
    if (isPaid && choice != LoseLevelPopUp::Choice::WatchVideo) {
        PaymentsManager::Instance().savePlayerBoughtPlus5Moves();
    }
    co_return isPaid;
}

// Used when there is no discount, after offers_ was raised: the first offer is case 1, and from
// the fourth on the product stays the same. After a video the count goes from 1 to 0 and up to 1
// again, so the price doesn't move.
InnerProduct MoreMovesRoute::movesProduct() const {
    switch (offers_) {
    case 0:
    case 1:
        return ProductId_Inner::AdditionalMoves();
    case 2:
        return ProductId_Inner::AdditionalMoves2();
    case 3:
        return ProductId_Inner::AdditionalMoves3();
    default:
        return ProductId_Inner::AdditionalMoves4();
    }
}

} // namespace game
