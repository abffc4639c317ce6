#pragma once

#include "engine/objects/layout_event.h"
#include "engine/ui/sprite_widget.h"
#include "engine/ui/touch.h"

#include <optional>

namespace engine {

// Looks of a button, and the click. The component's own switch is that of the button, and switches
// the collider beside it: clicks on a button that is off go to what lies below.
class Button : public Component, public TouchReceiver {
public:
    static void describe(ComponentClass& c);

    struct Look {
        static void describe(FieldList& f);
        std::shared_ptr<const Sprite> sprite; // without it, that of the normal look
        Colour shade;
        std::optional<Colour> outline; // of all texts on the button
    };

    Ref<SpriteWidget> background; // the one beside it, unless another is named
    Ref<Object> face; // what lies on the button and goes down with it when it is pressed
    float pressDepth = 8;
    Look normal; // without a sprite, the one that its widget has in the layout
    Look hover;
    Look pressed{nullptr, {0.85f, 0.85f, 0.85f, 1}};
    Look disabled{nullptr, {0.6f, 0.6f, 0.6f, 1}};
    LayoutEvent<> clicked;

    // Shows the sprite in every state.
    void setSprite(const std::shared_ptr<const Sprite>& sprite);
    void updateLook();

private:
    void onWake() override;
    void onDisable() override;
    void onSwitched() override;
    void onPress(bool pressed) override;
    void onHover(bool over) override;
    void onClick() override { clicked.Invoke(); }

    SpriteWidget* widget() const;
    void sinkFace(bool down);

    bool isPressed_ = false;
    bool isHovered_ = false;
    bool isFaceDown_ = false;
};

// Sends a click to its delegates and shows nothing: for dark covers and other plain areas. These are
// large enough for whole swipes, which are no clicks.
class ClickArea : public Component, public TouchReceiver {
public:
    static void describe(ComponentClass& c);

    LayoutEvent<> clicked;

private:
    void onDrag(Vec2 pixels) override;
    void onClick() override { clicked.Invoke(); }
};

// On or off, changed by clicks.
class Toggle : public Component, public TouchReceiver {
public:
    static void describe(ComponentClass& c);

    Ref<Object> mark;    // only active while the toggle is on
    Ref<Object> offMark; // only active while it is off
    LayoutEvent<> changed;

    bool value() const { return value_; }
    void setValue(bool value);
    void setValueSilently(bool value);

private:
    void onWake() override { setValueSilently(value_); }
    void onClick() override { setValue(!value_); }

    bool value_ = false;
};

} // namespace engine
