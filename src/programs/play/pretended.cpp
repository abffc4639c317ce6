#include "programs/play/pretended.h"

#include "engine/drawing/sprite_library.h"
#include "engine/frame/task.h"
#include "engine/objects/object.h"
#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite_widget.h"
#include "framework/ads/rewarded_ads.h"
#include "framework/ads/rewarded_ads_provider.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "game/scenes/game_scene.h"
#include "programs/play/server_process.h"

#include <fmt/format.h>

#include <memory>
#include <utility>

using namespace engine;
using framework::CallbackSuccess;
using framework::CallbackVoid;

namespace {

class PretendedStore final : public Store {
public:
    explicit PretendedStore(std::string dataFolder) : dataFolder_(std::move(dataFolder)) {}

    bool isAvailable() override { return true; }
    Task<OptionalText> purchase(std::string productId) override {
        Task<bool> confirming = confirm(productId);
        if (co_await confirming) {
            co_return "pretended";
        }
        co_return std::nullopt;
    }

private:
    Task<bool> confirm(const std::string& productId) const {
        const std::string& player = game::Api::Instance().currentPlayer().playerId;
        return runServer({"confirm-purchase", player, productId, "--data", dataFolder_});
    }

    std::string dataFolder_;
};

Task<> playVideo(CallbackSuccess finished) {
    constexpr int length = 5;
    Object& screen = Object::create("video");
    screen.add<UiRoot>();
    screen.add<Panel>().setDepth(game::GameScene::TopMostDepth() + 1);
    auto& wall = Object::create("wall", &screen).add<SpriteWidget>();
    wall.setSprite(findSprite("ui/white"));
    wall.setColour(Colour::fromBytes(24, 18, 44));
    wall.setSize(4000, 1200);
    auto& text = Object::create("text", &screen).add<Label>();
    text.setDepth(1);
    text.setSize(1400, 200);
    text.setFontSize(60);
    for (int left = length; left > 0; --left) {
        text.setText(fmt::format("Here would be a video. {}", left));
        co_await seconds(1);
    }
    screen.destroy();
    finished(true);
}

class PretendedVideos final : public framework::IRewardedAdsProvider {
public:
    bool canEverShow(const framework::JSONObject&) override { return true; }
    bool isVideoAvailable() override { return true; }
    bool isInterstitialAvailable() override { return true; }
    void showVideo(CallbackSuccess finished, CallbackVoid) override {
        playVideo(std::move(finished));
    }
    void showInterstitial(CallbackSuccess finished, CallbackVoid) override {
        playVideo(std::move(finished));
    }
};

} // namespace

void pretendStoreAndVideos(const std::string& dataFolder) {
    platform().store = std::make_shared<PretendedStore>(dataFolder);
    framework::RewardedAds::setProvider(std::make_shared<PretendedVideos>());
}
