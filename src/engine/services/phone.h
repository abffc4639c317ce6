#pragma once

#include "engine/frame/task.h"
#include "engine/values/decimal.h"
#include "engine/values/json.h"
#include "engine/values/ordered_map.h"
#include "engine/values/text.h"

#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

// What only a phone has. Each class by itself is the honest answer of every other machine, "not
// available"; a phone's build and the tests derive theirs from it.
namespace engine {

// Static Java methods, with class names like "com/maker/Ads". The closed plug-ins of the game are
// reached through it. They answer with text messages to persistent objects.
class JavaBridge {
public:
    virtual ~JavaBridge() = default;

    virtual bool hasClass(const std::string& className);
    // `signature` as Java writes it: "(Ljava/lang/String;)V".
    virtual bool hasMethod(const std::string& className, const std::string& method,
                           const std::string& signature);

    // These throw JavaError. A phone's bridge clears what Java has thrown, also after a failed lookup:
    // no call may leave an exception pending or keep references of its own.
    virtual void callVoid(const std::string& className, const std::string& method,
                          const std::string& argument);
    virtual bool callBool(const std::string& className, const std::string& method);
    virtual std::string callText(const std::string& className, const std::string& method,
                                 const std::string& argument);
};

// What Java has thrown, followed by the way it took there: whoever logs it tells both.
class JavaError : public std::runtime_error {
public:
    explicit JavaError(const std::string& text, const std::string& javaStackTrace = {})
        : std::runtime_error(javaStackTrace.empty() ? text : text + "\n" + javaStackTrace) {}
};

// The system and the other apps on it, by package name.
class AppSystem {
public:
    virtual ~AppSystem() = default;
    virtual int apiLevel() { return 0; }
    virtual std::vector<std::string> installedPackages() { return {}; }
    virtual bool openPackage(const std::string&) { return false; }
};

class Store {
public:
    // What it says of something that the game sells.
    struct Product {
        std::string storeId;
        Decimal price;
        std::string currency;   // ISO 4217: what the player pays in
        bool isPending = false; // a purchase of it waits, for a parent or a bank
    };

    virtual ~Store() = default;
    virtual bool isAvailable() { return false; }
    virtual bool isAmazon() { return false; }
    // What the game sells, told anew at each login. The store has each product under the prefix and its
    // id; everything else here speaks of the id.
    virtual void registerProducts(const std::string& /*prefix*/,
                                  const std::vector<std::string>& /*ids*/) {}
    // Null for what it doesn't know, and until it has asked for the prices.
    virtual const Product* findProduct(const std::string& /*productId*/) { return nullptr; }
    // The store's number of the transaction, or nothing if the player hasn't paid. The goods come from
    // the game's server.
    virtual Task<OptionalText> purchase(std::string productId);
};

// What the system shows the player at its time, whether the game runs or not.
class Notifications {
public:
    struct Notification {
        std::string title;
        std::string text;
        std::string group;
        std::string data; // of the game's own
    };
    struct Opened {
        int number = 0;
        Notification notification;
    };

    virtual ~Notifications() = default;
    // Whether the player has still to permit them.
    virtual bool needPermission() { return false; }
    virtual void askForPermission() {}

    // The number that cancels it, or nothing where there are none.
    virtual std::optional<int> schedule(const Notification&, double /*seconds*/) { return {}; }
    virtual void cancel(int /*number*/) {}
    // The one by which the player has opened the game.
    virtual std::optional<Opened> openedBy() { return {}; }
};

// Sign in with Apple.
class AppleSignIn {
public:
    struct Credential {
        std::string user;
        std::string identityToken; // short-lived
    };
    struct Answer {
        std::optional<Credential> credential;
        std::string error; // its number and text, when there is no credential
    };

    virtual ~AppleSignIn() = default;
    virtual bool isSupported() { return false; }
    // Apple writes the nonce into the token, so that nobody can use the token of an earlier login.
    virtual Task<Answer> logIn(std::string nonce);
};

// Where the player chooses the app by which a text goes to somebody. What comes of it is never known.
class ShareSheet {
public:
    virtual ~ShareSheet() = default;
    virtual bool isAvailable() { return false; }
    virtual void shareText(const std::string& /*text*/, const std::string& /*title*/) {}
};

// The analytics that come with the engine's phone build. Whether anything arrives is never known.
class EngineAnalytics {
public:
    virtual ~EngineAnalytics() = default;
    virtual void setUserId(const std::string&) {}
    // The values are texts and 32-bit numbers.
    virtual void recordEvent(const std::string& /*name*/, const JsonMap& /*values*/) {}
};

class SocialSdk {
public:
    struct AccessToken {
        std::string text;
        std::string userId;
    };
    enum class Method { Get, Post, Delete };
    struct GraphAnswer {
        OptionalText error;
        JsonValue result;
    };
    struct AppRequest {
        std::string message;
        std::vector<std::string> recipients;
        std::string data;
        std::string title;
        bool isTurn = false;
        int maxRecipients = 0; // 0: as many as the network allows
    };

    virtual ~SocialSdk() = default;

    virtual Task<> initialise() { return {}; }
    virtual bool isInitialised() { return false; }
    virtual std::string appId() { return {}; }

    virtual void activateApp() {}
    virtual void setLogsEventsItself(bool) {}
    virtual void setCollectsAdvertiserId(bool) {}
    virtual void logEvent(const std::string&, std::optional<float>, const JsonMap&) {}
    virtual void logPurchase(float, const std::string&, const JsonMap&) {}

    // Nothing while nobody is logged in.
    virtual std::optional<AccessToken> accessToken() { return std::nullopt; }
    virtual Task<> logIn(std::vector<std::string>) { return {}; }
    virtual void logOut() {}

    virtual Task<GraphAnswer> request(Method method, std::string path,
                                      OrderedMap<std::string, std::string> fields);
    // Whether the player sent it.
    virtual Task<bool> showRequestDialog(AppRequest request);
};

} // namespace engine
