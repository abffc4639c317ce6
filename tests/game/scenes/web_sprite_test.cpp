/*
 * Checks how sprites that show a picture from the web share, keep and replace their downloads. The
 * tests put a WebSprite beside a SpriteWidget, give it an address, and let settle or play run the
 * waiting work before they measure the width. That width tells which address was answered, and the
 * number of requests tells whether a picture was downloaded or taken from those kept.
 */
#include "engine/drawing/image_file.h"
#include "engine/services/files.h"
#include "engine/services/platform.h"
#include "engine/services/web.h"
#include "engine/ui/ui_test.h"
#include "engine/values/log.h"
#include "game/scenes/widgets/web_sprite.h"

#include <filesystem>

using namespace game;

namespace {

// Answers each address with a picture as wide as its last digit says.
class WebSpriteTest : public UiTest {
public:
    WebSpriteTest() {
        platform().web = web;
        web->answer = [](const WebRequest& request) {
            std::string path = testing::TempDir() + "web_sprite_test.png";
            // The width is the last character minus '0', so an address that ends in 3 gives a
            // picture 3 wide. An ending of 0 couldn't be told from no picture, for which widthOf
            // gives 0.
            writePng(Image(request.url.back() - '0', 1), path);
            std::string file = DiskFiles().read(path).value();
            std::filesystem::remove(path);
            return WebAnswer{.body = file};
        };
    }

    WebSprite& add() { return UiTest::add<SpriteWidget>(root).object().add<WebSprite>(); }
    static int widthOf(const WebSprite& shown) {
        const auto& sprite = shown.object().find<SpriteWidget>()->sprite();
        return sprite ? sprite->width() : 0;
    }

    std::shared_ptr<ScriptedWeb> web = std::make_shared<ScriptedWeb>();
};

TEST_F(WebSpriteTest, APictureIsDownloadedOnceAndForgottenWhenNobodyWantsIt) {
    WebSprite& first = add();
    WebSprite& second = add();
    first.setSpriteUrl("https://farm.test/3");
    second.setSpriteUrl("https://farm.test/3");
    settle();
    EXPECT_EQ(widthOf(first), 3);
    EXPECT_EQ(widthOf(second), 3);
    play(4);
    WebSprite& third = add();
    third.setSpriteUrl("https://farm.test/3");
    EXPECT_EQ(widthOf(third), 3) << "at once";
    EXPECT_EQ(web->requests.size(), 1);

    // The third sprite got the kept picture without a settle; after this longer wait the same
    // address costs a second request.
    play(6);
    add().setSpriteUrl("https://farm.test/3");
    EXPECT_EQ(web->requests.size(), 2);

    WebSprite::preloadImage("https://farm.test/4");
    settle();
    play(20);
    add().setSpriteUrl("https://farm.test/4");
    EXPECT_EQ(web->requests.size(), 3) << "a preloaded one stays";

    WebSprite& untouched = add();
    untouched.defaultUrl = "https://farm.test/4";
    settle();
    EXPECT_EQ(widthOf(untouched), 4);
}

TEST_F(WebSpriteTest, ALatePictureDoesntReplaceANewerOne) {
    // Nothing is answered before the release, so the addresses given up are still open when 5 is
    // asked for last.
    web->hold();
    WebSprite& shown = add();
    shown.setSpriteUrl("https://farm.test/3");
    shown.setSpriteUrl("https://farm.test/5");
    shown.setSpriteUrl("https://farm.test/4");
    shown.setSpriteUrl("https://farm.test/5");
    web->release();
    settle();
    EXPECT_EQ(widthOf(shown), 5);
}

TEST_F(WebSpriteTest, AFailedDownloadIsTriedAgainForTheNextWhoWantsIt) {
    LogCapture expected;
    auto online = std::exchange(web->answer, nullptr);
    WebSprite& first = add();
    first.setSpriteUrl("https://farm.test/3");
    settle();
    EXPECT_EQ(widthOf(first), 0);

    web->answer = online;
    WebSprite& second = add();
    second.setSpriteUrl("https://farm.test/3");
    settle();
    EXPECT_EQ(widthOf(second), 3);
}

} // namespace
