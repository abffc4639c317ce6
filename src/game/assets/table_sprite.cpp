#include "game/assets/table_sprite.h"

#include "engine/animation/clip_view.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/sprite_widget.h"

#include <utility>

namespace game {

void TableSprite::describe(ComponentClass& c) { c.required("node", &TableSprite::node); }

void TableSprite::setSpriteName(std::shared_ptr<const FeatureSprite> shown) {
    if (activeSpriteName_ != shown) {
        activeSpriteName_ = std::move(shown);
        updateSprite();
    }
}

void TableSprite::setDepth(int depth) {
    if (std::exchange(activeDepth_, depth) != depth) {
        updateDimensions();
    }
}

void TableSprite::setWidth(int width) {
    if (std::exchange(width_, width) != width) {
        updateDimensions();
    }
}

void TableSprite::setHeight(int height) {
    if (std::exchange(height_, height) != height) {
        updateDimensions();
    }
}

void TableSprite::setFixedAspect(bool isFixedAspect) {
    if (sprite_) {
        sprite_->setFixedAspect(isFixedAspect);
    }
}

void TableSprite::updateSprite() {
    if (!activeSpriteName_) {
        if (sprite_) {
            sprite_->setSprite(nullptr);
        }
        if (clipRenderer_) {
            clipRenderer_->setClip({});
        }
    } else if (activeSpriteName_->type == FeatureSprite::Type::Sprite) {
        activateSprite();
    } else {
        activateClip();
    }
    updateDimensions();
}

void TableSprite::activateSprite() {
    sprite_ = &makeWidgetActive<SpriteWidget>();
    sprite_->setSprite(activeSpriteName_->sprite);
    if (activeSpriteName_->sprite) {
        object().setName(activeSpriteName_->sprite->name());
    }
}

void TableSprite::activateClip() {
    const SkeletalClip& clip = activeSpriteName_->skeletalAnimation;
    if (clip.isValid()) {
        object().setName(clip.name());
    }
    clipRenderer_ = &makeWidgetActive<ClipWidget>();
    clipRenderer_->setClip(clip);
    if (activeSpriteName_->mode == FeatureSprite::AnimationMode::PlayClipOnce) {
        clipRenderer_->playOnce();
    } else if (activeSpriteName_->mode == FeatureSprite::AnimationMode::PlayInfinite) {
        clipRenderer_->playLooped();
    }
}

template <class T> T& TableSprite::makeWidgetActive() {
    Widget* present = object().find<Widget>();
    if (T* fits = dynamic_cast<T*>(present)) {
        activeWidget_ = fits;
        return *fits;
    }
    sprite_ = nullptr;
    clipRenderer_ = nullptr;
    if (present) {
        object().remove(*present);
    }
    T& made = object().add<T>();
    activeWidget_ = &made;
    return made;
}

void TableSprite::updateDimensions() {
    if (!activeWidget_) {
        activeWidget_ = object().find<Widget>();
    }
    if (activeWidget_) {
        activeWidget_->setDepth(activeDepth_);
        activeWidget_->setSize(width_, height_);
    }
}

} // namespace game
