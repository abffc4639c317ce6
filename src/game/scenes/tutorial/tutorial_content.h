#pragma once

#include "engine/objects/component.h"
#include "engine/values/claims.h"
#include "framework/signals/callbacks.h"
#include "framework/ui/prefabs.h"
#include "game/scenes/fwd.h"
#include "game/scenes/tutorial/tutorial_config.h"

namespace game {

class AnchorFullScreen;
class TutorialGirl;

// What a tutorial shows above its dark cover.
class TutorialContent final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<AnchorFullScreen> anchor;
    Ref<UTweenManager> tween;
    ChildPrefab skipPrefab;
    // The heroine in each design; the first one also stands for those that a template lacks.
    ChildPrefab girlPrefab;
    ChildPrefab girlNoContinuePrefab;
    ChildPrefab girlRightPrefab;
    ChildPrefab girlRightNoContinuePrefab;
    TutorialTextBlockDesign textBlockDesign = TutorialTextBlockDesign::WithContinueButton;
    Ref<Widget> tutorialArrow;
    bool showTutorialArrow = false; // until it starts

    // Both are made on first use. A template may have no skip button.
    TutorialGirl& girl();
    CandyButton* skipButton();

    void setDepth(int depth);
    void positionTutorialArrow(Vec2 place, float angle, float size);
    void setTutorialArrowAngle(float angle);
    void hide(CallbackVoid hidden);

private:
    void onWake() override;
    void onStart() override;
    void showSkipButton();
    const ChildPrefab& getGirlPrefab(TutorialTextBlockDesign design) const;

    Ref<TutorialGirl> girl_;
    Ref<CandyButton> skipButton_;
    Claim unread_;
};

} // namespace game
