/*
 * Finds the enabled buttons inside the window, asks the hit test what a finger would reach at the
 * middle of each, and judges such finds. The button's own object there means that it can be
 * pressed, another object that something is in the way, and null that nothing is hit.
 */
#include "game/devtools/player/shown_buttons.h"

#include "engine/drawing/screen.h"
#include "engine/objects/object.h"
#include "engine/ui/button.h"
#include "engine/ui/collider.h"
#include "engine/ui/ui_tree.h"
#include "game/devtools/player/finger_move.h"
#include "game/devtools/player/screen_text.h"
#include "game/scenes/pop_up.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/scenes/widgets/gg_button.h"

#include <typeinfo>

namespace game {

namespace {

bool isInWindow(Vec2 pixel) {
    Vec2 size = screen().size;
    return pixel.x >= 0 && pixel.y >= 0 && pixel.x < size.x && pixel.y < size.y;
}

} // namespace

std::vector<ShownButton> shownButtons() {
    std::vector<ShownButton> found;
    for (Object* root : Object::roots()) {
        for (GGButton* button : root->findAllInChildren<GGButton>()) {
            const auto* collider = button->object().find<BoxCollider>();
            // The collider is required because its centre, not the object's origin, is the place
            // to press.
            if (collider && button->isRunning() && button->isEnabled()) {
                Vec2 pixel = pixelOf(button->object(),
                                     button->object().pointToWorld(collider->box().centre()));
                if (isInWindow(pixel)) {
                    found.push_back({button, pixel, touchedObject(pixel)});
                }
            }
        }
    }
    return found;
}

bool isSecretlyCovered(const ShownButton& shown) {
    // Null is ruled out first, as `touched` is dereferenced at the end.
    return shown.touched && shown.touched != &shown.button->object() &&
           canBeSeen(shown.button->object()) && !canBeSeen(*shown.touched);
}

bool isDeaf(const ShownButton& shown) {
    const GGButton& button = *shown.button;
    // typeid compares the exact class, so a class derived from these two doesn't count as plain.
    bool isPlain = typeid(button) == typeid(GGButton) || typeid(button) == typeid(CandyButton);
    const auto* look = button.object().find<Button>();
    return isPlain && shown.touched == &button.object() && !button.signalOnClick.hasListeners() &&
           !(look && look->clicked.hasListeners());
}

bool erasesProgress(const GGButton& button) {
    const auto* popUp = button.object().findInParents<PopUp>();
    // Both names are needed: a "yes" in any other pop-up is an ordinary button.
    return popUp && button.object().name() == "yes" &&
           popUp->object().name().starts_with("ResetProgress");
}

} // namespace game
