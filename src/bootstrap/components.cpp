#include "bootstrap/components.h"

#include "bootstrap/host/skelder_scene.h"
#include "bootstrap/ui/back_overlay.h"
#include "bootstrap/ui/blur_overlay.h"
#include "bootstrap/ui/consumable_auto_update.h"
#include "bootstrap/ui/skelder_button.h"
#include "bootstrap/ui/tab_switcher.h"
#include "bootstrap/videos/rewarded_video_button.h"
#include "engine/components.h"
#include "framework/components.h"

namespace bootstrap {

void registerBootstrapComponents() {
    registerEngineComponents();
    registerFrameworkComponents();
    registerComponents<BackOverlay, BlackOverlay, BlurOverlay, BlurWidget>();
    registerComponents<SkelderScene, SkelderButton, SkelderLabel>();
    registerComponents<ConsumablePrizeFlyingPiece>();
    registerComponents<TabSwitcher, PopUpTab, TabButtonBase>();
    registerComponents<RewardedVideoButton>();
}

} // namespace bootstrap
