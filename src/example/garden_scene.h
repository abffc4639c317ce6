#pragma once

#include "bootstrap/host/skelder_scene.h"
#include "engine/values/event.h"

namespace example {
using namespace bootstrap;

enum class Placement { Garden }; // where videos are offered

// The whole game: beds to press, a shed with tools to buy, and a gift once a day.
class GardenScene final : public SkelderScene {
public:
    // Starts the game, on whatever platform() is.
    static void open();
    static void describe(ComponentClass& c);

    // The player has them at once, and sees them fly from there to the counter.
    Task<> gather(int vegetables, const Object& from);

private:
    void onStart() override { begin(); }
    Task<> begin();

    void lookForGift();
    Task<> offerGift();
    void takeGift() { giftTaken_.Invoke(); }
    void watchVideo();

    Ref<ConsumableAutoUpdate> counter_;
    Ref<TabSwitcher> tabs_;
    Ref<BackOverlay> overlay_;
    Ref<Object> gift_;
    Event<> giftTaken_;
    std::shared_ptr<RoutesLocker> routes_;
};

} // namespace example
