#include "game/scenes/messages/message_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/scenes/widgets/candy_label.h"

#include <utility>

namespace game {

void MessagePopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.optional("continueButton", &MessagePopUp::continueButton_);
    c.optional("yesButton", &MessagePopUp::yesButton_);
    c.optional("noButton", &MessagePopUp::noButton_);
    c.optional("label", &MessagePopUp::label_);
    c.optional("secondaryLabel", &MessagePopUp::secondaryLabel_);
}

void MessagePopUp::createPopUp(GameScene& parent, std::string sceneName, Params params,
                               Callback<MessagePopUp> callback) {
    CallbackVoid unanswered = params.onClose;
    openPopUp<MessagePopUp>(
        parent, std::move(sceneName),
        [params = std::move(params), callback](MessagePopUp& popUp) {
            popUp.init(params);
            if (callback) {
                callback(popUp);
            }
        },
        std::move(unanswered));
}

void MessagePopUp::init(Params params) {
    params_ = std::move(params);
    if (params_.title) {
        setTitle(*params_.title);
    }
    if (params_.message && label_) {
        label_->setText(*params_.message);
    }
    if (params_.secondaryMessage && secondaryLabel_) {
        secondaryLabel_->setText(*params_.secondaryMessage);
    }
    if (params_.buttonTitle && continueButton_) {
        continueButton_->setButtonText(*params_.buttonTitle);
    }
}

void MessagePopUp::onStart() {
    signalOnClose.AddListener([this] { answer(params_.onClose); });
    answerOn(continueButton_, params_.onButtonClick);
    answerOn(yesButton_, params_.onYes);
    answerOn(noButton_, params_.onNo);
}

void MessagePopUp::answerOn(const Ref<CandyButton>& button, const CallbackVoid& callback) {
    if (button) {
        button->signalOnClick.AddListener([this, callback] { answer(callback); });
    }
}

} // namespace game
