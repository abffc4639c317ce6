#pragma once

#include "engine/frame/task.h"
#include "framework/json/json_object.h"
#include "framework/signals/callbacks.h"
#include "framework/signals/signals.h"
#include "game/player/fwd.h"
#include "game/player/promo_games.h"
#include "game/pushes/fwd.h"
#include "game/social/fwd.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace game {

// The client of the game's server, and the owner of the player's record.
//
// Requests run side by side, each answers exactly once, and none is repeated. The login and every
// authorised request may carry waiting changes of the player (see ApiPendingActions) and bring back
// the whole record, which then replaces the present one.
//
// A login as somebody else drops this object (`relogin`). Requests of the dropped one still answer
// and settle the changes they carried, but their records are ignored.
//
// In the middle of a game the server may end the login: it has lost its memory, or made one player of two.
// Then this object logs in again by itself, and the player notices nothing. But whom the server then names
// may be somebody else, or have a new farm since a reset on another device. Nobody gets his record while the
// present one is played: `signalSomebodyElse` tells that the game must begin anew.
class Api : public std::enable_shared_from_this<Api> {
public:
    static constexpr float SHORT_TIMEOUT = 8;
    static constexpr float LONG_TIMEOUT = 12;
    static constexpr float BACKGROUND_ACTION_TIMEOUT = 120;

    enum class ApiRequestStatus {
        Unknown,
        NetworkTimeout,
        NetworkError,
        DetectedOffline, // nothing was sent
        DataReceivedValidJson,
        DataReceivedWrontData
    };
    using CallbackApi = Delegate<bool, const JSONType&, ApiRequestStatus>;
    using CallbackMergeProfileResult = Delegate<bool, const MergeProfileResult*>;

    static Api& Instance();
    // Forgets the login token and the player; the next use makes a new client.
    static void relogin();
    static SignalVoid& signalSomebodyElse();

    Api();
    ~Api();

    // The record is changed by pending actions only. Whoever keeps something of it listens for
    // `signalPlayerUpdated`.
    const Player& currentPlayer() const { return *currentPlayer_; }
    Event<const Player&> signalPlayerUpdated;
    void notifyPlayerUpdated();
    // For ApiPendingActions, which keeps the action for the server and then notifies.
    void apply(const PendingAction& action);
    // Only for tools and tests, to set the stage: the server doesn't hear of what is written here, and
    // its next answer undoes it.
    Player& playerBypassingActions() { return *currentPlayer_; }
    // Takes a record from the server or the offline copy: stores it, turns its times into those of
    // this device, and applies the waiting changes again.
    void updatePlayer(Player player, std::int64_t receivedAt);

    // Whether this client has logged in. ApiOnline tells whether any has.
    bool isOnline() const { return isOnline_; }
    // Whether the device has somebody else by now, for whom the game is about to begin.
    bool isOver() const { return isOver_; }
    PromoGames& promoGames() { return promo_; }
    // 0 until there is a record.
    std::int64_t lastGameLaunch() const { return lastGameLaunch_; }
    std::int64_t getTimeSinceLastLaunch() const;

    // Logs in with this device and, if given, the social network. Answers whether it worked.
    void authenticate(const std::optional<SocialAuthData>& social, CallbackSuccess callback);
    // Starts with the offline copy of the player, or with a new player.
    void authenticateOffline(CallbackVoid callback);
    bool hasAuthorizedAtLeastOnce() const;
    void resetAuthToken();

    // A request as the logged-in player; the callback gets the answer's "data". Without the online
    // mode it answers within this call.
    void apiAuthRequest(float timeout, std::string url, const JSONObject& data,
                        CallbackApi callback);
    // The same to another server, which takes no changes and sends no record.
    void apiAuthRequestExternal(float timeout, std::string apiUrl, std::string url,
                                const JSONObject& data, CallbackApi callback);

    struct RequestParameters {
        bool extractData = true; // answer a success with its "data" instead of everything
        bool appendTime = true;  // keeps caches between here and the server from answering
        std::string overrideApiUrl;
    };
    void apiRequest(float timeout, std::string url, const JSONObject& data, CallbackApi callback,
                    RequestParameters config);

    void apiPing(float timeout, CallbackSuccess callback);
    void resetProgress(CallbackSuccess callback);

    // Two profiles of one social account: see api_merging.cpp.
    void softProfileMerge(const std::optional<SocialAuthData>& social,
                          CallbackMergeProfileResult callback);
    void hardProfileMerge(const std::optional<SocialAuthData>& social,
                          const MergeProfileDiff& preferred, CallbackMergeProfileResult callback);

    // Reminders that the push server sends to the phone later: see api_reminders.cpp. True says that it was
    // asked to.
    void scheduleNotification(const PushNotification& push, CallbackSuccess callback);
    void scheduleNotifications(const std::vector<PushNotification>& pushes,
                               CallbackSuccess callback);
    void cancelNotification(const std::string& pushTypeId, CallbackSuccess callback);

private:
    static constexpr const char* ResetProgressUrl = "/play/reset-progress/";
    struct Cargo;

    static JSONObject getAuthRequestData(const std::optional<SocialAuthData>& social);
    void logIn(const std::optional<SocialAuthData>& social, bool bringsRecord,
               CallbackSuccess callback);
    void logInAgain();
    void endFor(const Player& somebodyElse);

    Task<> send(float timeout, std::string address, std::string body, bool extractData,
                CallbackApi callback);
    JSONObject authorised(const JSONObject& data) const;

    Cargo appendPendingActionsToRequiest(JSONObject& body) const;
    void approvePendingActionsDelivery(const std::string& url, const Cargo& cargo,
                                       const JSONObject& reply, ApiRequestStatus status);
    void readPlayerFromResponse(const JSONObject& reply, const Cargo& cargo);
    bool initFromServerResponse(const JSONObject& reply);
    void readBackendEvents(const JSONObject& reply, std::int64_t receivedAt) const;

    void makeMergeRequest(const std::string& url, const JSONObject& body,
                          CallbackMergeProfileResult callback);
    void askPushServer(const std::string& what, const std::string& url, JSONObject body,
                       const std::string& failure, CallbackSuccess callback);

    std::unique_ptr<Player> currentPlayer_;
    // By the server's clock. A reset changes it, and so tells one farm of a player from the next. Nothing
    // when the player isn't from the server.
    std::optional<std::int64_t> created_;
    int recordsReceived_ = 0;
    bool isOver_ = false;
    std::unique_ptr<SocialAuthData> social_; // of the last login
    double mayLogInAgainAt_ = 0;
    std::string token_; // proves the login with each request
    bool isOnline_ = false;
    PromoGames promo_;
    std::int64_t lastGameLaunch_ = 0;
};

} // namespace game
