#pragma once

#include "game/scenes/pop_up.h"

#include <optional>
#include <string>

namespace game {

// A question or notice of a few words. Each has a layout of its own, which says what the game doesn't;
// message_pop_ups.h lists them.
class MessagePopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);

    // Texts are shown as they are; those that are missing stay as the layout has them. Exactly one of
    // the callbacks runs, and a message that the player never sees counts as closed.
    struct Params {
        std::optional<std::string> title;
        std::optional<std::string> message;
        std::optional<std::string> secondaryMessage;
        std::optional<std::string> buttonTitle;
        CallbackVoid onClose;
        CallbackVoid onButtonClick;
        CallbackVoid onYes;
        CallbackVoid onNo;
    };

    static void createPopUp(GameScene& parent, std::string sceneName, Params params,
                            Callback<MessagePopUp> callback = {});

private:
    void init(Params params);
    void onStart() override;
    void answerOn(const Ref<CandyButton>& button, const CallbackVoid& callback);

    Ref<CandyButton> continueButton_;
    Ref<CandyButton> yesButton_;
    Ref<CandyButton> noButton_;
    Ref<CandyLabel> label_;
    Ref<CandyLabel> secondaryLabel_;
    Params params_;
};

} // namespace game
