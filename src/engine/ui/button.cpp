/*
 * Turns touches into looks and events for three kinds of touchable components. A button keeps its
 * pressed and hovered flags, and each change runs through updateLook(), which derives sprite,
 * shade, outline and the place of the face from them. A click area drops clicks that have become
 * swipes. A toggle keeps a value, shows it by its marks and reports it only when it really
 * changes.
 */
#include "engine/ui/button.h"

#include "engine/drawing/screen.h"
#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/collider.h"
#include "engine/ui/label.h"

namespace engine {

namespace {

constexpr float swipeDistance = 40.0f / 1080; // in shares of the screen's height

} // namespace

void Button::Look::describe(FieldList& f) {
    f.optional("sprite", &Look::sprite);
    f.optional("shade", &Look::shade);
    f.optional("outline", &Look::outline);
}

void Button::describe(ComponentClass& c) {
    c.needs<BoxCollider>();
    c.optional("background", &Button::background);
    c.optional("face", &Button::face);
    c.optional("pressDepth", &Button::pressDepth);
    c.optional("normal", &Button::normal);
    c.optional("hover", &Button::hover);
    c.optional("pressed", &Button::pressed);
    c.optional("disabled", &Button::disabled);
    c.optional("onClick", &Button::clicked);
}

void Button::setSprite(const std::shared_ptr<const Sprite>& sprite) {
    for (Look* look : {&normal, &hover, &pressed, &disabled}) {
        look->sprite = sprite;
    }
    updateLook();
}

void Button::onWake() {
    const SpriteWidget* shown = widget();
    if (shown && !normal.sprite && (hover.sprite || pressed.sprite || disabled.sprite)) {
        normal.sprite = shown->sprite(); // to which it comes back
    }
    // A button that is off from the start has to switch its collider off too.
    if (!enabled()) {
        onSwitched();
    }
    updateLook();
}

void Button::onSwitched() {
    if (BoxCollider* collider = object().find<BoxCollider>()) {
        collider->setEnabled(enabled());
    }
    updateLook();
}

void Button::onDisable() {
    // Otherwise a button switched off under a finger would still look pressed when it comes back.
    isPressed_ = isHovered_ = false;
    updateLook();
}

SpriteWidget* Button::widget() const {
    return background ? background.get() : object().find<SpriteWidget>();
}

void Button::updateLook() {
    // Being off wins over being pressed, and that over hovering.
    const Look& look = !enabled() ? disabled : isPressed_ ? pressed : isHovered_ ? hover : normal;
    if (SpriteWidget* shown = widget()) {
        // With neither sprite set, the widget keeps the one it has.
        if (look.sprite || normal.sprite) {
            shown->setSprite(look.sprite ? look.sprite : normal.sprite);
        }
        shown->setShade(look.shade);
    }
    if (look.outline) {
        for (Label* text : object().findAllInChildren<Label>()) {
            text->setOutlineColour(*look.outline);
        }
    }
    // Comparing addresses works because look refers to one of the four members and isn't a copy.
    sinkFace(&look == &pressed);
}

// The face is moved by a difference, so each way down needs exactly one way up; isFaceDown_ sees
// to that however often the look is updated. A pressDepth changed in between would leave the face
// displaced.
void Button::sinkFace(bool down) {
    if (down == isFaceDown_ || !face) {
        return;
    }
    isFaceDown_ = down;
    Vec2 way{0, down ? -pressDepth : pressDepth};
    if (auto* anchored = face->find<AnchoredRectangle>()) {
        anchored->moveBy(way);
    } else {
        face->setLocalPosition(face->localPosition() + way);
    }
}

void Button::onPress(bool pressed) {
    isPressed_ = pressed;
    updateLook();
}

void Button::onHover(bool over) {
    isHovered_ = over;
    updateLook();
}

void ClickArea::describe(ComponentClass& c) {
    c.needs<BoxCollider>();
    c.optional("onClick", &ClickArea::clicked);
}

void ClickArea::onDrag(Vec2) {
    // On a screen 1080 pixels high a click is lost beyond 40 pixels, on one of 2160 beyond 80.
    if (uiTouches().current().total.length() > swipeDistance * screen().size.y) {
        uiTouches().preventClick(object());
    }
}

void Toggle::describe(ComponentClass& c) {
    c.needs<BoxCollider>();
    c.optional("mark", &Toggle::mark);
    c.optional("offMark", &Toggle::offMark);
    // Reading the layout sets the value silently, so that loading doesn't send onChange.
    c.optional("value", &Toggle::value, &Toggle::setValueSilently);
    c.optional("onChange", &Toggle::changed);
}

void Toggle::setValueSilently(bool value) {
    value_ = value;
    if (mark) {
        mark->setActive(value);
    }
    if (offMark) {
        offMark->setActive(!value);
    }
}

// The marks are already right when the delegates run, and setting the same value again tells
// nobody.
void Toggle::setValue(bool value) {
    if (value != value_) {
        setValueSilently(value);
        changed.Invoke();
    }
}

} // namespace engine
