/*
 * Passes the calls for ads on to the Java plug-in. Commands travel as parcels with a method name
 * and JSON arguments, while questions are direct calls that return a bool. The outcome of a shown
 * ad comes back through callbacks registered under numbers, which are sent along with the request.
 */
#include "framework/ads/rewarded_ads_android_provider.h"

#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/values/log.h"
#include "framework/native/java_method.h"
#include "framework/native/sdk_callbacks.h"
#include "framework/native/sdk_parcel.h"

#include <optional>
#include <utility>

namespace framework {

namespace {

// Tells whether the parcel could be sent, not whether the command succeeded. Only show() looks at
// it.
bool sendParcel(const std::string& method, std::optional<JSONObject> arguments = {}) {
    SdkParcel parcel;
    parcel.methodName = method;
    parcel.arguments = std::move(arguments);
    return parcel.send(RewardedAdsAndroidProvider::JAVA_CLASS_NAME,
                       RewardedAdsAndroidProvider::JAVA_METHOD_NAME);
}

// A failing call is logged and reads as "no ad", so that a question asked in the middle of a frame
// doesn't throw into the game.
bool ask(const char* method) {
    try {
        return JavaMethod::get(RewardedAdsAndroidProvider::JAVA_CLASS_NAME, method,
                               JavaMethod::Type::Bool)
            .callBool();
    } catch (...) {
        logFailure(std::current_exception());
        return false;
    }
}

} // namespace

bool RewardedAdsAndroidProvider::canEverShow(const JSONObject& networkId) {
    // Needs both an account and the plug-in's class in this build. Otherwise RewardedAds treats
    // both kinds as disabled.
    return !networkId.getText("id").empty() && platform().java->hasClass(JAVA_CLASS_NAME);
}

void RewardedAdsAndroidProvider::init(const JSONObject& networkId, CallbackVoid done) {
    sendParcel("init", networkId);
    done(); // the plug-in doesn't answer
}

bool RewardedAdsAndroidProvider::isVideoAvailable() { return ask("isVideoAvailable"); }
bool RewardedAdsAndroidProvider::isInterstitialAvailable() {
    return ask("isInterstitialAvailable");
}
void RewardedAdsAndroidProvider::loadRewarded() { sendParcel("loadRewarded"); }
void RewardedAdsAndroidProvider::loadInterstitial() { sendParcel("loadInterstitial"); }
void RewardedAdsAndroidProvider::enableDebug() { sendParcel("enableDebug"); }

void RewardedAdsAndroidProvider::showVideo(CallbackSuccess finished, CallbackVoid clicked) {
    show("showVideo", finished, clicked);
}
void RewardedAdsAndroidProvider::showInterstitial(CallbackSuccess finished, CallbackVoid clicked) {
    show("showInterstitial", finished, clicked);
}

void RewardedAdsAndroidProvider::show(const std::string& method, const CallbackSuccess& finished,
                                      const CallbackVoid& clicked) {
    // The numbers of the last ad are released only when the next is shown, so a click reported
    // after the end still finds its callback.
    for (int id : pendingCallbacks_) {
        SdkCallbacks::unregisterCallback(id);
    }
    // Captures a copy, as the reference may be gone when the reply comes. A reply without
    // arguments counts as not watched.
    int whenFinished = SdkCallbacks::registerCallback([finished](const SdkParcel& reply) {
        finished(reply.arguments && reply.arguments->getBool("success"));
    });
    int whenClicked =
        SdkCallbacks::registerCallback([clicked](const SdkParcel& /*reply*/) { clicked(); });
    pendingCallbacks_ = {whenFinished, whenClicked};
    JSONObject call;
    call.set("callback", whenFinished);
    call.set("videoClick", whenClicked);
    // An unsent request gets no reply, so the caller is told here.
    if (!sendParcel(method, call)) {
        finished(false);
    }
}

// Builds the account for RewardedAds::setConfig. The key is stored as "id", which canEverShow
// looks at: with an empty key no ads ever come.
JSONObject AdsAppLovin::create(const std::string& sdkKey, const std::string& rewardedUnit,
                               const std::string& interstitialUnit,
                               const std::string& privacyPolicyUrl,
                               const OptionalText& termsOfServiceUrl) {
    JSONObject json;
    json.set("id", sdkKey);
    // A kind without a unit is left out altogether instead of being sent as an empty text.
    if (!rewardedUnit.empty()) {
        json.set("rewardedUnit", rewardedUnit);
    }
    if (!interstitialUnit.empty()) {
        json.set("interstitialUnit", interstitialUnit);
    }
    json.set("provider", "applovin");
    json.set("privacyPolicy", privacyPolicyUrl);
    json.set("termsOfService", termsOfServiceUrl);
    return json;
}

} // namespace framework
