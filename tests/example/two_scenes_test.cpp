/*
 * Lets one set of services live through a change of scenes. The fixture puts two small layouts in
 * place of files, and change swaps one for the other while the services, loaded once, stay. A
 * video started in the first scene then ends in the second, which shows whom the services turn to
 * for the cover and whether the reward still arrives.
 */
#include "bootstrap/components.h"
#include "bootstrap/host/skelder_scene.h"
#include "bootstrap/videos/rewarded_video.h"
#include "engine/scenes/scene.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/services/web.h"
#include "example/garden_scene.h"
#include "example/services.h"
#include "framework/loading/loading_task_runner.h"
#include "support/engine_test.h"
#include "support/scripted_videos.h"

namespace example {
namespace {

// What the services know of a game with several scenes. It stays while they come and go.
class TwoScenesApi final : public ISkelderGameApi {
public:
    // Looked up at every call, so the services follow a change of scenes. A scene has to be open.
    IGameScene& activeScene() override { return *Object::findAnywhere<SkelderScene>(); }
    ISubjectContext& context() override { return player_; }
    std::string playerId() const override { return "somebody"; }

private:
    ManualSubjectContext player_;
};

class TwoScenesTest : public EngineTest {
public:
    TwoScenesTest() {
        registerBootstrapComponents();
        auto web = std::make_shared<ScriptedWeb>();
        web->answer = [](const WebRequest&) -> WebAnswer {
            return {.body = R"({ "time": 1700000000000, "settings": {} })"};
        };
        platform().web = web;
        RewardedAds::setProvider(videos);
        for (const char* name : {"Meadow", "Kitchen"}) {
            // The cover starts inactive, so it is seen only when somebody asks for it.
            platform().resources->replace(std::string("layouts/") + name + ".json", R"({
                "SkelderScene": { "cover": "busy", "toast": "words", "toastText": "words" },
                "children": [{ "name": "busy", "active": false }, { "name": "words", "Label": {} }]
            })");
        }
    }
    void change(const char* scene) {
        if (auto* old = Object::findAnywhere<SkelderScene>()) {
            // The old scene goes first, so that a later search cannot find it instead of the new
            // one.
            old->object().destroy();
        }
        openScene(scene);
        play(1);
    }
    void watchVideo() {
        RewardedVideoViewer<>::Instance().showVideoRoute(
            SkelderAnalyticsReferrer::create(Placement::Garden, "vegetables", 30),
            [this](bool isWatched) { watched += isWatched ? 1 : 0; });
        play(1);
    }
    static bool isCovered() {
        return Object::findAnywhere<SkelderScene>()->object().findChild("busy")->isActive();
    }

    std::shared_ptr<ScriptedVideos> videos = std::make_shared<ScriptedVideos>();
    int watched = 0;
};

TEST_F(TwoScenesTest, ServicesAreLoadedOnceAndServeBoth) {
    change("Meadow");
    LoadingTaskRunner::run(loadServices(std::make_shared<TwoScenesApi>()));
    play(5);
    watchVideo();
    EXPECT_TRUE(isCovered());
    change("Kitchen");
    auto& kitchen = *Object::findAnywhere<SkelderScene>();
    // The kitchen's cover now has a reason of its own. The end of the video from the meadow must
    // not take that away, so it stays until hide is called.
    kitchen.show(); // waits for something of its own
    videos->finish(true);
    play(1);
    EXPECT_EQ(watched, 1);
    EXPECT_TRUE(isCovered());
    kitchen.hide();
    EXPECT_FALSE(isCovered());
    watchVideo();
    EXPECT_TRUE(isCovered()) << "this one waits for its own video";
}

} // namespace
} // namespace example
