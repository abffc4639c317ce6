#include "game/level/more_moves_route.h"

#include "framework/core/awaitable_callback.h"
#include "game/economy/buy_inner_product_route.h"
#include "game/economy/payments_manager.h"
#include "game/economy/product_id_inner.h"
#include "game/events/rewarded_video_manager.h"
#include "game/level/lose_level_pop_up.h"
#include "game/online/analytics_manager.h"
#include "game/online/rewarded_video_viewer.h"
#include "match3/board/core/shuffle_match3_core.h"

#include <utility>

namespace game {

namespace {

constexpr int movesForCoins = 5;
constexpr int movesForVideo = 3;

} // namespace

void MoreMovesRoute::startMoreMovesRoute(std::shared_ptr<const ILevelInfoExtra> level,
                                         std::shared_ptr<ShuffleMatch3Core> game, bool isBoardDead,
                                         CallbackSuccess callback) {
    start([&] { return offer(std::move(level), std::move(game), isBoardDead); },
          std::move(callback));
}

Task<bool> MoreMovesRoute::offer(std::shared_ptr<const ILevelInfoExtra> level,
                                 std::shared_ptr<ShuffleMatch3Core> game, bool isBoardDead) {
    using Choice = LoseLevelPopUp::Choice;
    bool hasVideo = offers_ == 0 && !isVideoWatched_ &&
                    RewardedVideoManager::Instance().isRewardedVideoAvailableForPlayerToGetSteps();
    ++offers_;
    AnalyticsManager::Instance().logNoMoreMoves(*level, offers_);
    AwaitableCallback<Ref<LoseLevelPopUp>> opened;
    LoseLevelPopUp::createPopUp(scene(),
                                {.game_status = game->game_status,
                                 .price = movesProduct().coinsPrice,
                                 .noAdditionalMoves = isBoardDead,
                                 .watchVideo = hasVideo},
                                opened);
    Task<Ref<LoseLevelPopUp>> opening = opened.Wait();
    Ref<LoseLevelPopUp> popUp = co_await opening;
    Choice choice = Choice::GiveUp;
    int moves = 0;
    while (popUp && moves == 0) {
        AwaitableCallback<Choice> chosen;
        popUp->ask(chosen);
        Task<Choice> choosing = chosen.Wait();
        choice = co_await choosing;
        if (choice == Choice::GiveUp) {
            break;
        }
        Task<bool> paying = choice == Choice::PlayOn ? buyMoves() : watchVideo();
        if (co_await paying) {
            moves = choice == Choice::PlayOn ? movesForCoins : movesForVideo;
        }
    }
    if (popUp) {
        popUp->hide();
    }
    if (choice == Choice::WatchVideo) {
        AnalyticsManager::Instance().logAdditionalMovesForVideoUsage(*level);
        isVideoWatched_ = true;
        --offers_; // the next one costs no more for it
    }
    if (moves > 0) {
        game->gameRunner.addAdditionalMoves(moves);
    }
    co_return moves > 0;
}

Task<bool> MoreMovesRoute::buyMoves() {
    PurchaseReferer referer{.referer = RefererCategory::AdditionalMovesPopUp,
                            .refererId = isVideoWatched_ ? "after-video" : "before-video"};
    AwaitableCallback<bool> bought;
    scene().route<BuyInnerProductRoute>().startBuyInnerProductRoute(movesProduct(), {referer, true},
                                                                    bought);
    Task<bool> buying = bought.Wait();
    bool isBought = co_await buying;
    if (isBought) {
        PaymentsManager::Instance().savePlayerBoughtPlus5Moves();
    }
    co_return isBought;
}

Task<bool> MoreMovesRoute::watchVideo() {
    AwaitableCallback<bool> watched;
    RewardedVideoViewer::showVideoAndLoadNextRoute(RewardedVideoReferrer::AdditionalMoves, watched);
    Task<bool> watching = watched.Wait();
    co_return co_await watching;
}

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
