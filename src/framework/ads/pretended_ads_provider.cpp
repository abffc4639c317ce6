/*
 * Shows a countdown on a plain wall where an ad would be, then reports that it was watched to the
 * end. Both kinds of ad share the one coroutine, which builds its own screen and removes it again.
 */
#include "framework/ads/pretended_ads_provider.h"

#include "engine/drawing/sprite_library.h"
#include "engine/frame/task.h"
#include "engine/objects/object.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite_widget.h"

#include <fmt/format.h>

#include <limits>
#include <utility>

namespace framework {

namespace {

Task<> playVideo(CallbackSuccess finished) {
    constexpr int length = 5;
    Object& screen = Object::create("video");
    auto& root = screen.add<UiRoot>();
    // The greatest depth there is, to lie above the game's own panels.
    screen.add<Panel>().setDepth(std::numeric_limits<int>::max());
    auto& wall = Object::create("wall", &screen).add<SpriteWidget>();
    wall.setSprite(findSprite("ui/white"));
    wall.setColour(Colour::fromBytes(24, 18, 44));
    wall.setSize(4000, 1200);
    auto& text = Object::create("text", &screen).add<Label>();
    text.setDepth(1);
    text.setFontSize(60);
    for (int left = length; left > 0; --left) {
        // Measured anew each second, so the text follows a change of the screen's width.
        text.setSize(static_cast<int>(root.box().width()) - 40, 200);
        text.setText(fmt::format("Here would be a video. {}", left));
        co_await seconds(1);
    }
    // Gone before the answer, as the callback may go on with the game at once.
    screen.destroy();
    finished(true);
}

} // namespace

// Nothing here can be clicked, so the second callback is never called.
void PretendedAdsProvider::showVideo(CallbackSuccess finished, CallbackVoid) {
    playVideo(std::move(finished));
}

void PretendedAdsProvider::showInterstitial(CallbackSuccess finished, CallbackVoid) {
    playVideo(std::move(finished));
}

} // namespace framework
