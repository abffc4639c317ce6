#include "programs/play/pretended.h"

#include "engine/frame/task.h"
#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "framework/ads/pretended_ads_provider.h"
#include "framework/ads/rewarded_ads.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "programs/play/server_process.h"

#include <memory>
#include <utility>

using namespace engine;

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

} // namespace

void pretendStoreAndVideos(const std::string& dataFolder) {
    platform().store = std::make_shared<PretendedStore>(dataFolder);
    framework::RewardedAds::setProvider(std::make_shared<framework::PretendedAdsProvider>());
}
