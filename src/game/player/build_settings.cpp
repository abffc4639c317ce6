#include "game/player/build_settings.h"

#include "engine/values/process_value.h"
#include "framework/json/json_extensions.h"
#include "framework/json/json_resource.h"

namespace game {

namespace {

ProcessValue<BuildSettings> settings{
    [] { return JsonResource::readResourceFromFile<BuildSettings>("settings"); }};

BuildSettings::AdUnits readUnits(const JSONObject& json, std::string_view key) {
    JSONObject units = json.getObject(key).value_or(JSONObject());
    return {.rewarded = units.getString("rewarded").value_or(""),
            .interstitial = units.getString("interstitial").value_or("")};
}

} // namespace

const BuildSettings& BuildSettings::get() { return *settings; }

void BuildSettings::fromJSON(const JSONObject& json) {
    auto text = [&](std::string_view key) { return json.getString(key).value_or(""); };
    apiHost = text("apiHost");
    deviceIdKey = text("deviceIdKey");
    pendingActionsKey = text("pendingActionsKey");
    JSONObject words = json.getObject("resultSignature").value_or(JSONObject());
    resultSignature = {.prefix = words.getString("prefix").value_or(""),
                       .separator = words.getString("separator").value_or("")};
    facebookAppId = text("facebookAppId");
    facebookGroupId = text("facebookGroupId");
    facebookWebUrl = text("facebookWebUrl");
    facebookGraphUrl = text("facebookGraphUrl");
    facebookRequestSalt = text("facebookRequestSalt");
    privacyPolicyUrl = text("privacyPolicyUrl");
    termsOfUseUrl = text("termsOfUseUrl");
    appStoreId = text("appStoreId");
    appLovinMaxKey = text("appLovinMaxKey");
    adUnits = readUnits(json, "adUnits");
    amazonAdUnits = readUnits(json, "amazonAdUnits");
    devToDevAppId = text("devToDevAppId");
    devToDevKey = text("devToDevKey");
    appsFlyerKey = text("appsFlyerKey");
    appsFlyerInviteTemplate = text("appsFlyerInviteTemplate");
    kochavaToken = text("kochavaToken");
    for (const OptionalText& event : JsonExtensions::readArrayString(json, "kochavaEvents")) {
        kochavaEvents.push_back(event.value_or(""));
    }
    appMetricaKey = text("appMetricaKey");
}

} // namespace game
