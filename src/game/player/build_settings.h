#pragma once

#include "framework/json/json_object.h"
#include "game/fwd.h"
#include "match3/board/core/score_data.h"

#include <string>
#include <vector>

namespace game {

// What differs between those who build the game: addresses, and keys of outside services. It is
// read once from resources/settings.json. The file in the repository suits development; whoever
// publishes the game ships another one and keeps that to himself.
//
// A service whose key is empty is switched off.
struct BuildSettings : JSONSupport {
    static const BuildSettings& get();
    void fromJSON(const JSONObject& json) override;

    std::string apiHost; // of all three servers, without "https://"

    // Shared with the server: proves that a device id comes from the game.
    std::string deviceIdKey;
    // The password of the stored changes. Those stored under another one can't be read any more.
    std::string pendingActionsKey;
    // Of the results of won levels, which the server checks for damage.
    ScoreData::SignatureWords resultSignature;

    std::string facebookAppId;
    std::string facebookGroupId;
    std::string facebookWebUrl;
    std::string facebookGraphUrl; // of its users' pictures
    // A part of the password under which users' requests travel. Each copy of the game has it.
    std::string facebookRequestSalt;
    std::string privacyPolicyUrl;
    std::string termsOfUseUrl;
    std::string appStoreId;

    std::string appLovinMaxKey;
    struct AdUnits {
        std::string rewarded;
        std::string interstitial;
    };
    AdUnits adUnits;
    AdUnits amazonAdUnits; // for what is sold in that store

    std::string devToDevAppId;
    std::string devToDevKey;
    std::string appsFlyerKey;
    std::string appsFlyerInviteTemplate;
    std::string kochavaToken;
    std::vector<std::string> kochavaEvents; // that it is told of
    std::string appMetricaKey;
};

} // namespace game
