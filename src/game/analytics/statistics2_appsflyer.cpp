/*
 * Passes payments, level ups, tutorial steps and chosen events to AppsFlyer through its native
 * plug-in, and asks it for invite links and cross promotion. The constructor builds
 * supportedEvents_, by which logEvent filters and renames, then sends Init and becomes the
 * provider that the static methods use. Other messages go through send, which logs them if isDebug
 * is set; Init doesn't, which keeps its token out of that log. disableNonVitalEvents holds back
 * level ups, inner purchases and tutorial reports, but neither real payments nor supported events.
 */
#include "game/analytics/statistics2_appsflyer.h"

#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "framework/native/sdk_callbacks.h"
#include "game/analytics/named_events.h"
#include "game/player/shortened.h"

#include <fmt/format.h>

#include <utility>

namespace game {

namespace {

ProcessValue<Statistics2_AppsFlyer*> lastAppsFlyer;

} // namespace

Statistics2_AppsFlyer::Statistics2_AppsFlyer(Config config) : config_(std::move(config)) {
    for (const std::string& event : config_.events) {
        supportedEvents_.set(event, event);
    }
    // Set after the plain names, so that an event in both lists goes out under its new name. A
    // rename alone is enough too: {"win", "level_win"} makes logEvent accept "win" and send
    // "level_win".
    for (const auto& [event, name] : config_.renameEvents) {
        supportedEvents_.set(event, name);
    }
    JSONObject keys;
    keys.set("appToken", config_.appToken);
    keys.set("isDebug", config_.isDebug ? 1 : 0);
    keys.set("appId", config_.appId);
    if (!config_.inviteTemplate.empty()) {
        keys.set("inviteTemplate", config_.inviteTemplate);
    }
    SdkParcel::forAnalytics("Init", keys, nullptr)
        .send("com/quenlo/analytics/appsflyer/UAppsFlyer");
    *lastAppsFlyer = this;
}

Statistics2_AppsFlyer::~Statistics2_AppsFlyer() {
    // Leaves the pointer alone when a provider made later has taken it over.
    if (lastAppsFlyer.exists() && *lastAppsFlyer == this) {
        *lastAppsFlyer = nullptr;
    }
}

void Statistics2_AppsFlyer::send(const char* message, const JSONObject& arguments,
                                 const StatisticsParameters* parameters) const {
    SdkParcel::forAnalytics(message, arguments, parameters)
        .send("com/quenlo/analytics/appsflyer/UAppsFlyer");
    if (config_.isDebug) {
        logInfo(fmt::format("AppsFlyer: {} {}/{}", message, arguments.ToString(),
                            StatisticsParameters::convertToString(parameters)));
    }
}

void Statistics2_AppsFlyer::logLevelUp(int newLevel) {
    if (!config_.disableNonVitalEvents) {
        JSONObject arguments;
        arguments.set("level", newLevel);
        send("LevelUp", arguments);
    }
}

void Statistics2_AppsFlyer::logRealMoneyPayment(const RealMoneyPayment& payment,
                                                StatisticsParameters*) {
    if (payment.price && payment.transactionId) {
        send("RealPayment", purchaseArguments(payment));
    }
}

void Statistics2_AppsFlyer::logInnerMoneyPayment(const InnerMoneyPayment& payment,
                                                 StatisticsParameters*) {
    if (!config_.disableNonVitalEvents) {
        JSONObject arguments;
        arguments.set("productId", payment.productId);
        arguments.set("category", payment.category);
        // A payment of quantity 3 and amount 50 in "gems" gives price 50, quantity 3 and type
        // "gems".
        arguments.set("price", payment.amount);
        arguments.set("quantity", payment.quantity);
        arguments.set("type", payment.currency);
        send("InAppPurchase", arguments);
    }
}

void Statistics2_AppsFlyer::logFirstSessionStep(int id, const std::string& name, std::int64_t) {
    if (!config_.disableNonVitalEvents) {
        StatisticsParameters step{{"Step", id}, {"Status", "finish"}, {"Name", name}};
        // logDirectEvent doesn't ask supportedEvents_, so "Tutorial" needs no entry in the
        // configuration.
        logDirectEvent("Tutorial", &step);
    }
}

void Statistics2_AppsFlyer::logEvent(const std::string& name, StatisticsParameters* parameters) {
    // Only the name is translated; the parameters go along as they are. An event that isn't listed
    // is dropped.
    if (auto known = supportedEvents_.find(name); known != supportedEvents_.end()) {
        JSONObject arguments;
        arguments.set("event", known->second);
        send("Event", arguments, parameters);
    }
}

void Statistics2_AppsFlyer::logAhaMoment() {
    if (!config_.disableNonVitalEvents) {
        send("TutorialCompleted", {});
    }
}

void Statistics2_AppsFlyer::logDirectEvent(const std::string& name,
                                           const StatisticsParameters* parameters) {
    if (const Statistics2_AppsFlyer* provider = *lastAppsFlyer) {
        JSONObject arguments;
        arguments.set("event", name);
        provider->send("Event", arguments, parameters);
    }
}

void Statistics2_AppsFlyer::getInviteLink(const std::string& channel, const std::string& campaign,
                                          UrlCallback callback) {
    const Statistics2_AppsFlyer* provider = *lastAppsFlyer;
    if (!provider || provider->config_.inviteTemplate.empty()) {
        // The refusal comes at once, before this method returns, while a link comes whenever the
        // plug-in answers.
        callback(false, std::nullopt);
        return;
    }
    JSONObject arguments;
    // The lambda holds its own copy of `callback` and nothing of the provider, so it doesn't
    // matter if the provider is gone when the answer comes.
    arguments.set("callback", SdkCallbacks::registerCallback([callback](const SdkParcel& reply) {
                      OptionalText url =
                          reply.arguments ? reply.arguments->getString("url") : std::nullopt;
                      logInfo("Receive AppsFlyer url: " + url.value_or(""));
                      // An empty url is passed on together with false, so receivers must go by the
                      // flag and not by whether there is a text.
                      callback(url && !url->empty(), url);
                  }));
    arguments.set("channel", channel);
    arguments.set("campaign", campaign);
    provider->send("CreateInviteLink", arguments);
}

bool Statistics2_AppsFlyer::isCrossPromoSupported() { return *lastAppsFlyer != nullptr; }

bool Statistics2_AppsFlyer::openCrossPromoPackage(const std::string& campaign,
                                                  const ApplicationPackage& package) {
    const Statistics2_AppsFlyer* provider = *lastAppsFlyer;
    if (provider) {
        JSONObject arguments;
        arguments.set("iosPackage", package.iosAppStoreId);
        arguments.set("androidPackage", package.androidPackage);
        arguments.set("campaign", campaign);
        provider->send("OpenCrossPromo", arguments);
    }
    // True tells that the request was handed over, not that a page was opened.
    return provider != nullptr;
}

} // namespace game
