#include "game/scenes/question.h"

#include "game/scenes/scene_test.h"

#include <functional>
#include <string>

using namespace game;

namespace {

class WishPopUp final : public Question<WishPopUp, std::string> {
public:
    void init(std::string wish) { wish_ = std::move(wish); }
    void grant() { answer(wish_); }

private:
    std::string wish_;
};

class QuestionTest : public SceneTest {
public:
    QuestionTest() {
        registerComponents<WishPopUp>();
        write("WishPopUp", R"({ "UiRoot": {}, "Panel": {}, "WishPopUp": {} })");
    }
};

TEST_F(QuestionTest, IsAnsweredHoweverItEnds) {
    struct Case {
        const char* what;
        std::function<void(WishPopUp&)> end;
        const char* answer;
    };
    const Case cases[] = {
        {"answered, and pressed again", [](WishPopUp& wish) { wish.grant(), wish.grant(); },
         "rain"},
        {"closed by the player", [](WishPopUp& wish) { wish.hideInitiated(); }, ""},
        {"closed by somebody else", [](WishPopUp& wish) { wish.hide(); }, ""},
        {"destroyed", [](WishPopUp& wish) { wish.object().destroy(); }, ""},
        {"its scene is replaced", [this](WishPopUp&) { change("Ground"); }, ""},
    };
    for (const Case& tried : cases) {
        SCOPED_TRACE(tried.what);
        Task<std::string> wishing = WishPopUp::createPopUp(scene(), std::string("rain"));
        WishPopUp& popUp = shown<WishPopUp>();
        EXPECT_TRUE(wishing.isRunning());
        tried.end(popUp);
        arrive();
        ASSERT_TRUE(wishing.isDone());
        EXPECT_EQ(wishing.result(), tried.answer);
    }
}

TEST_F(QuestionTest, IsAnsweredWhenAnotherPopUpIsOnItsWay) {
    Task<std::string> first = WishPopUp::createPopUp(scene(), std::string("rain"));
    Task<std::string> refused = WishPopUp::createPopUp(scene(), std::string("sun"));
    arrive();
    EXPECT_TRUE(first.isRunning());
    ASSERT_TRUE(refused.isDone());
    EXPECT_EQ(refused.result(), "");
}

} // namespace
