#pragma once

#include "engine/frame/task.h"
#include "engine/objects/component.h"
#include "framework/signals/signals.h"
#include "game/scenes/fwd.h"
#include "game/scenes/tutorial/tutorial_config.h"

#include <string>

namespace game {

class TutorialContent;
class TutorialOverlay;

// What every tutorial shows: a dark cover, which may have a bright window around the thing to press,
// and above it the heroine with what she says, a way to skip it, and perhaps an arrow.
//
// It only tells what was clicked. Its owner decides what comes next and hides it.
class Tutorial final : public Component {
public:
    static void describe(ComponentClass& c);

    // Above a scene or pop-up, at the depth of that layer.
    static Tutorial& createWithConfig(ISceneLayer& parent, const Template& prefab,
                                      const TutorialConfig& config);
    // With the arrow and the skip button as the template has them.
    static Tutorial& create(ISceneLayer& parent, const Template& prefab);

    SignalVoid signalSkipTutorialClick;
    SignalVoid signalContinueTutorialClick;

    Ref<TutorialContent> content;
    Ref<TutorialOverlay> overlay; // a template may do without

    void setTutorialText(std::string text);
    void placeGirl(TutorialHintPosition position, float raisedBy = 0);
    // It goes when it has faded.
    void hide();
    // The same when it is clear that nothing follows at once: see BlackOverlay. What he has pressed may open a
    // pop-up, and so may what comes after this.
    Task<> giveWay();
    // Until one of the two.
    bool isDark() const { return overlay && !isLeaving_; }

private:
    void init(ISceneLayer& parent, const TutorialConfig& config);

    bool isLeaving_ = false;
};

} // namespace game
