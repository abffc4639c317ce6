#include "engine/ui/ui_tree.h"

#include "engine/drawing/camera.h"
#include "engine/drawing/painter.h"
#include "engine/drawing/screen.h"
#include "engine/ui/collider.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite_widget.h"
#include "engine/ui/widget.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"

#include <algorithm>
#include <compare>
#include <memory>

namespace engine {

namespace {

// Among equal depths the order in the tree counts.
struct Place {
    int panelDepth = 0;
    int panel = 0;
    int depth = 0;
    int order = 0;
    friend auto operator<=>(const Place&, const Place&) = default;
};

// What is known at a point of the tree from all that stands above it.
struct Above {
    int panelDepth = 0;
    int panel = 0;
    float alpha = 1;
    const Clip* clip = nullptr;
};

struct Shown {
    Place place;
    const Widget* widget;
    float alpha;
    const Clip* clip;
};

struct Touchable {
    Place place;
    Object* object;
};

// One look at the tree through one camera. It keeps its memory from frame to frame.
class Look {
public:
    void begin(const Camera& camera) {
        camera_ = &camera;
        toWindow_ = camera.toWindow();
        shown.clear();
        touched = {};
        usedClips_ = 0;
        order_ = 0;
        panels_ = 0;
        for (UiRoot* root : uiTree().roots) {
            visit(root->object(), {});
        }
    }

    std::vector<Shown> shown;
    Touchable touched{};
    const Vec2* touch = nullptr; // in window pixels; without it, nobody asks

private:
    void visit(Object& object, Above above) {
        bool seen = camera_->sees(object.layer());
        const Widget* widget = nullptr;
        const BoxCollider* collider = nullptr;
        for (Component* component : object.components()) {
            auto* rectangle = dynamic_cast<Rectangle*>(component);
            if (!rectangle || !rectangle->isRunning()) {
                continue;
            }
            if (auto* anchored = dynamic_cast<AnchoredRectangle*>(rectangle)) {
                above.alpha *= anchored->alpha();
                if (auto* panel = dynamic_cast<Panel*>(anchored)) {
                    enter(*panel, above);
                } else {
                    widget = static_cast<Widget*>(anchored);
                }
            } else if (auto* touchable = dynamic_cast<BoxCollider*>(rectangle)) {
                collider = touchable;
            }
        }
        Place place{above.panelDepth, above.panel, widget ? widget->depth() : 0, ++order_};
        std::size_t firstBelow = shown.size();
        if (widget && seen) {
            shown.push_back({place, widget, above.alpha, above.clip});
        }
        for (Object* child : object.children()) {
            if (child->isActive()) {
                visit(*child, above);
            }
        }
        if (touch && collider && seen &&
            (isTouched(object, collider->box(), above.clip) ||
             (collider->withPictures && isPictureTouched(firstBelow)))) {
            if (!widget) {
                place.depth = lowestDepth(firstBelow, place.panel);
            }
            if (!touched.object || touched.place < place) {
                touched = {place, &object};
            }
        }
    }

    void enter(const Panel& panel, Above& above) {
        above.panelDepth = panel.depth();
        above.panel = ++panels_;
        if (panel.clipping() != Clipping::None) {
            if (usedClips_ == clips_.size()) {
                clips_.push_back(std::make_unique<Clip>());
            }
            Clip& clip = *clips_[usedClips_++];
            clip = Clip(panel.box(), toWindow_ * Affine2(panel.object().toWorld()),
                        panel.clipping() == Clipping::Outside, above.clip);
            above.clip = &clip;
        }
    }

    bool isTouched(const Object& object, const Box& box, const Clip* clip) const {
        return Clip(box, toWindow_ * Affine2(object.toWorld()), false, clip).shows(*touch);
    }

    // A text is the picture of its letters.
    bool isPictureTouched(std::size_t from) const {
        for (std::size_t i = from; i < shown.size(); ++i) {
            const Widget& widget = *shown[i].widget;
            auto* picture = dynamic_cast<const SpriteWidget*>(&widget);
            auto* text = dynamic_cast<const Label*>(&widget);
            Box box = picture && picture->sprite() ? widget.box()
                      : text ? Box::around(widget.box().centre(), text->printedSize())
                             : Box();
            if (shown[i].alpha > 0 && isTouched(widget.object(), box, shown[i].clip)) {
                return true;
            }
        }
        return false;
    }

    // A collider without a widget of its own stands with the lowest of those below it.
    int lowestDepth(std::size_t from, int panel) const {
        int lowest = 0;
        bool found = false;
        for (std::size_t i = from; i < shown.size(); ++i) {
            if (shown[i].place.panel == panel) {
                lowest = found ? std::min(lowest, shown[i].place.depth) : shown[i].place.depth;
                found = true;
            }
        }
        return lowest;
    }

    const Camera* camera_ = nullptr;
    Affine2 toWindow_;
    std::vector<std::unique_ptr<Clip>> clips_;
    std::size_t usedClips_ = 0;
    int order_ = 0;
    int panels_ = 0;
};

ProcessValue<UiTree> tree;
ProcessValue<Look> look;

} // namespace

UiTree& uiTree() { return *tree; }

void drawUi(const Camera& camera, DrawList& to) {
    look->touch = nullptr;
    look->begin(camera);
    std::vector<Shown>& shown = look->shown;
    std::sort(shown.begin(), shown.end(),
              [](const Shown& a, const Shown& b) { return a.place < b.place; });
    Affine2 toWindow = camera.toWindow();
    for (const Shown& next : shown) {
        if (next.alpha > 0) {
            Painter painter(to, toWindow, next.widget->object().toWorld(), next.alpha, next.clip);
            attempt([&] { next.widget->draw(painter); });
        }
    }
}

Object* touchedObject(Vec2 pixel) {
    Vec2 inWindow{pixel.x, screen().size.y - pixel.y};
    const std::vector<Camera*>& cameras = Camera::all();
    for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera) {
        look->touch = &inWindow;
        look->begin(**camera);
        if (look->touched.object) {
            return look->touched.object;
        }
    }
    return nullptr;
}

} // namespace engine
