/*
 * Checks what is sent with a post and how its outcome comes back, against a scripted web that
 * keeps the requests and gives the answers. postRequest reports a failure inside its answer, while
 * postRequestAsync turns it into an exception that check throws.
 */
#include "framework/device/network_request.h"

#include "engine/services/platform.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace framework {
namespace {

using testing::ThrowsMessage;

class NetworkRequestTest : public EngineTest {
public:
    NetworkRequestTest() { platform().web = web; }
    std::shared_ptr<ScriptedWeb> web = std::make_shared<ScriptedWeb>();
};

TEST_F(NetworkRequestTest, PostsJsonWithWholeSecondsToWait) {
    struct Case {
        float timeout;
        int seconds;
    };
    // Fractions are rounded up: 7.2 becomes 8. Cutting them off would turn half a second into 0,
    // the same as no time given.
    for (const Case& c : {Case{12, 12}, Case{7.2f, 8}, Case{0.5f, 1}, Case{0, 0}}) {
        NetworkRequest::postRequest("https://farm.test/", "{}", {{"X", "y"}}, c.timeout);
        EXPECT_EQ(web->requests.back().timeout, c.seconds);
    }
    EXPECT_EQ(web->requests.back().headers.at("Content-Type"), "text/json");
    // A content type from the caller wins over the usual one.
    NetworkRequest::postRequest("https://farm.test/", "a", {{"Content-Type", "text/plain"}}, 1);
    EXPECT_EQ(web->requests.back().headers.at("Content-Type"), "text/plain");
}

TEST_F(NetworkRequestTest, AnswersAlsoWithoutANetwork) {
    // The web was given no answer here, which counts as a missing connection.
    Task<WebAnswer> asking = NetworkRequest::postRequest("https://farm.test/", "{}", {}, 1);
    settle();
    ASSERT_TRUE(asking.isDone());
    EXPECT_EQ(asking.result().outcome, WebAnswer::Outcome::ConnectionError);
    EXPECT_TRUE(asking.result().error);
}

TEST_F(NetworkRequestTest, FailsForThoseWhoWantAGoodAnswerOnly) {
    auto post = [](Cancellation cancellation = {}) {
        return NetworkRequest::postRequestAsync("https://farm.test/", "{}", {}, cancellation);
    };
    web->answer = [](const WebRequest&) { return WebAnswer{.body = "5"}; };
    Task<WebAnswer> good = post();
    settle();
    EXPECT_EQ(good.result().body, "5");

    web->answer = [](const WebRequest&) {
        return WebAnswer{.outcome = WebAnswer::Outcome::ProtocolError, .error = "status 500"};
    };
    Task<WebAnswer> refused = post();
    settle();
    // The error text of the answer becomes the message of the exception.
    EXPECT_THAT([&] { refused.check(); }, ThrowsMessage<std::runtime_error>("status 500"));

    // The answer is held back, so the request is still under way when it is cancelled. The post
    // got a copy of the cancellation, and cancelling this one has to reach it.
    web->hold();
    Cancellation cancellation;
    Task<WebAnswer> cancelled = post(cancellation);
    cancellation.cancel();
    settle();
    EXPECT_THROW(cancelled.check(), Cancelled);
}

} // namespace
} // namespace framework
