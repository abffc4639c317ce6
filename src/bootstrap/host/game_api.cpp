/*
 * Covers the scene in front and hands back the callback that uncovers it.
 */
#include "bootstrap/host/game_api.h"

#include "engine/values/log.h"

namespace bootstrap {

CallbackVoid coverScene(const SkelderGameApiPtr& api) {
    // Only its address is compared later, since the scene may be gone by then.
    const ISceneLoadingWidget* covered = &api->activeScene().loadingIndicator();
    api->activeScene().loadingIndicator().show();
    return [api, covered] {
        attempt([&] {
            ISceneLoadingWidget& inFront = api->activeScene().loadingIndicator();
            if (&inFront == covered) {
                inFront.hide();
            }
        });
    };
}

} // namespace bootstrap
