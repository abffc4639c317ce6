#include "engine/services/phone.h"
#include "engine/services/resources.h"
#include "framework/loading/loading_task_list.h"
#include "game/hub/api_auth.h"
#include "game/player/api_fixture.h"
#include "game/social/social_authenticate.h"
#include "game/social/social_ensure_profiles_merged_route.h"

namespace game {
namespace {

class SocialLoginTest : public ApiTest {
public:
    struct Network final : SocialSdk {
        bool isInitialised() override { return true; }
        std::optional<AccessToken> accessToken() override { return AccessToken{"secret", "42"}; }
    };

    // As a start does it: two players may become one, and then the account logs in.
    void start() {
        bool isDone = false;
        LoadingTaskExecutor::execute(
            SocialEnsureProfilesMergedRoute::getSocialEnsureProfileMergedLoadingTask(),
            [&] { isDone = true; });
        settle();
        EXPECT_TRUE(isDone);
        Api::Instance().authenticate(ApiAuth::fbData(), [](bool) {});
        settle();
    }
};

TEST_F(SocialLoginTest, TheNetworkIsAskedOnlyIfTheBuildHasAKeyForIt) {
    platform().social = std::make_shared<Network>();
    EXPECT_FALSE(SocialAuthenticate::initSDK().result());

    restart();
    platform().resources->replace("settings.json", R"({"facebookAppId":"1"})");
    EXPECT_FALSE(SocialAuthenticate::initSDK().result()); // no network on this machine
    platform().social = std::make_shared<Network>();
    EXPECT_TRUE(SocialAuthenticate::initSDK().result());
    EXPECT_EQ(SocialAuthenticate::isLoggedIn()->userId, "42");
}

TEST_F(SocialLoginTest, TwoPlayersOfAnAccountAreMergedOnce) {
    struct Case {
        const char* name;
        const char* answer;
        bool asksAgain;
    };
    for (const Case& c : {
             Case{"merged", R"({"success":true,"data":{"merge":true}})", false},
             Case{"one only", R"({"success":false})", false},
             Case{"somebody must choose", R"({"success":true,"data":{"merge":false}})", true},
         }) {
        SCOPED_TRACE(c.name);
        platform().social = std::make_shared<Network>();
        ApiAuth::makeSocialLoggenIn(*SocialAuthenticate::isLoggedIn());
        answer = c.answer;
        web->requests.clear();
        start();
        ASSERT_EQ(web->requests.size(), 2u);
        EXPECT_NE(web->requests[0].url.find("/auth-soft-merge/"), std::string::npos);
        EXPECT_EQ(sent(1).getObject("auth")->getObject("idService")->getString("user"), "42");
        start();
        EXPECT_EQ(web->requests.size(), c.asksAgain ? 4u : 3u);
        resetProcess();
        startGame();
    }
}

} // namespace
} // namespace game
