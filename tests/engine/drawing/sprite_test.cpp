/*
 * Follows sprites from being drawn in the thread pool to their place in the atlas, and on to when
 * they are dropped. A test that wants to see the time in between holds the mutex which the drawers
 * take, asks for a region, lets go and calls settle() before it expects the finished picture.
 * Other tests cover what the painter leaves out, drawings kept on disk and the room in an atlas.
 */
#include "engine/drawing/sprite.h"

#include "engine/drawing/drawing_cache.h"
#include "engine/drawing/font.h"
#include "engine/drawing/image_file.h"
#include "engine/drawing/painter.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/sprite_library.h"
#include "engine/drawing/sprite_preparation.h"
#include "engine/frame/thread_pool.h"
#include "engine/services/files.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"
#include "support/engine_test.h"

#include <ctime>
#include <filesystem>
#include <mutex>

#include <sys/time.h>

using namespace engine;

namespace {

class SpriteTest : public EngineTest {
public:
    // The drawers use this object's mutex and list, which are destroyed as soon as this body ends.
    ~SpriteTest() override { settle(); } // the pool may still be drawing

    // A red disc, whose drawings are counted.
    Sprite disc(float shown = 1) {
        return Sprite("disc", 100, 100,
                      [this](float scale) {
                          // Blocks while a test holds the mutex, and guards scales against several
                          // drawings at once.
                          std::lock_guard lock(drawing);
                          scales.push_back(scale);
                          return *drawSvg(
                              "<svg width=\"100\" height=\"100\"><circle cx=\"50\" cy=\"50\" "
                              "r=\"40\" fill=\"#ff0000\"/></svg>",
                              scale);
                      },
                      {.shown = shown});
    }
    // In pixels, without the gap around it.
    static int widthOf(const Region& region) {
        // The size is a fraction of the texture, so 0.05 of a width of 2000 is 100 pixels;
        // rounding makes up for what the float lost.
        return static_cast<int>(
            std::lround(region.size.x * static_cast<float>(region.texture->width())));
    }

    std::mutex drawing; // held by a test that wants to see what happens meanwhile
    std::vector<float> scales;
};

TEST_F(SpriteTest, APictureIsDrawnForTheSizeInWhichItIsShown) {
    Sprite sprite = disc(0.4f);
    drawing.lock();
    // Must return at once: drawing on this thread would lock a mutex that it already holds.
    sprite.prepare();
    EXPECT_FALSE(sprite.isReady());
    drawing.unlock();
    settle();
    EXPECT_TRUE(sprite.isReady());
    // Shown at 0.4 it is drawn at 0.5, so it is 50 pixels wide instead of 100.
    EXPECT_EQ(widthOf(sprite.region(0.4f)), 50);
    EXPECT_EQ(scales, std::vector<float>{0.5f}) << "the whole one was never drawn";

    drawing.lock();
    EXPECT_EQ(widthOf(sprite.region(1)), 50) << "it stands in for the large one";
    drawing.unlock();
    settle();
    EXPECT_EQ(widthOf(sprite.region(1)), 100);
    EXPECT_EQ(widthOf(sprite.region(0.4f)), 50);
}

TEST_F(SpriteTest, NoFrameOfAWindowWaitsForPictures) {
    // Without this call the first region() waits for its drawing, as the test of the larger window
    // shows.
    prepareSpritesAhead();
    Sprite sprite = disc();
    drawing.lock();
    EXPECT_FALSE(sprite.region().texture);
    drawing.unlock();
    settle();
    EXPECT_EQ(widthOf(sprite.region()), 100);

    // Nor is everything packed at once.
    std::vector<Sprite> large(4, Sprite("large", 1000, 1000, [this](float) {
                                  std::lock_guard lock(drawing);
                                  return Image(1000, 1000);
                              }));
    auto shown = [&] {
        return std::ranges::count_if(
            large, [](const Sprite& one) { return one.region().texture != nullptr; });
    };
    drawing.lock(); // or a quick pool would have some of them in this frame
    EXPECT_EQ(shown(), 0);
    drawing.unlock();
    settle();
    // By now the drawings are done, but packing is spread over frames; two more have to be enough
    // for the rest.
    EXPECT_LT(shown(), 4);
    step();
    step();
    EXPECT_EQ(shown(), 4);
}

TEST_F(SpriteTest, NobodyNeedsThePixelsOfWhatLiesFarOutsideOfTheWindow) {
    Sprite sprite = disc();
    auto isPaintedAt = [&](float x) {
        DrawList list;
        Painter(list, {}, {}).sprite(sprite, Box::around({x, 500}, {100, 100}), Colour());
        return !list.calls().empty();
    };
    EXPECT_FALSE(isPaintedAt(-900));
    // Has to come before the places below, which draw the disc and fill scales.
    EXPECT_TRUE(scales.empty());
    EXPECT_TRUE(isPaintedAt(-100)) << "about to come into sight";
    EXPECT_TRUE(isPaintedAt(1900));
}

// As behind a loading screen, where the next scene already stands.
TEST_F(SpriteTest, NothingIsDrawnBehindAPictureThatFillsTheWindow) {
    struct Case {
        const char* what;
        std::uint8_t alpha; // of one of its pixels
        Box place;
        float tint;
        std::size_t drawn;
    };
    const Box window{0, 0, 1920, 1080};
    // An opaque picture over the whole window makes what was painted before needless, so one call
    // is left of two. One pixel at 254, one free column or a tint that lets something through is
    // enough to keep both.
    const Case cases[] = {{"fills it", 255, window, 1, 1},
                          {"has a hole", 254, window, 1, 2},
                          {"is too small", 255, {1, 0, 1920, 1080}, 1, 2},
                          {"fades in", 255, window, 0.5f, 2}};
    Sprite behind = disc();
    for (const Case& c : cases) {
        Image pixels(4, 4);
        std::ranges::fill(pixels.pixels, std::uint8_t(255));
        pixels.pixels.back() = c.alpha;
        Sprite picture("picture", pixels);
        DrawList list;
        Painter(list, {}, {}).sprite(behind, Box::around({500, 500}, {100, 100}), Colour());
        Painter(list, {}, {}).sprite(picture, c.place, {1, 1, 1, c.tint});
        EXPECT_EQ(list.calls().size(), c.drawn) << c.what;
    }
}

TEST_F(SpriteTest, ALargerWindowGetsSharperPictures) {
    Sprite sprite = disc();
    EXPECT_EQ(widthOf(sprite.region()), 100) << "what nobody prepared is waited for";
    screen().resize({3840, 2160});
    drawing.lock();
    // The old drawing stands in without a wait until the one of 200 pixels is ready.
    EXPECT_EQ(widthOf(sprite.region(2)), 100);
    drawing.unlock();
    settle();
    EXPECT_EQ(widthOf(sprite.region(2)), 200);
}

// Smoothing mixes the rim of a picture with what can't be seen around it.
TEST_F(SpriteTest, ClearPixelsBesideAPictureHaveItsColourInEverySize) {
    Sprite sprite = disc();
    for (float shown : {1.0f, 0.5f, 0.25f}) {
        settle();
        // Just asks for this size; what it returns may be another one standing in.
        sprite.region(shown);
        settle();
        const Region& region = sprite.region(shown);
        const Texture& texture = *region.texture;
        auto at = [&](int x, int y) {
            return texture.pixels() + (std::ptrdiff_t(y) * texture.width() + x) * 4;
        };
        int rim = 0;
        for (int y = 1; y + 1 < texture.usedHeight(); ++y) {
            for (int x = 1; x + 1 < texture.width(); ++x) {
                // A clear pixel whose right neighbour can be seen, so one at the left rim of the
                // disc. Its red must be there though its alpha is 0.
                if (at(x, y)[3] == 0 && at(x + 1, y)[3] > 0) {
                    ++rim;
                    EXPECT_GT(at(x, y)[0], 200);
                }
            }
        }
        // Without this, finding no rim at all would pass.
        EXPECT_GT(rim, 10);
    }
}

TEST_F(SpriteTest, WhatWasDrawnOnceIsKeptForTheNextStart) {
    std::string folder = testing::TempDir() + "drawings";
    std::filesystem::create_directory(folder);
    std::string drawing = "<svg width=\"9\" height=\"9\"><rect width=\"5\" height=\"5\"/></svg>";
    std::optional<Image> first = drawSvgOnce(drawing, 2, folder);
    ASSERT_TRUE(first);
    // Works while there is just one file; the drawing at scale 1 below adds another.
    std::string kept = std::filesystem::directory_iterator(folder)->path();
    EXPECT_EQ(drawSvgOnce(drawing, 2, folder)->pixels, first->pixels);

    // Blank, but of the same 18 by 18 pixels (9 at scale 2), so getting it back proves that the
    // file was read.
    Image other(18, 18);
    DiskFiles().write(kept, packImage(other));
    EXPECT_EQ(drawSvgOnce(drawing, 2, folder)->pixels, other.pixels) << "taken from there";
    DiskFiles().write(kept, "damaged");
    EXPECT_EQ(drawSvgOnce(drawing, 2, folder)->pixels, first->pixels);
    EXPECT_EQ(drawSvgOnce(drawing, 1, folder)->width, 9);

    // The first belongs to a version of the game that has gone.
    timeval longAgo{.tv_sec = std::time(nullptr) - 61 * 86'400};
    timeval times[] = {longAgo, longAgo};
    ASSERT_EQ(utimes(kept.c_str(), times), 0);
    dropUnusedDrawings(folder);
    EXPECT_FALSE(std::filesystem::exists(kept));
    EXPECT_FALSE(std::filesystem::is_empty(folder));
    std::filesystem::remove_all(folder);
}

TEST_F(SpriteTest, PicturesThatNobodyHoldsMakeRoom) {
    const char* red =
        R"(<svg width="8" height="8"><rect width="8" height="8" fill="#ff0000"/></svg>)";
    platform().resources->replace("sprites/held.svg", red);
    platform().resources->replace("sprites/forgotten.svg", red);
    auto isRed = [](const Region& region) {
        Image pixels = region.texture->read(region);
        return pixels.width == 8 && pixels.height == 8 && pixels.at(4, 4)[0] == 255;
    };
    std::shared_ptr<const Sprite> held = findSprite("held");
    // Nobody but the library holds this one, so it may go when room is needed.
    std::weak_ptr<const Sprite> forgotten = findSprite("forgotten");
    ASSERT_TRUE(isRed(held->region()));
    forgotten.lock()->region();
    // A reference, so once the old pages are gone letter.region still has to lead to the same
    // pixels.
    const fonts::Glyph& letter = fonts::glyph(FontFace::Bold, 'g', 40);
    std::vector<std::uint8_t> drawn = letter.region.texture->read(letter.region).pixels;

    // Doesn't keep the page alive, it just tells when it has gone.
    std::weak_ptr<const void> firstPage = held->texture()->life();
    // Nine pictures of 2000 by 2000 fill the atlas, and after each one keepAtlasSmall() gets a
    // chance to give up old pages and carry over what is held.
    for (int i = 0; i < 9; ++i) {
        atlas().add(Image(2000, 2000));
        keepAtlasSmall();
    }
    waitForPool(); // which reads what is held from the old pages
    EXPECT_EQ(atlas().pages().size(), 1U);
    EXPECT_TRUE(firstPage.expired());
    EXPECT_TRUE(forgotten.expired());
    EXPECT_TRUE(isRed(held->region()));
    EXPECT_EQ(letter.region.texture->read(letter.region).pixels, drawn);
    EXPECT_TRUE(isRed(findSprite("forgotten")->region()));
}

TEST_F(SpriteTest, WhatASceneNeverShowedGoesWithIt) {
    const char* green =
        R"(<svg width="8" height="8"><rect width="8" height="8" fill="#00ff00"/></svg>)";
    platform().resources->replace("sprites/seen.svg", green);
    platform().resources->replace("sprites/unseen.svg", green);
    std::weak_ptr<const Sprite> seen = findSprite("seen");
    std::weak_ptr<const Sprite> unseen = findSprite("unseen");
    seen.lock()->region();
    // A holder protects a sprite even if it was never shown; without one the second call drops it.
    std::shared_ptr<const Sprite> held = unseen.lock();
    forgetUnseenSprites();
    EXPECT_FALSE(unseen.expired());
    held = nullptr;
    forgetUnseenSprites();
    EXPECT_TRUE(unseen.expired());
    EXPECT_FALSE(seen.expired()) << "its place in the atlas would be lost";
}

TEST_F(SpriteTest, AFullAtlasSaysSo) {
    LogCapture log;
    Atlas map(64, true);
    Atlas widgets(64);
    for (int i = 0; i < 4; ++i) {
        map.add(Image(20, 20));
    }
    // Four pictures of 20 go into an atlas of 64 without a word. After a fifth in both atlases
    // there is one message, so just one of them reports it.
    EXPECT_EQ(log.count("An atlas is full"), 0);
    for (int i = 0; i < 5; ++i) {
        widgets.add(Image(20, 20));
    }
    map.add(Image(20, 20));
    EXPECT_EQ(log.count("An atlas is full"), 1);
}

} // namespace
