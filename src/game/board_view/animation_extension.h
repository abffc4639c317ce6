#pragma once

#include "engine/animation/skeletal_clip.h"
#include "engine/sound/sound_clip.h"
#include "engine/values/colour.h"
#include "engine/values/ref.h"
#include "framework/tweens/tween_manager.h"
#include "game/board_view/layer_texture.h"
#include "game/board_view/state_router.h"
#include "match3/features/base/standart_layers.h"

#include <memory>
#include <optional>

namespace game {

class BasicAnimation;
struct ScoreColor;

// What flies off something that goes.
struct Debris {
    SkeletalClip clip;
    Colour colour; // of white bits

    // As colours are mostly written: 0xff8416.
    static constexpr Colour rgb(int colour) {
        return Colour::fromBytes(colour >> 16 & 255, colour >> 8 & 255, colour & 255);
    }
};

// Shows the records of one effect (see boardEffects) in one level. The view binds it once: it gives
// itself, lets it fetch what it needs, and lets it listen to its records.
class AnimationExtension {
public:
    virtual ~AnimationExtension() = default;

    void setAnimation(BasicAnimation& animation);
    virtual void init() {}
    virtual void registerStateListeners(StateRouter&) {}

    // What the view asks of pieces and layers. The first extension with an answer gives it; nothing
    // says that this piece or layer is none of its own.
    virtual TableSprite* createFruit(const Shared<Fruit>&, Point, DrawZone) { return nullptr; }
    virtual const ScoreColor* getFruitColor(const Fruit&) const { return nullptr; }
    virtual std::shared_ptr<const SoundClip> getCreateFruitSound(const Fruit&) const { return {}; }
    virtual std::shared_ptr<const SoundClip> getDetonateFruitSound(const Fruit&) const {
        return {};
    }
    virtual const Debris* getDetonateFruitAnimation(const Fruit&) const { return nullptr; }
    virtual std::optional<LayerTexture> createLayerTexture(Point, int /*layer_id*/,
                                                           int /*layers*/) {
        return {};
    }
    virtual std::optional<LayerTexture> createMultiLayerTexture(Point, int /*layer_id*/,
                                                                const MultiLayer&) {
        return {};
    }

protected:
    BasicAnimation* parent = nullptr;
    Ref<UTweenManager> tween; // the view's
};

} // namespace game
