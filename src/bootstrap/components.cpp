#include "bootstrap/components.h"

#include "bootstrap/ui/back_overlay.h"
#include "bootstrap/ui/blur_overlay.h"
#include "bootstrap/ui/consumable_auto_update.h"
#include "bootstrap/ui/skelder_button.h"
#include "bootstrap/ui/tab_switcher.h"

namespace bootstrap {

void registerBootstrapComponents() {
    registerComponents<BackOverlay, BlackOverlay, BlurOverlay, BlurWidget>();
    registerComponents<SkelderButton, SkelderLabel>();
    registerComponents<ConsumablePrizeFlyingPiece>();
    registerComponents<TabSwitcher, PopUpTab, TabButtonBase>();
}

} // namespace bootstrap
