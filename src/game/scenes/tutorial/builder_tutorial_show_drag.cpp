#include "game/scenes/tutorial/builder_tutorial_show_drag.h"

#include "engine/drawing/camera.h"
#include "engine/drawing/screen.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/rectangle.h"
#include "engine/ui/sprite_widget.h"
#include "framework/tweens/tween_manager.h"

namespace game {

void BuilderTutorialShowDrag::describe(ComponentClass& c) {
    c.required("tween", &BuilderTutorialShowDrag::tween_);
    c.required("highlightNode", &BuilderTutorialShowDrag::highlightNode_);
    c.required("mouseNode", &BuilderTutorialShowDrag::mouseNode_);
    c.required("mouseLoadIcon", &BuilderTutorialShowDrag::mouseLoadIcon_);
}

void BuilderTutorialShowDrag::setMouseLoad(const std::shared_ptr<const Sprite>& sprite) {
    mouseLoadIcon_->setSprite(sprite);
}

void BuilderTutorialShowDrag::stopAnimation() {
    from_ = to_ = nullptr;
    for (const Ref<UTweenable>& node : {highlightNode_, mouseNode_}) {
        tween_->stopAllActions(node);
        node->object().setActive(false);
    }
}

void BuilderTutorialShowDrag::startNewAnimation(const Object& from, const Object& to) {
    if (from_.get() != &from || to_.get() != &to || shownIn_ != screen().size) {
        stopAnimation();
        shownIn_ = screen().size;
        from_ = &from;
        to_ = &to;
        showOnce();
    }
}

void BuilderTutorialShowDrag::showOnce() {
    if (!from_ || !to_) {
        stopAnimation();
        return;
    }
    Vec2 start = placeOver(*from_, object());
    Vec2 end = placeOver(*to_, object());
    float scale = boxIn(&object(), *from_, {0, 0, 1, 1}).width(); // less in a narrow window
    for (const Ref<UTweenable>& node : {highlightNode_, mouseNode_}) {
        node->object().setActive(true);
        node->setPosition(start);
        node->setScale({scale, scale});
        node->setAlphaWidget(1);
    }
    tween_->runAction(mouseNode_,
                      DelayTime(0.3f)
                          ->then(MoveTo((end - start).length() / MOVE_SPEED + 0.3f, end))
                          ->then(FadeToWidget(0.6f, 0))
                          ->then(DelayTime(1))
                          ->then(CallFunc([this] { showOnce(); })));
    tween_->runAction(mouseNode_, DelayTime(0.39f)->then(FadeToWidget(0.1f, 0.7f)));
    tween_->runAction(highlightNode_, FadeToWidget(1.5f, 0));
}

} // namespace game
