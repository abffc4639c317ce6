#pragma once

#include "game/scenes/pop_up.h"

namespace game {

// Asks the player for his name, or that of his farm or dog.
class ChangePlayerNamePopUp final : public PopUp {
public:
    enum class Mode { ChangeNickname, ChangeFarmName, ChangePetName };

    static void describe(ComponentClass& c);
    // `onClose` also runs after a name was saved.
    static bool createPopUp(GameScene& parent, Mode mode, CallbackVoid onClose = {});

    void init(Mode mode);

private:
    void onButtonClick();

    Ref<TextInput> searchInput_;
    Ref<Label> searchPlaceholder_;
    Ref<CandyLabel> helpTitle_;
    Mode mode_ = Mode::ChangeNickname;
};

} // namespace game
