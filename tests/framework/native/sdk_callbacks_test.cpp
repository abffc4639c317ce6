/*
 * Checks that replies from a plug-in reach the callbacks registered for them, and that failing
 * calls into Java are logged and not raised. Registering gives an id, the reply carries it back as
 * JSON in a message, and the callback runs on the main thread while frames are stepped. A callback
 * is served once, even when it throws. The Java test replaces the platform's bridge with a fake
 * that counts lookups.
 */
#include "framework/native/sdk_callbacks.h"

#include "engine/objects/messages.h"
#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/values/log.h"
#include "framework/native/java_method.h"
#include "framework/native/vantor_native.h"
#include "support/engine_test.h"

#include <thread>

namespace framework {
namespace {

class SdkCallbacksTest : public EngineTest {
public:
    SdkCallbacksTest() { SdkCallbacks::init(); }

    // As the plug-in does it: on a thread of its own.
    void reply(const std::string& text) {
        std::thread([text] {
            sendMessage(SdkCallbacks::GAME_OBJECT_NAME, "onParcelCallback", text);
        }).join();
        for (int i = 0; i < 5; ++i) {
            step();
        }
    }
};

TEST_F(SdkCallbacksTest, EachReplyFindsItsCallbackOnce) {
    LogCapture log;
    std::vector<std::string> tokens;
    const std::thread::id mainThread = std::this_thread::get_id();
    auto keep = [&](const SdkParcel& parcel) {
        EXPECT_EQ(std::this_thread::get_id(), mainThread);
        // Noted before the throw, so the token counts even though the callback fails.
        tokens.push_back(parcel.arguments->getString("token").value());
        throw std::runtime_error("a callback fails");
    };
    EXPECT_EQ(SdkCallbacks::registerCallback(keep), 1);
    EXPECT_EQ(SdkCallbacks::registerCallback(keep), 2);
    SdkCallbacks::unregisterCallback(2);

    constexpr const char* first = R"({"arguments":{"token":"T"},"data":{"callback":1}})";
    reply(first);
    EXPECT_EQ(tokens, std::vector<std::string>{"T"});
    // Three replies that find nobody: 1 is used up, 2 was unregistered, and a text that is no JSON
    // reads as an empty object, whose callback id is 0.
    reply(first);
    reply(R"({"arguments":{"token":"U"},"data":{"callback":2}})");
    reply("no JSON at all");
    EXPECT_EQ(tokens.size(), 1);
    for (const char* id : {"id=1", "id=2", "id=0"}) {
        EXPECT_TRUE(log.has(std::string("Missing callback ") + id));
    }
}

TEST_F(SdkCallbacksTest, WhoeverAsksTooEarlyIsToldAndServed) {
    // Undoes the init() of the constructor. The first registration then complains and still works,
    // the second is silent, and the reply finds callback 1.
    resetProcess();
    LogCapture log;
    EXPECT_EQ(SdkCallbacks::registerCallback([](const SdkParcel&) {}), 1);
    EXPECT_EQ(SdkCallbacks::registerCallback([](const SdkParcel&) {}), 2);
    EXPECT_EQ(log.count("Init must be called before using method"), 1);
    reply(R"({"data":{"callback":1}})");
    EXPECT_FALSE(log.has("Missing callback"));
}

// Knows one class and one method, and throws from callVoid(), so a test can tell missing names
// from a failing call.
struct Java final : JavaBridge {
    int lookups = 0;
    bool hasClass(const std::string& name) override { return ++lookups, name == "Known"; }
    bool hasMethod(const std::string&, const std::string& name, const std::string&) override {
        return ++lookups, name == "says";
    }
    void callVoid(const std::string&, const std::string&, const std::string&) override {
        throw JavaError("out of memory", "at Ads.java:7");
    }
};

TEST_F(SdkCallbacksTest, WhatThePlugInLacksIsLookedUpAndToldOnce) {
    auto java = std::make_shared<Java>();
    platform().java = java;
    LogCapture log;
    for (int i = 0; i < 3; ++i) {
        EXPECT_FALSE(JavaMethod::tryCall("Unknown", "says", ""));
        EXPECT_FALSE(JavaMethod::tryCall("Known", "sings", ""));
        EXPECT_FALSE(JavaMethod::tryCall("Known", "says", ""));
    }
    // Three rounds cost four lookups: the classes Unknown and Known, and the methods sings and
    // says. Found and missing names are both remembered.
    EXPECT_EQ(java->lookups, 4);
    EXPECT_EQ(log.count("Class not found: Unknown"), 1);
    EXPECT_EQ(log.count("Method not found: Known::sings--VoidString"), 1);
    EXPECT_EQ(log.count("out of memory\nat Ads.java:7"), 3) << "what Java throws is news each time";
    EXPECT_THROW(JavaMethod::get("Known", "says", JavaMethod::Type::Bool).callBool(),
                 std::logic_error);
}

// Some parts of the plug-in know their callbacks by texts.
TEST_F(SdkCallbacksTest, ATextReplyAlsoFindsItsCallbackOnce) {
    std::vector<std::string> payloads;
    std::string id = VantorNative::instance().registerCallback([&](const std::string& payload) {
        payloads.push_back(payload);
        throw std::runtime_error("a callback fails");
    });
    LogCapture log;
    // The reply without a payload is passed over and does not use up the registration; x is
    // delivered and, despite the throw, ends it, so y finds nobody.
    for (const std::string& rest :
         {std::string(), std::string(R"(,"payload":"x")"), std::string(R"(,"payload":"y")")}) {
        sendMessage("VantorNativeObject", "messageFireCallback",
                    R"({"callbackId":")" + id + "\"" + rest + "}");
        step();
    }
    EXPECT_EQ(payloads, std::vector<std::string>{"x"});
}

// Without the system's prompt the game shows a pop-up of its own.
TEST_F(SdkCallbacksTest, AReviewPromptThatFailsIsntTakenForShown) {
    LogCapture log;
    // False is expected with the setting off and on, so switching it on doesn't count as having
    // shown a prompt.
    EXPECT_FALSE(VantorNative::tryToShowNativeReview());
    VantorNative::androidNativeReviewsEnabled() = true;
    EXPECT_FALSE(VantorNative::tryToShowNativeReview());
}

} // namespace
} // namespace framework
