/*
 * Logs the player in with Apple and keeps the result in memory and in the secured storage. logIn()
 * gets a credential from the platform and has it exchanged for lasting data; isLoggedIn() reads
 * the storage once and then answers from memory. init() has to come before logIn(), which gives up
 * without an exchange.
 */
#include "game/social/apple_log_in.h"

#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/values/guid.h"
#include "engine/values/log.h"
#include "framework/storage/secured_key_value.h"

#include <exception>
#include <utility>

namespace game {

void AppleLogIn::init(std::shared_ptr<IAppleTokenExchange> exchange) {
    tokenExchange_ = std::move(exchange);
}

void AppleLogIn::setLatestData(Login login) {
    latestData_ = std::move(login);
    // Tells "known to be logged out" from "not read yet", as the data is empty in both cases.
    isDataLoaded_ = true;
}

Task<AppleLogIn::Login> AppleLogIn::isLoggedIn() {
    if (!isDataLoaded_) {
        Task<Login> reading = SecuredKeyValue::readAsync<SocialAuthData>(STORAGE_KEY);
        const Login& stored = co_await reading;
        // A login or logout during the reading has set newer data, which the stored copy mustn't
        // overwrite.
        if (!isDataLoaded_) { // somebody may have logged in meanwhile
            // Stored data without a user id counts as logged out.
            bool isLogin = stored && !stored->userId.value_or("").empty();
            setLatestData(isLogin ? stored : std::nullopt);
        }
    }
    co_return latestData_;
}

Task<AppleLogIn::Login> AppleLogIn::logIn() {
    std::shared_ptr<AppleSignIn> apple = platform().apple;
    if (!apple->isSupported()) {
        logError("[AppleLogin] not supported");
        co_return std::nullopt;
    }
    if (!tokenExchange_) {
        logError("[AppleLogin] init is not called");
        co_return std::nullopt;
    }
    try {
        // Made anew for each attempt; the exchange below must get the same nonce that Apple got,
        // as the token is bound to it.
        std::string nonce = Guid::make().toString();
        Task<AppleSignIn::Answer> asking = apple->logIn(nonce);
        const AppleSignIn::Answer& answer = co_await asking;
        if (!answer.credential) {
            logError("[Apple login error] " + answer.error);
            // Like the other early exits, this leaves an earlier login in memory as it was.
            co_return std::nullopt;
        }
        SocialAuthData temporary;
        temporary.providerId = SocialAuthData::ID_APPLE_LOGIN;
        temporary.userId = answer.credential->user;
        temporary.token = answer.credential->identityToken;
        Task<Login> exchanging =
            tokenExchange_->exchangeAppleLogInTemporaryToken(std::move(temporary), nonce);
        const Login& exchanged = co_await exchanging;
        if (exchanged) {
            // Only a successful exchange is stored; the temporary token never is.
            SecuredKeyValue::writeAsyncLater(STORAGE_KEY, *exchanged);
        }
        setLatestData(exchanged);
        logInfo("[AppleLogin] The token was exchanged");
        co_return latestData_;
    } catch (const std::exception& failure) {
        // Exceptions end here, so callers see an empty login and needn't catch them.
        logFailure(failure);
    }
    co_return std::nullopt;
}

void AppleLogIn::logOut() {
    // Also marks the data as loaded, so an isLoggedIn() that is still reading doesn't bring the
    // old login back.
    setLatestData(std::nullopt);
    SecuredKeyValue::deleteKey(STORAGE_KEY);
}

} // namespace game
