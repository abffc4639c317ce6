/*
 * Stretches the rectangle on its own object over a given object, or over the UI root found among
 * its parents. AttachToRoot only looks up the root and leaves the rest to AttachTo.
 */
#include "game/scenes/widgets/anchor_full_screen.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/panel.h"

namespace game {

namespace {
constexpr float padding = 5;
}

void AnchorFullScreen::describe(ComponentClass& c) {
    c.optional("usePadding", &AnchorFullScreen::usePadding);
}

void AnchorFullScreen::AttachToRoot() { AttachTo(object().findInParents<UiRoot>()->object()); }

void AnchorFullScreen::AttachTo(Object& root) {
    AnchoredRectangle& rectangle = *object().find<AnchoredRectangle>();
    rectangle.setAnchorUpdate(AnchorUpdate::OnStart);
    rectangle.fill(root, usePadding ? padding : 0);
}

} // namespace game
