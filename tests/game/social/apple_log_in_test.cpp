/*
 * Checks that a login with Apple is exchanged for a lasting one, stored, and kept until the log
 * out. The device's part gives a token made from the nonce, the exchange accepts it once and
 * returns another token, and AppleLogIn stores the result. Removing the instance plays the part of
 * a new start, so what is known afterwards can only come from the storage.
 */
#include "game/social/apple_log_in.h"

#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/values/log.h"
#include "framework/storage/secured_key_value.h"
#include "support/engine_test.h"

#include <set>

namespace game {
namespace {

class AppleLogInTest : public EngineTest {
public:
    struct Apple final : AppleSignIn {
        bool isSupported() override { return true; }
        Task<Answer> logIn(std::string nonce) override {
            co_return isClosed ? Answer{.error = "1001 closed"}
                               : Answer{.credential = Credential{"ann", "token with " + nonce}};
        }
        bool isClosed = false;
    };
    // A server that looks for the nonce.
    struct Exchange final : IAppleTokenExchange {
        Task<std::optional<SocialAuthData>>
        exchangeAppleLogInTemporaryToken(SocialAuthData temporary, std::string nonce) override {
            // The insertion fails for a nonce that was seen before, so a second login passes only
            // if it brings a new one.
            bool isFresh = nonces.insert(nonce).second && temporary.token == "token with " + nonce;
            temporary.token = "lasting";
            co_return isFresh ? std::optional(temporary) : std::nullopt;
        }
        std::set<std::string> nonces;
    };

    // The storage has to be ready before the first AppleLogIn reads or writes a login.
    AppleLogInTest() { SecuredKeyValue::init("device"); }
    AppleLogIn::Login logIn() { return finished(AppleLogIn::Instance().logIn()); }
    AppleLogIn::Login known() { return finished(AppleLogIn::Instance().isLoggedIn()); }
    AppleLogIn::Login finished(Task<AppleLogIn::Login> task) {
        // The task must have run to its end before its result is read.
        settle();
        return task.result();
    }
};

TEST_F(AppleLogInTest, KeepsTheExchangedLoginUntilTheLogOut) {
    LogCapture log; // tells why not
    EXPECT_FALSE(logIn()) << "not on this machine";
    auto apple = std::make_shared<Apple>();
    platform().apple = apple;
    EXPECT_FALSE(logIn()) << "nobody exchanges the token";
    AppleLogIn::Instance().init(std::make_shared<Exchange>());
    EXPECT_EQ(logIn()->token, "lasting");
    EXPECT_EQ(logIn()->token, "lasting") << "each login has a nonce of its own";
    apple->isClosed = true;
    EXPECT_FALSE(logIn());
    EXPECT_TRUE(known()) << "a login that failed changes nothing";

    AppleLogIn::removeInstance(); // the next start
    EXPECT_EQ(known()->userId, "ann");
    AppleLogIn::Instance().logOut();
    EXPECT_FALSE(known());
    // Asked once more after a new start, since a log out that cleared only the memory would bring
    // the login back here.
    AppleLogIn::removeInstance();
    EXPECT_FALSE(known());
}

} // namespace
} // namespace game
