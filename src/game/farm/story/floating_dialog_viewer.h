#pragma once

#include "engine/objects/component.h"
#include "framework/signals/callbacks.h"
#include "game/farm/story/dialog_file.h"
#include "game/fwd.h"

#include <cstddef>

namespace game {

class IsoTransform;

// A speech bubble over somebody on the farm. There is one for all: who begins to speak ends what was
// being said, whose teller hears false. Otherwise he hears true, once, when the bubble has gone.
class FloatingDialogViewer final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<UTweenManager> tween;
    Ref<Widget> dialogBackground;
    Ref<Label> dialogTextLabel;

    void startDialog(SerDialog dialog, Ref<IsoTransform> follow, CallbackSuccess callback);
    void stopDialogs();
    void onSkip(); // to the next phrase

private:
    void onLateUpdate() override;
    void showNextPhrase();
    void hide();
    void answer(bool success);

    SerDialog dialog_;
    std::size_t phrase_ = 0;
    Ref<IsoTransform> follow_;
    CallbackSuccess callback_;
    bool isShown_ = false;
    int timers_ = 0; // tells which one still counts
};

} // namespace game
