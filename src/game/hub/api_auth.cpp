#include "game/hub/api_auth.h"

#include "engine/ui/touch.h"
#include "engine/values/process_value.h"
#include "framework/loading/load_template.h"
#include "framework/loading/loading_task_list.h"
#include "framework/time/each_second.h"
#include "game/analytics/analytics_manager.h"
#include "game/board_view/basic_animation.h"
#include "game/boosters/booster_manager.h"
#include "game/farm/growth/experience_manager.h"
#include "game/farm/map/map_config.h"
#include "game/farm/rules_manager.h"
#include "game/farm/world/world_holder.h"
#include "game/hub/ensure_terms_of_service_route.h"
#include "game/hub/forget_farm.h"
#include "game/hub/launcher.h"
#include "game/hub/load_game.h"
#include "game/level/starting_booster_reward_manager.h"
#include "game/lives/life_manager.h"
#include "game/path/bonus_collection_manager.h"
#include "game/piggy_bank/piggy_event_manager.h"
#include "game/player/api.h"
#include "game/player/api_loading.h"
#include "game/player/api_online.h"
#include "game/player/level_effort.h"
#include "game/player/level_manager.h"
#include "game/player/player.h"
#include "game/sales/sale_manager.h"
#include "game/scenes/loading_scene.h"
#include "game/shops/coins_manager.h"
#include "game/shops/crystals_manager.h"
#include "game/shops/payments_manager.h"
#include "game/shops/pricelist_manager.h"
#include "game/social/friends_manager.h"
#include "game/social/requests_manager.h"
#include "game/social/social.h"
#include "game/social/social_ensure_profiles_merged_route.h"
#include "game/videos/interstitial_manager.h"
#include "game/videos/rewarded_video_manager.h"
#include "game/wheel/daily_bonus_manager.h"

namespace game {

namespace {

struct SocialNetwork {
    bool isSupported = false;
    std::optional<SocialAuthData> login;
};
ProcessValue<SocialNetwork> social;

template <class... Managers> void reloginAll() { (Managers::relogin(), ...); }

Task<> checkSocialNetworkStatus() {
    SocialAuthenticate& network = SocialAuthenticate::Instance();
    Task<bool> starting = network.initSDK();
    social->isSupported = co_await starting;
    if (social->isSupported) {
        Task<SocialAuthenticate::Login> asking = network.isLoggedIn();
        social->login = co_await asking;
    }
}

// Nothing is sent before the player has accepted the terms.
LoadingTaskPtr getServerConnectionTasks() {
    auto list = std::make_shared<LoadingTaskList>();
    list->addTask(EnsureTermsOfServiceRoute::showConsentLoadingTask(), 1);
    list->addTask(ApiOnline::loadingCheckOnline(), 49);
    list->addTask(SocialEnsureProfilesMergedRoute::getSocialEnsureProfileMergedLoadingTask(), 1);
    list->addTask(LoadingTaskSimple::create([](CallbackVoid done) {
                      ApiLoading::performApiAuth(ApiAuth::fbData(), std::move(done));
                  }),
                  49);
    list->addTask(FriendsManager::getLoadFriendsInBackgroundTask(), 1);
    return list;
}

LoadingTaskPtr getResourcesParallelTasks() {
    auto list = std::make_shared<LoadingTaskList>();
    list->addTask(std::make_shared<LoadingTaskParallel>(WorldHolder::Instance().getLoadingTask(),
                                                        LoadGame::getPrefabLoadingTask()),
                  70);
    list->addTask(RulesManager::getLoadingTask(), 5);
    list->addTask(createLoadTemplate("ChooseLevelScene"), 5);
    list->addTask(BasicAnimation::loadAnimations(), 5);
    list->addTask(MapConfig::getPicturesLoadingTask(), 15);
    return list;
}

LoadingTaskPtr getLoadingTask(LoadingTaskPtr finalTask) {
    auto list = std::make_shared<LoadingTaskList>();
    list->addTask(Launcher::getLoadingTask(), 9);
    list->addTask(std::make_shared<LoadingTaskParallel>(getServerConnectionTasks(),
                                                        getResourcesParallelTasks()),
                  51);
    list->addTask(LoadGame::getInitGameTask(), 10);
    list->addTask(LoadGame::getPostConsentTask(), 10);
    list->addTask(std::move(finalTask), 20);
    return list;
}

// As soon as no scene is on its way. Whoever gets there first, such as a reset, leaves nothing to do.
Task<> beginForSomebodyElse() {
    std::shared_ptr<Api> former = Api::Instance().shared_from_this();
    do {
        co_await nextFrame();
    } while (!uiTouches().isEnabled() || dynamic_cast<LoadingScene*>(GameScene::activeScene()));
    if (former.get() != &Api::Instance()) {
        co_return;
    }
    std::optional<Player> next = ApiOnline::offlinePlayer();
    if (next && next->level.empty() && next->completedTasks.empty()) {
        forgetFarm();
    }
    ApiAuth::reAuthenticateWithSameData(LoadGame::getOpenFirstSceneTask(), [] {});
}

} // namespace

void ApiAuth::startAuth(LoadingTaskPtr finalTask, CallbackVoid callback) {
    Api::signalSomebodyElse().AddListener(
        [] { EachSecond::startCoroutine(beginForSomebodyElse()); });
    auto list = std::make_shared<LoadingTaskList>();
    list->addTask(LoadingTaskCoroutineSimple::create(checkSocialNetworkStatus), 0);
    list->addTask(getLoadingTask(std::move(finalTask)), 100);
    LoadingScene::executeLoadingTaskInteractive(list, std::move(callback));
}

void ApiAuth::reAuthenticateWithSameData(LoadingTaskPtr finalTask, CallbackVoid callback) {
    Api::relogin();
    reloginAll<BoosterManager, CoinsManager, PiggyEventManager, ExperienceManager, CrystalsManager,
               FriendsManager, RequestsManager, LevelManager, LevelEffort, LifeManager,
               PaymentsManager, AnalyticsManager, DailyBonusManager, SaleManager, PricelistManager,
               BonusCollectionManager, RewardedVideoManager, InterstitialManager,
               StartingBoosterRewardManager>();
    LoadingScene::executeLoadingTaskInteractive(getLoadingTask(std::move(finalTask)),
                                                std::move(callback));
}

bool ApiAuth::isSocialSupported() { return social->isSupported; }
const std::optional<SocialAuthData>& ApiAuth::fbData() { return social->login; }
void ApiAuth::makeSocialLoggenIn(SocialAuthData data) { social->login = std::move(data); }
void ApiAuth::makeSocialLoggedOut() { social->login.reset(); }

} // namespace game
