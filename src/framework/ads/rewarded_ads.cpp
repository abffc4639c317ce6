/*
 * Decides whether an ad may run and carries it from request to answer, with the same functions for
 * both kinds. All calls share one State: setConfig and setProvider settle whether ads can ever
 * come, performInit starts the provider once, and only after that are ads loaded or shown. While
 * one is shown, isShowing refuses the next. The callback that clears it goes to the provider and
 * to a timeout alike, so that a silent provider doesn't block ads for good.
 */
#include "framework/ads/rewarded_ads.h"

#include "engine/frame/clock.h"
#include "engine/sound/sound_mixer.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "framework/ads/rewarded_ads_android_provider.h"
#include "framework/loading/loading_task_runner.h"
#include "framework/loading/loading_task_v2.h"
#include "framework/native/anr_check.h"
#include "framework/signals/awaitable_callback.h"
#include "framework/signals/callback_utilities.h"

#include <map>
#include <optional>
#include <string>
#include <utility>

namespace framework {

namespace {

// Asking the plug-in takes a while, and some buttons ask in every frame. So a yes is believed for
// so many seconds.
constexpr double MAX_SUCCESS_AVAILABILITY = 5;
// Longer than any ad. Game time stands still while the plug-in covers the game.
constexpr double longestAnswer = 180;

// What differs between the kinds of ad. The member pointers let load, show and isAvailable serve
// both without a case for each.
struct Kind {
    const char* shortName; // for the watchdog
    bool (IRewardedAdsProvider::*isAvailable)();
    void (IRewardedAdsProvider::*load)();
    void (IRewardedAdsProvider::*show)(CallbackSuccess, CallbackVoid);
    bool isWanted = false;
    std::optional<double> seenAvailable = {}; // by game time
};

// The account is kept because a provider set later has to be asked about it again. isInitMade
// means that the start was requested, networkInitMade that the provider has reported back.
struct State {
    std::shared_ptr<IRewardedAdsProvider> provider = std::make_shared<RewardedAdsAndroidProvider>();
    JSONObject networkId;
    bool canEverShow = false;
    bool isInitMade = false;
    bool networkInitMade = false;
    bool isShowing = false;
    Task<> patience; // with the ad that is shown
    std::map<AdType, Kind> kinds{
        {AdType::RewardedVideo,
         {"RewVid", &IRewardedAdsProvider::isVideoAvailable, &IRewardedAdsProvider::loadRewarded,
          &IRewardedAdsProvider::showVideo}},
        {AdType::Interstitial,
         {"Inters", &IRewardedAdsProvider::isInterstitialAvailable,
          &IRewardedAdsProvider::loadInterstitial, &IRewardedAdsProvider::showInterstitial}}};
};
ProcessValue<State> state;

bool isEnabled(AdType type) { return state->canEverShow && state->kinds.at(type).isWanted; }

// Only a yes is remembered. Seen at second 10, it holds up to and including second 15; a no is
// asked again on each call, so a fresh ad is noticed at once.
bool isAvailable(AdType type) {
    Kind& kind = state->kinds.at(type);
    double now = gameClock().gameTime();
    if (kind.seenAvailable && now - *kind.seenAvailable <= MAX_SUCCESS_AVAILABILITY) {
        return true;
    }
    if (!state->isInitMade || !((*state->provider).*kind.isAvailable)()) {
        return false;
    }
    kind.seenAvailable = now;
    return true;
}

bool canShow(AdType type) {
    // The plain flags come first, since isAvailable may have to ask the plug-in.
    return state->isInitMade && isEnabled(type) && !state->isShowing && isAvailable(type);
}

void load(AdType type) {
    if (state->isInitMade && isEnabled(type) && !isAvailable(type)) {
        ((*state->provider).*state->kinds.at(type).load)();
    }
}

// Stands in for an answer that never comes. show() starts it with each ad, and the answer ends it.
Task<> endUnanswered(CallbackSuccess finished) {
    co_await seconds(longestAnswer);
    logWarning("An ad has never ended");
    finished(false);
}

// A refusal answers false before this returns, so callers must be ready for their callback to run
// inside the call.
void show(AdType type, CallbackSuccess callback, CallbackVoid onClick) {
    if (!canShow(type)) {
        if (callback) {
            callback(false);
        }
        return;
    }
    Kind& kind = state->kinds.at(type);
    // This ad is being used up, so the remembered yes no longer holds for the next.
    kind.seenAvailable.reset();
    state->isShowing = true;
    // The answer below undoes this under the same condition; the two must stay in step, or the
    // sound stays paused.
    if (callback) {
        soundMixer().pauseAll(true);
        AnrCheck::setMessage(std::string(kind.shortName) + ".st");
    }
    // Wrapped once and then shared by provider and timeout, so that both reach the same guard. The
    // name is copied into it for the watchdog's message at the end.
    CallbackSuccess finished = CallbackUtilities::protectCallback<bool>(
        [callback, name = std::string(kind.shortName)](bool success) {
            state->patience.end();
            state->isShowing = false; // before the call, which may start the next one
            if (callback) {
                soundMixer().pauseAll(false);
                AnrCheck::setMessage(name + ".fn");
                callback(success);
            }
        });
    CallbackVoid clicked = [onClick]() mutable {
        // The exchange empties onClick, so only the first click is passed on, and a missing
        // callback is skipped.
        if (CallbackVoid first = std::exchange(onClick, {})) {
            first();
        }
    };
    // Before the provider is called, because it may answer during the call, as when the plug-in
    // can't be reached. Started afterwards, the timeout would run for an ad that is already over.
    state->patience = endUnanswered(finished);
    ((*state->provider).*kind.show)(finished, clicked);
}

// Takes its arguments by value, as they must outlive the caller during the wait.
Task<> callWhenFilled(AdType type, double maxWaitTime, CallbackVoid callback) {
    Task<> filling = RewardedAds::waitUntilFillRateAsync(type, maxWaitTime);
    co_await filling;
    callback();
}

} // namespace

void RewardedAds::setProvider(std::shared_ptr<IRewardedAdsProvider> provider) {
    state->provider = std::move(provider);
    // The answer depends on provider and account, so it is asked for again when either changes.
    state->canEverShow = state->provider->canEverShow(state->networkId);
}

bool RewardedAds::isRewardedVideoEnabled() { return isEnabled(AdType::RewardedVideo); }
void RewardedAds::setIsRewardedVideoEnabled(bool isEnabled) {
    state->kinds.at(AdType::RewardedVideo).isWanted = isEnabled;
}
bool RewardedAds::isInterstitialEnabled() { return isEnabled(AdType::Interstitial); }
void RewardedAds::setIsInterstitialEnabled(bool isEnabled) {
    state->kinds.at(AdType::Interstitial).isWanted = isEnabled;
}

void RewardedAds::setConfig(JSONObject networkId) {
    state->networkId = std::move(networkId);
    state->canEverShow = state->provider->canEverShow(state->networkId);
    performInit();
}

void RewardedAds::performInit() {
    // Returns without a mark while no kind is enabled, so a later call can still start the
    // network. Enabled includes canEverShow, which is false until a provider has agreed to the
    // account.
    if (state->isInitMade || (!isRewardedVideoEnabled() && !isInterstitialEnabled())) {
        return;
    }
    state->isInitMade = true;
    state->provider->init(state->networkId, [] { state->networkInitMade = true; });
}

Task<> RewardedAds::initAndWait() {
    performInit();
    // If performInit started nothing, isInitMade is false and the wait ends at once. Otherwise it
    // lasts until the provider reports, without a limit of its own.
    while (state->isInitMade && !state->networkInitMade) {
        co_await nextFrame();
    }
}

bool RewardedAds::canShowRewarded() { return canShow(AdType::RewardedVideo); }
bool RewardedAds::canShowInterstitial() { return canShow(AdType::Interstitial); }

void RewardedAds::showVideo(CallbackSuccess callback, CallbackVoid onVideoClick) {
    show(AdType::RewardedVideo, std::move(callback), std::move(onVideoClick));
}

void RewardedAds::showInterstitial(CallbackSuccess callback, CallbackVoid onVideoClick) {
    show(AdType::Interstitial, std::move(callback), std::move(onVideoClick));
}

// Counts as a call with a callback, so the game is silenced here too.
Task<bool> RewardedAds::showInterstitialAsync(CallbackVoid onVideoClick) {
    AwaitableCallback<bool> shown;
    showInterstitial(shown, std::move(onVideoClick));
    return shown.Wait();
}

void RewardedAds::loadRewarded() { load(AdType::RewardedVideo); }
void RewardedAds::loadInterstitial() { load(AdType::Interstitial); }

Task<> RewardedAds::waitUntilFillRateAsync(AdType type, double maxWaitTime) {
    load(type);
    double start = gameClock().gameTime();
    // Looks once a second, so it can overrun: a limit of 2.5 seconds ends after about 3. It also
    // stops when the kind is switched off meanwhile.
    while (isEnabled(type) && !isAvailable(type) && gameClock().gameTime() - start < maxWaitTime) {
        co_await seconds(1);
    }
}

void RewardedAds::waitUntilFillRate(AdType type, double maxWaitTime, CallbackVoid callback) {
    callWhenFilled(type, maxWaitTime, std::move(callback));
}

LoadingTaskPtr RewardedAds::getInitLoadingTask() {
    // The step is done when performInit returns; it doesn't wait for the network as initAndWait
    // does.
    return LoadingTaskSimple::createSync(performInit);
}
LoadingTaskPtr RewardedAds::getRewardedLoadingTask() {
    return LoadingTaskSimple::createSync(loadRewarded);
}
LoadingTaskPtr RewardedAds::getInterstitialLoadingTask() {
    return LoadingTaskSimple::createSync(loadInterstitial);
}

LoadingTaskV2Ptr RewardedAds::getInitLoadingTaskV2() {
    // The older step under a name, so both forms do the same work.
    return LoadingTasksExtensions::toV2(getInitLoadingTask(), "RewardedAds.performInit");
}
LoadingTaskV2Ptr RewardedAds::getRewardedLoadingTaskV2() {
    return LoadingTasksExtensions::toV2(getRewardedLoadingTask(), "RewardedAds.loadRewarded");
}
LoadingTaskV2Ptr RewardedAds::getInterstitialLoadingTaskV2() {
    return LoadingTasksExtensions::toV2(getInterstitialLoadingTask(),
                                        "RewardedAds.loadInterstitial");
}

void RewardedAds::enableDebug() { state->provider->enableDebug(); }

} // namespace framework
