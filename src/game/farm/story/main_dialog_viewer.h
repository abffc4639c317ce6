#pragma once

#include "engine/frame/task.h"
#include "engine/objects/component.h"
#include "engine/sound/sound_clip.h"
#include "engine/values/claims.h"
#include "engine/values/vector.h"
#include "framework/signals/callbacks.h"
#include "framework/signals/signals.h"
#include "framework/ui/prefabs.h"
#include "game/farm/fwd.h"
#include "game/farm/story/dialog_file.h"

#include <cstddef>
#include <map>
#include <set>
#include <string>

namespace game {

class DialogPhraseTyper;
class MapNewTask;

// A dialog of the story, over the whole screen: who speaks stands on his side, the other one listens,
// and on the map everybody turns to who speaks. The player taps from phrase to phrase.
class MainDialogViewer final : public Component {
public:
    static void describe(ComponentClass& c);

    // One of the two who speak.
    struct Hero {
        static void describe(FieldList& f);
        Ref<UTweenable> spriteNode;
        Ref<SpriteWidget> sprite;
        Ref<UTweenable> nameNode;
        Ref<Label> nameLabel;
        std::string shown;   // whose portrait it is
        std::string speaker; // the name beside it, while he speaks
    };

    Ref<UTweenManager> tween;
    Ref<Widget> veil;  // over the farm, beside the dialog, which it outlasts
    Ref<Widget> cover; // takes each tap
    Ref<UTweenable> dialogBackgroundNode;
    Hero leftHero;
    Hero rightHero;
    Ref<DialogPhraseTyper> textViewer;
    std::shared_ptr<const SoundClip> soundPhraseChange;
    ChildPrefab taskIconPlace; // for the card of a task that a phrase announces
    std::shared_ptr<const SoundClip> soundNewTask;
    Ref<WorldRenderer> worldRenderer;

    // False at once when another dialog is running; otherwise true at the end, when the farm is light if the
    // dialog leads back to it. Else it stays dark until it is clear that nothing covers it.
    void startDialog(const SerDialog& dialog, CallbackSuccess callback, bool leadsToFarm = false);
    void onSkipClick();

    SignalVoid signalOnDialogStarted;
    SignalVoid signalOnDialogFinished;

private:
    void onWake() override;
    void onLateUpdate() override;
    void fitScreen();
    void showNextPhrase();
    void showSpeaker(const SerDialogPhrase& phrase);
    void showCard(const SerDialogPhrase& phrase);
    void hideTask();
    void showHero(Hero& hero, const std::string& id, const std::string& emoji, bool speaks);
    void hideHero(Hero& hero);
    const SerDialogPhrase* otherSide(const SerDialogPhrase& phrase) const;
    void turnToSpeaker(const SerDialogPhrase& phrase);
    void turnBack();
    void keepDirections(const SerDialogPhrase& phrase);
    void startActions(const SerDialogPhrase& phrase);
    void playActions(std::size_t next, std::size_t phrase);
    void endActions();
    void end();
    void complete();

    Ref<MapNewTask> task_;
    const SerDialog* dialog_ = nullptr; // of the story, which stays
    std::size_t phrase_ = 0;            // the next one
    CallbackSuccess callback_;
    bool leadsToFarm_ = false;
    Claim lifted_;                        // the view, above the dialog
    std::set<std::string> acting_;        // who keeps his direction
    std::map<std::string, float> facing_; // where they looked before
    bool areActionsRunning_ = false;      // of this phrase
    Vec2 shownPosition_;
    Vec2 fittedTo_;
    float darkness_ = 1; // of the veil
    Task<> lightingUp_;
    bool isEnding_ = false;
    int ends_ = 0;
};

} // namespace game
