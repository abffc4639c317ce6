#pragma once

#include "engine/objects/component.h"
#include "engine/scenes/template.h"
#include "engine/sound/sound_clip.h"
#include "framework/signals/callbacks.h"
#include "game/fwd.h"

#include <memory>
#include <string>

namespace game {

// "+12", on its way to the counter of experience.
class ExperienceLabel final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<Label> label;
    std::string prefix = "+";

    void setExperience(int quantity);
};

class CrystalsFlyingLabel final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<Label> label;
    std::string prefix = "+";
    std::shared_ptr<const SoundClip> soundCrystalsFly;

    void setCrystals(int quantity);
};

// What the farm yields rises from there to the counters: experience, the product, crystals, one
// after another.
class ExperienceFlyAnimation final : public Component {
public:
    static void describe(ComponentClass& c);

    using Icon = std::shared_ptr<const Sprite>;

    // What isn't there doesn't fly. The callback comes when all have arrived.
    void fly(const Object& from, int experience, int crystals, Icon product, CallbackVoid callback);
    void flyExperienceWithProduct(const Object& from, int experience, Icon product) {
        fly(from, experience, 0, std::move(product), {});
    }

    // Each answers how many seconds after its delay it arrives.
    float flyExperience(float delay, int quantity, const Object& from);
    float flyCrystals(float delay, int quantity, const Object& from);
    float flyProduct(float delay, Icon product, const Object& from);

private:
    Object& create(const Template& prefab, const Object& from) const;
    float startFlying(Object& flying, const Ref<Object>& to, float delay);

    Template prefabExperienceLabel_;
    Template prefabFlyingIcon_;
    Template prefabCrystalsLabel_;
    Ref<UTweenManager> tween_;
    Ref<Object> experienceFlyTo_;
    Ref<Object> productFlyTo_; // without these two, that of experience
    Ref<Object> crystalsFlyTo_;
};

} // namespace game
