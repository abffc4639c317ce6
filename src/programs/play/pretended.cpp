#include "programs/play/pretended.h"

#include "engine/frame/task.h"
#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "framework/ads/pretended_ads_provider.h"
#include "framework/ads/rewarded_ads.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "game/shops/payments_manager.h"
#include "programs/play/server_process.h"

#include <memory>
#include <utility>

using namespace engine;

namespace {

class PretendedStore final : public Store {
public:
    explicit PretendedStore(std::string dataFolder) : dataFolder_(std::move(dataFolder)) {}

    bool isAvailable() override { return true; }
    void registerProducts(const std::string& prefix, const std::vector<std::string>& ids) override {
        const Decimal forADollar = 360;
        for (const std::string& id : ids) {
            const game::InAppProduct* product =
                game::PaymentsManager::Instance().getInAppProduct(id);
            Decimal price = (product->virtualPrice.amount * forADollar / 10).rounded(0) * 10;
            products_.set(id, {.storeId = prefix + id, .price = price, .currency = "HUF"});
        }
    }
    const Product* findProduct(const std::string& productId) override {
        auto found = products_.find(productId);
        return found == products_.end() ? nullptr : &found->second;
    }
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
    OrderedMap<std::string, Product> products_;
};

} // namespace

void pretendStoreAndVideos(const std::string& dataFolder) {
    platform().store = std::make_shared<PretendedStore>(dataFolder);
    framework::RewardedAds::setProvider(std::make_shared<framework::PretendedAdsProvider>());
}
