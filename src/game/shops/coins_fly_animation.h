#pragma once

#include "engine/animation/skeletal_clip.h"
#include "engine/frame/task.h"
#include "engine/objects/component.h"
#include "engine/scenes/template.h"
#include "engine/sound/sound_clip.h"
#include "engine/values/vector.h"
#include "framework/signals/signals.h"
#include "game/assets/table_sprite.h"

#include <memory>
#include <vector>

namespace engine {
class Panel;
}

namespace game {

// Five coins that fly in a curve from where they were won to their counter.
class CoinsFlyAnimation final : public Component {
public:
    static void describe(ComponentClass& c);

    struct Params {
        int startSize = 60;
        int endSize = 100;
        int depth = 1000;
        Vec2 maxPos; // in the middle of the curve, within the zone
    };
    void init(Params params) { params_ = params; }
    void fly();
    void stop(); // takes back the coins that are in the air

    // Each coin that lands: 0, and 100 for the last one.
    SignalInt signalOnPartOfCoinsFinishedFlying;

private:
    Task<> launch();
    void launchCoin(int index);
    Vec2 inZone(const Object& place) const;

    Params params_;
    Ref<Panel> animationZone_;
    Template prefabTableSprite_;
    SkeletalClip coinsClip_;
    std::shared_ptr<const SoundClip> soundCollectCoins_;
    Ref<Object> coinsFlyFrom_;
    Ref<Object> coinsFlyTo_;
    std::vector<TableObject> coins_;
};

} // namespace game
