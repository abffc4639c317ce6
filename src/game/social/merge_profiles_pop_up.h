#pragma once

#include "game/scenes/question.h"
#include "game/social/merge_profile_result.h"

#include <optional>

namespace game {

// One of the two players: how far he is, and the button that takes him.
class MergeProfileInfoViewer final : public Component {
public:
    static void describe(ComponentClass& c);

    void init(MergeProfileDiff profile);
    Signal<const MergeProfileDiff&> signalOnLoadClick;

private:
    void onClick() { signalOnLoadClick.Invoke(diff_); }

    MergeProfileDiff diff_;
    Ref<Label> labelLevels_;
    Ref<Label> labelCoins_;
    Ref<Label> labelCrystals_;
    Ref<GGButton> buttonLoad_;
};

// A social account has played on two devices, and the game goes on with one player. Asks with which.
class MergeProfilesPopUp final
    : public Question<MergeProfilesPopUp, std::optional<MergeProfileDiff>> {
public:
    static void describe(ComponentClass& c);
    void init(const MergeProfileResult& options); // with both players

private:
    void onLoadClick(const MergeProfileDiff& chosen) { answer(chosen); }

    Ref<MergeProfileInfoViewer> currentPlayer_;
    Ref<MergeProfileInfoViewer> previousPlayer_;
};

} // namespace game
