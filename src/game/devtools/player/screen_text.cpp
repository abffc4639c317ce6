/*
 * Turns the active objects into text by walking from the roots down and gathering labels and the
 * names of sprites. Alpha is multiplied on the way, and a branch ends where it reaches zero or
 * where an object has shrunk to nothing. canBeSeen() uses the same walk for one object, after
 * collecting the alpha from above it.
 */
#include "game/devtools/player/screen_text.h"

#include "engine/objects/object.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"

#include <algorithm>
#include <cctype>

namespace game {

using namespace engine;

namespace {

// "12:05" and "1 : 30" are clocks; "12" has no colon and "2:05 h" has a letter.
bool isClock(const std::string& text) {
    return text.find(':') != std::string::npos &&
           std::ranges::all_of(text, [](unsigned char letter) {
               // The lambda takes an unsigned char because isdigit is undefined for negative
               // values, which the bytes of UTF-8 text can be.
               return std::isdigit(letter) || letter == ':' || letter == ' ';
           });
}

bool hasShrunkAway(const Object& object) {
    Vec3 scale = object.localScale();
    return scale.x == 0 || scale.y == 0;
}

// `alpha` is that of all above the object.
void read(const Object& object, float alpha, std::string& text) {
    if (hasShrunkAway(object)) {
        return;
    }
    std::string own;
    for (const Component* component : object.components()) {
        const auto* part = dynamic_cast<const AnchoredRectangle*>(component);
        if (!part || !part->isRunning()) {
            continue;
        }
        alpha *= part->alpha();
        if (const auto* label = dynamic_cast<const Label*>(part)) {
            own += isClock(label->text()) ? "" : label->text() + "\n";
        } else if (const auto* picture = dynamic_cast<const SpriteWidget*>(part)) {
            own += picture->sprite() ? object.name() + " " + picture->sprite()->name() + "\n" : "";
        }
    }
    // Decided only after the loop, since a later component may still bring alpha to 0 and hide
    // what was gathered before.
    if (alpha > 0) {
        text += own;
        for (const Object* child : object.children()) {
            if (child->isActive()) {
                read(*child, alpha, text);
            }
        }
    }
}

} // namespace

std::string textOnScreen() {
    std::string text;
    for (const Object* root : Object::roots()) {
        if (root->isActive()) {
            read(*root, 1, text);
        }
    }
    return text;
}

bool canBeSeen(const Object& object) {
    float alpha = 1;
    // Starts at the parent, because read() applies the object's own scale and alpha.
    for (const Object* above = object.parent(); above; above = above->parent()) {
        if (hasShrunkAway(*above)) {
            return false;
        }
        if (const auto* part = above->find<AnchoredRectangle>()) {
            alpha *= part->alpha();
        }
    }
    std::string text;
    read(object, alpha, text);
    return !text.empty();
}

} // namespace game
