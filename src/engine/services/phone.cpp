#include "engine/services/phone.h"

namespace engine {

namespace {

template <class T> Task<T> answered(T answer) {
    TaskSource<T> source;
    source.complete(std::move(answer));
    return source.task();
}

} // namespace

bool JavaBridge::hasClass(const std::string&) { return false; }

bool JavaBridge::hasMethod(const std::string&, const std::string&, const std::string&) {
    return false;
}

void JavaBridge::callVoid(const std::string&, const std::string&, const std::string&) {
    throw JavaError("Java is not available");
}

bool JavaBridge::callBool(const std::string&, const std::string&) {
    throw JavaError("Java is not available");
}

std::string JavaBridge::callText(const std::string&, const std::string&, const std::string&) {
    throw JavaError("Java is not available");
}

Task<OptionalText> Store::purchase(std::string) { return answered(OptionalText()); }

Task<AppleSignIn::Answer> AppleSignIn::logIn(std::string) {
    return answered(Answer{.error = "Sign in with Apple is not available"});
}

Task<SocialSdk::GraphAnswer> SocialSdk::request(Method, std::string,
                                                OrderedMap<std::string, std::string>) {
    return answered(GraphAnswer{.error = "The social network is not available"});
}

Task<bool> SocialSdk::showRequestDialog(AppRequest) { return answered(false); }

} // namespace engine
