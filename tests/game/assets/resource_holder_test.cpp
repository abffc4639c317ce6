#include "game/assets/resource_holder.h"

#include "engine/drawing/sprite.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"
#include "framework/loading/loading_task.h"
#include "support/engine_test.h"

#include <fmt/format.h>

using namespace game;

namespace {

class ResourceHolderTest : public EngineTest {
public:
    ResourceHolderTest() {
        for (const char* file : {"field", "night"}) {
            platform().resources->replace(fmt::format("sprites/backgrounds/{}.svg", file),
                                          R"(<svg width="10" height="10"/>)");
        }
        holder->addFile("res/Levels/levelbackground/field.png");
        holder->addFile("res/Levels/levelbackground/night.old.png");
    }
    void load() {
        percents.clear();
        holder->getLoadTask()->start([this](std::int32_t value) { percents.push_back(value); },
                                     [this] { ++done; });
    }

    std::shared_ptr<ResourceHolder> holder = std::make_shared<ResourceHolder>();
    std::vector<std::int32_t> percents;
    int done = 0;
};

TEST_F(ResourceHolderTest, LoadsWhatIsMissingAndGivesItBack) {
    load();
    settle();
    EXPECT_EQ(done, 1);
    EXPECT_EQ(percents.front(), 50);
    EXPECT_EQ(percents.back(), 100);
    std::weak_ptr<const Sprite> field = holder->getTexture("res/Levels/levelbackground/field.png");
    EXPECT_TRUE(field.lock());
    EXPECT_TRUE(holder->getTexture("res/Levels/levelbackground/night.old.png"))
        << "names end at their first point";

    load();
    EXPECT_EQ(done, 2) << "nothing is left to wait for";
    holder->unload();
    EXPECT_FALSE(field.lock()) << "its memory is free again";
    holder->loadSync();
    EXPECT_TRUE(holder->getTexture("res/Levels/levelbackground/field.png"));
}

TEST_F(ResourceHolderTest, DropsWhatWasUnloadedMeanwhile) {
    load();
    holder->unload();
    settle();
    EXPECT_EQ(done, 1) << "whoever waits goes on";
    EXPECT_FALSE(holder->getTexture("res/Levels/levelbackground/field.png"));
}

TEST_F(ResourceHolderTest, GoesOnWithoutAMissingPicture) {
    holder->addFile("res/Levels/levelbackground/none.png");
    LogCapture log;
    load();
    settle();
    EXPECT_EQ(done, 1);
    EXPECT_TRUE(log.has("Can't load texture=res/Levels/levelbackground/none.png"));
    EXPECT_TRUE(holder->getTexture("res/Levels/levelbackground/field.png"));
}

} // namespace
