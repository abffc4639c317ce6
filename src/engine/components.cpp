/*
 * Hands the engine's component types, from cameras and renderers to widgets and input, to
 * registerComponents in a few groups.
 */
#include "engine/components.h"

#include "engine/animation/animator.h"
#include "engine/animation/clip_view.h"
#include "engine/animation/particles.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/renderer.h"
#include "engine/input/picking.h"
#include "engine/sound/audio_source.h"
#include "engine/ui/button.h"
#include "engine/ui/click_sound.h"
#include "engine/ui/collider.h"
#include "engine/ui/drag_item.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/label_renderer.h"
#include "engine/ui/mesh_widget.h"
#include "engine/ui/panel.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/sprite_widget.h"
#include "engine/ui/text_input.h"

namespace engine {

void registerEngineComponents() {
    // The types are template arguments, fixed when this is compiled; nothing is searched for at
    // run time. A new component therefore needs its header above and its name in one of these
    // lists.
    registerComponents<Camera, SpriteRenderer, MeshRenderer, ClipRenderer, Particles>();
    registerComponents<LabelRenderer, PolygonCollider, Animator, AudioSource>();
    registerComponents<UiRoot, Panel, Widget, SpriteWidget, Label, MeshWidget, ClipWidget>();
    registerComponents<BoxCollider, Button, ClickArea, ClickSound, Toggle, TextInput, DragScroll,
                       DragItem>();
    registerComponents<ProgressBar, Grid, TableLayout, ScrollView>();
}

} // namespace engine
