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
    return {.rewarded = units.getText("rewarded"), .interstitial = units.getText("interstitial")};
}

} // namespace

const BuildSettings& BuildSettings::get() { return *settings; }

void BuildSettings::fromJSON(const JSONObject& json) {
    apiHost = json.getText("apiHost");
    deviceIdKey = json.getText("deviceIdKey");
    pendingActionsKey = json.getText("pendingActionsKey");
    JSONObject words = json.getObject("resultSignature").value_or(JSONObject());
    resultSignature = {.prefix = words.getText("prefix"), .separator = words.getText("separator")};
    facebookAppId = json.getText("facebookAppId");
    facebookGroupId = json.getText("facebookGroupId");
    facebookWebUrl = json.getText("facebookWebUrl");
    facebookGraphUrl = json.getText("facebookGraphUrl");
    facebookRequestSalt = json.getText("facebookRequestSalt");
    privacyPolicyUrl = json.getText("privacyPolicyUrl");
    termsOfUseUrl = json.getText("termsOfUseUrl");
    appStoreId = json.getText("appStoreId");
    appLovinMaxKey = json.getText("appLovinMaxKey");
    adUnits = readUnits(json, "adUnits");
    amazonAdUnits = readUnits(json, "amazonAdUnits");
    devToDevAppId = json.getText("devToDevAppId");
    devToDevKey = json.getText("devToDevKey");
    appsFlyerKey = json.getText("appsFlyerKey");
    appsFlyerInviteTemplate = json.getText("appsFlyerInviteTemplate");
    kochavaToken = json.getText("kochavaToken");
    for (const OptionalText& event : JsonExtensions::readArrayString(json, "kochavaEvents")) {
        kochavaEvents.push_back(event.value_or(""));
    }
    appMetricaKey = json.getText("appMetricaKey");
}

} // namespace game
