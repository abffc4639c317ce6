#pragma once

#include "engine/objects/component.h"
#include "framework/signals/callbacks.h"
#include "game/farm/story/dialog_file.h"
#include "game/fwd.h"

#include <cstddef>
#include <vector>

namespace game {

class Hero3D;
class IsoTransform;

// A speech bubble beside somebody's head on the farm. There is one for all: who begins to speak ends what was
// being said, whose teller hears false. Otherwise he hears true, once, when it is over.
//
// It leaves the counters and buttons free, and is silent while a pop-up is open.
class FloatingDialogViewer final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<UTweenManager> tween;
    Ref<Widget> dialogAllowedZone;
    Ref<Widget> dialogBackground;
    Ref<Label> dialogTextLabel;

    // The bubble stays on the screen wherever its speaker is, so that the story is understood. A remark is
    // over when he is out of sight: it would stand there by itself.
    enum class Speech { Story, Remark };
    void startDialog(SerDialog dialog, Ref<IsoTransform> follow, CallbackSuccess callback,
                     Speech speech = Speech::Story);
    void stopDialogs();
    void onSkip(); // to the next phrase

private:
    void onWake() override;
    void onStart() override;
    void onLateUpdate() override;
    void showNextPhraseAfter(float seconds);
    void showNextPhrase();
    void fadeTo(float alpha);
    void place();
    bool isSeen(const IsoTransform& speaker) const;
    std::vector<Hero3D*> neighbours() const;
    void hide();
    void end();

    SerDialog dialog_;
    std::size_t phrase_ = 0;
    bool isLeft_ = false; // of the speaker
    Ref<IsoTransform> follow_;
    CallbackSuccess callback_;
    Speech speech_ = Speech::Story;
    bool isShown_ = false;
    int timers_ = 0; // tells which one still counts
};

} // namespace game
