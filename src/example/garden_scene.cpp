/*
 * Runs the garden from start to play. open() registers the components and opens the scene; begin()
 * loads the services and only then sets up the routes and the checks made each second. Gifts,
 * videos and beds all pay out through gather(), which fills the basket and shows the flight to the
 * counter.
 */
#include "example/garden_scene.h"

#include "bootstrap/components.h"
#include "bootstrap/signals/routes_locker.h"
#include "bootstrap/signals/subject_generators.h"
#include "bootstrap/time/backend_time.h"
#include "bootstrap/ui/back_overlay.h"
#include "bootstrap/ui/tab_switcher.h"
#include "bootstrap/videos/rewarded_video.h"
#include "engine/objects/field_kinds.h"
#include "engine/scenes/scene.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "example/bed.h"
#include "example/offer.h"
#include "example/services.h"
#include "example/vegetable_counter.h"
#include "framework/loading/loading_task_runner.h"

namespace example {

void GardenScene::open() {
    registerBootstrapComponents();
    registerComponents<GardenScene, Bed, Offer, VegetableCounter>();
    KeyValue::setPrefix("garden");
    platform().resources->putPartFirst("garden"); // its layouts
    openScene("GardenScene");
}

void GardenScene::describe(ComponentClass& c) {
    SkelderScene::describe(c);
    c.required("counter", &GardenScene::counter_);
    c.required("tabs", &GardenScene::tabs_);
    c.required("overlay", &GardenScene::overlay_);
    c.required("gift", &GardenScene::gift_);
    c.operation("takeGift", &GardenScene::takeGift);
    c.operation("watchVideo", &GardenScene::watchVideo);
}

Task<> GardenScene::begin() {
    show();
    Task<> loading = LoadingTaskRunner::run(loadServices(api("gardener")));
    co_await loading;
    hide();
    auto& context = object().findOrAdd<RootSubjectContext>();
    // Must exist before the subscription below, because lookForGift uses it without a check.
    routes_ = std::make_shared<RoutesLocker>(context);
    routes_->addPlanActionLastAsync(
        "greeting", [this] { return say("Good morning! The carrots are ripe: pull them out."); });
    SubjectGenerators::eachSecond().subscribe(context, bind(this, &GardenScene::lookForGift));
    SubjectGenerators::eachSecond().subscribe(context, [] { KeyValue::flush(); }); // if it crashes
}

void GardenScene::lookForGift() {
    // This runs each second, so a gift that is already planned must not be planned again. Without
    // a valid time no new day can be told, and nothing is offered.
    if (BackendTime::isTimeValid() && !routes_->isPlanned("gift") &&
        BackendTimeExtensions::isNewDaySince(BackendTimeExtensions::readTime("gift"))) {
        routes_->addPlanActionLastAsync("gift", [this] { return offerGift(); });
    }
}

Task<> GardenScene::offerGift() {
    BackendTime today = BackendTime::BackendNow(); // he may take it when nobody knows the time
    overlay_->show();
    gift_->setActive(true);
    Task<> taking = nextRaise(giftTaken_);
    co_await taking;
    // Written only once the gift is taken: whoever quits before that is offered it again. The day
    // is that of the offer, so taking it after midnight leaves the new day's gift open.
    BackendTimeExtensions::writeTime("gift", today);
    gather(10, *gift_);
    gift_->setActive(false);
    overlay_->hide();
}

void GardenScene::watchVideo() {
    RewardedVideoViewer<>::Instance().showVideoRoute(
        SkelderAnalyticsReferrer::create(Placement::Garden, "vegetables", 30),
        [garden = Ref<GardenScene>(this)](bool isWatched) {
            // The video may outlast the scene, so the garden is held by a Ref and tested before
            // use. Without it the reward goes straight into the basket, with no flight.
            if (isWatched && garden) {
                garden->gather(30, garden->object());
            } else if (isWatched) { // and has left the garden meanwhile
                Basket::add("vegetables", 30);
            }
        });
}

Task<> GardenScene::gather(int vegetables, const Object& from) {
    ManualSubjectContext flight;
    // The lock on the tabs is tied to `flight`, which lives in this coroutine until the vegetables
    // have landed.
    tabs_->lockSwitch(flight);
    Task<> flying = counter_->flyFrom(from, vegetables);
    // Before the wait, so that leaving in mid-flight costs the player nothing.
    Basket::add("vegetables", vegetables);
    co_await flying;
}

} // namespace example
