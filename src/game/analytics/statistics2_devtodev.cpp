/*
 * Reports players, payments, tutorial steps and custom events to DevToDev through its native
 * plug-in, for a sampled share of devices. isSampled is asked once, at construction; if it says
 * no, sendMessage drops what it gets. Otherwise sendMessage joins the caller's parameters to the
 * report's own and passes them to sendParcel. Initialize goes out only from setUserData, right
 * after the first player data. The last player id is kept in the preferences, so that a change of
 * player can be told with the old id.
 */
#include "game/analytics/statistics2_devtodev.h"

#include "engine/services/platform.h"
#include "engine/services/preferences.h"
#include "engine/values/log.h"
#include "engine/values/random.h"
#include "framework/native/sdk_callbacks.h"
#include "framework/storage/key_value.h"
#include "game/player/shortened.h"

#include <fmt/format.h>

#include <utility>

namespace game {

namespace {

constexpr const char* KEY_LAST_ID = "devtodevId";
constexpr const char* KEY_SEGMENT = "Statistics2.DevToDev.segment";
constexpr std::size_t longestTransaction = 60;

// These go out in the same "step" field as the ids of real steps, so a real step must not have -1,
// -2 or 0 as its id.
enum TutorialState { Start = -1, Finish = -2, Skipped = 0 };

void sendParcel(const char* message, const JSONObject& arguments,
                const StatisticsParameters* parameters) {
    SdkParcel::forAnalytics(message, arguments, parameters)
        .send("com/quenlo/analytics/devtodev/UDevToDev");
}

bool isSampled(float sampling) {
    if (sampling >= 1) {
        return true;
    }
    int segment = KeyValue::readInt(KEY_SEGMENT);
    if (segment == 0) {
        segment = globalRandom().range(0, 100);
        KeyValue::writeInt(KEY_SEGMENT, segment);
    }
    float threshold = sampling * 100;
    // With `sampling` 0.25 the threshold is 25: segment 25 is still allowed, 26 isn't. A higher
    // `sampling` never shuts out a segment that a lower one allowed.
    bool allowed = threshold >= static_cast<float>(segment);
    logInfo(fmt::format("[DevToDev] Sampling. Allowed={} Segment={} Threshold={}",
                        allowed ? "True" : "False", segment, threshold));
    return allowed;
}

template <class T> JSONObject single(const char* key, const T& value) {
    JSONObject json;
    json.set(key, value);
    return json;
}

} // namespace

// `config` is already moved from when isEnabled_ is set, so isSampled reads config_. That must be
// declared before isEnabled_, because members are initialized in the order of their declaration.
Statistics2_DevToDev::Statistics2_DevToDev(Config config)
    : config_(std::move(config)),
      lastUserId_(platform().preferences->readText(KEY_LAST_ID).value_or("")),
      isEnabled_(isSampled(config_.sampling)) {}

void Statistics2_DevToDev::sendMessage(const char* message, const JSONObject& arguments,
                                       std::optional<StatisticsParameters> own,
                                       const StatisticsParameters* callers) const {
    if (isEnabled_) {
        // The caller's parameters are added to `own`, a copy, so the caller's set doesn't change.
        // Without `own` they aren't sent at all.
        if (own && callers) {
            callers->appendTo(*own);
        }
        sendParcel(message, arguments, own ? &*own : nullptr);
    }
}

void Statistics2_DevToDev::send(const std::string& name, StatisticsParameters own,
                                StatisticsParameters* callers) {
    sendMessage("CustomEvent", single("event", name), std::move(own), callers);
}

// A player whose id changes on this device is told with both ids, once.
void Statistics2_DevToDev::setUserData(const StatisticsUserData& data) {
    // Set before the check, so that it is right also on a device that is sampled out.
    launch = data.launch;
    if (!isEnabled_) {
        return;
    }
    JSONObject user;
    // With "A" stored and "B" playing, userId is "A" and newUserId "B"; then "B" is stored, and
    // the next call for "B" sends just userId "B". An empty stored id leaves nothing to replace.
    if (lastUserId_.empty() || lastUserId_ == data.playerId) {
        user.set("userId", data.playerId);
    } else {
        user.set("userId", lastUserId_);
        user.set("newUserId", data.playerId);
        logInfo(fmt::format("[DevToDev] Replace UserID={} to {}", shortened(lastUserId_),
                            shortened(data.playerId)));
    }
    user.set("level", data.level);
    sendMessage("InitialUserData", user);
    if (lastUserId_ != data.playerId) {
        lastUserId_ = data.playerId;
        platform().preferences->writeText(KEY_LAST_ID, lastUserId_);
    }
    if (!std::exchange(isInitMade_, true)) {
        JSONObject keys;
        keys.set("appId", config_.appId);
        keys.set("appSecret", config_.appSecret);
        sendMessage("Initialize", keys);
    }
}

void Statistics2_DevToDev::logLevelUp(int newLevel) {
    sendMessage("LevelUp", single("level", newLevel));
}

void Statistics2_DevToDev::logRealMoneyPayment(const RealMoneyPayment& payment,
                                               StatisticsParameters* callers) {
    if (!payment.price || !payment.transactionId) {
        return;
    }
    JSONObject arguments;
    arguments.set("transaction", payment.transactionId->substr(0, longestTransaction));
    arguments.set("price", payment.price->amount.toFloat());
    arguments.set("productId", payment.productId);
    arguments.set("currency", payment.price->currency);
    arguments.set("event", "Purchase Finished");
    sendMessage("RealPayment", arguments, parametersOf(payment), callers);
}

void Statistics2_DevToDev::logInnerMoneyPayment(const InnerMoneyPayment& payment,
                                                StatisticsParameters* callers) {
    JSONObject arguments;
    arguments.set("id", payment.productId);
    arguments.set("type", payment.category);
    // Mind the names: a payment of quantity 3 and amount 50 goes out with amount 3 and price 50.
    arguments.set("amount", payment.quantity);
    arguments.set("price", payment.amount);
    arguments.set("currency", payment.currency);
    arguments.set("event", "Inner Purchase");
    sendMessage("InAppPurchase", arguments, parametersOf(payment), callers);
}

void Statistics2_DevToDev::logFirstSessionStep(int id, const std::string& name,
                                               std::int64_t duration) {
    // Step 1 makes two messages, first step -1 and then step 1, so that the start is told before
    // the step itself.
    if (id == 1) {
        sendMessage("Tutorial", single("step", static_cast<int>(Start)));
    }
    JSONObject arguments;
    arguments.set("event", "First Session Step");
    arguments.set("step", id);
    sendMessage("Tutorial", arguments, parametersOfStep(id, name, duration));
}

void Statistics2_DevToDev::logFirstSessionFinish(FirstSessionFinishReason reason, int,
                                                 const std::string&) {
    // Completed sends -2 and Skipped sends 0; the id and name of the last step aren't used.
    TutorialState state = reason == FirstSessionFinishReason::Completed ? Finish : Skipped;
    sendMessage("Tutorial", single("step", static_cast<int>(state)));
}

void Statistics2_DevToDev::setCustomValue(const std::string& key,
                                          const StatisticsParameters::Value& value) {
    sendMessage("SetUserData", StatisticsParameters::toJson(key, value));
}

void Statistics2_DevToDev::setPushTokenCallback(bool useNoDevToDevMode,
                                                PushTokenCallback callback) {
    JSONObject arguments;
    arguments.set("callback", SdkCallbacks::registerCallback([callback](const SdkParcel& reply) {
                      OptionalText token =
                          reply.arguments ? reply.arguments->getString("token") : std::nullopt;
                      logInfo("Receive push token: " + shortened(token.value_or("")));
                      bool isSuccess = token && !token->empty();
                      // The token is handed on only together with true; an empty one becomes
                      // nullopt, as does an answer without arguments.
                      callback(isSuccess, isSuccess ? token : std::nullopt);
                  }));
    arguments.set("forcedMode", useNoDevToDevMode ? 1 : 0);
    // Goes straight to the plug-in instead of through sendMessage, so a device that is sampled out
    // asks for its push token too.
    sendParcel("SetPushTokenCallback", arguments, nullptr);
}

} // namespace game
