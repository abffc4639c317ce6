#include "framework/storage/key_value.h"
#include "game/hub/ensure_terms_of_service_route.h"
#include "game/hub/terms_of_service_pop_up.h"
#include "game/scenes/messages/message_pop_ups.h"
#include "game/scenes/scene_test.h"

using namespace game;

namespace {

class ConsentTest : public SceneTest {
public:
    void press(const char* button) {
        click(*shown<TermsOfServicePopUp>().object().findChild(std::string("holder/content/") +
                                                               button));
        arrive();
    }
};

TEST_F(ConsentTest, OnlyAcceptingLeadsOnAndOnlyOnce) {
    clock.setUtcMilliseconds(1'626'278'709'000); // 2021-07-14 16:05:09
    int passed = 0;
    int approved = 0;
    EnsureTermsOfServiceRoute::signalOnTermsApproved().AddListener([&] { ++approved; });
    InWorkPopUp::create(scene()); // something else is on its way
    EnsureTermsOfServiceRoute::startRoute([&] { ++passed; });
    arrive();
    click(Vec2{20, 20}); // beside the pop-up
    shown<TermsOfServicePopUp>().hideInitiated();
    arrive();
    EXPECT_TRUE(find<TermsOfServicePopUp>()) << "closed in another way, it comes again";
    press("terms/reject");
    press("reconsider/back");
    EXPECT_EQ(passed, 0);
    EXPECT_FALSE(EnsureTermsOfServiceRoute::hasConsent());

    press("terms/accept");
    EXPECT_EQ(passed, 1);
    EXPECT_TRUE(KeyValue::readString("terms.privacy.consent").starts_with("07/14/2021 16:05"));
    EnsureTermsOfServiceRoute::startRoute([&] { ++passed; });
    EXPECT_EQ(passed, 2) << "at once from now on";
    EXPECT_EQ(approved, 1);
}

} // namespace
