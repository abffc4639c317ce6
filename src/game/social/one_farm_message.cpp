#include "game/social/one_farm_message.h"

#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "framework/texts/translation.h"
#include "game/lives/life_manager.h"
#include "game/scenes/widgets/gg_button.h"
#include "game/social/player_avatar_viewer.h"

#include <utility>

namespace game {

namespace {

struct Look {
    OneFarmMessage::FarmMessageType design;
    std::size_t icon;
    std::string_view title;
    std::string_view text;
    std::string_view textWithoutName;
};

Look lookOf(const RequestInfo& request) {
    using enum OneFarmMessage::FarmMessageType;
    switch (request.type) {
    case RequestType::FriendRequest:
        return {BeFriends, 2, "Friend request!", "Would you like to be friends with {name}?",
                "Somebody would like to be your friend."};
    case RequestType::SendLives:
        return {NewLife, 0, "Extra life!", "{name} sent you one new life!",
                "Somebody sent you a life!"};
    default:
        return {SendLife, 1, "Life request!", "{name} asked for a life. Send it?",
                "Somebody asked for a life. Send it?"};
    }
}

std::string textOf(const RequestInfo& request) {
    Look look = lookOf(request);
    std::string text = request.senderName.empty()
                           ? Translation::_(look.textWithoutName)
                           : Translation::_(look.text, {{"name", request.senderName}});
    const LifeManager& lives = LifeManager::Instance();
    if (request.type != RequestType::SendLives) {
        return text;
    }
    // One too many would bring nothing.
    return lives.isUnlimitedLives() ? text + " " + Translation::_("Your lives are unlimited now.")
           : lives.isFullLife()     ? text + " " + Translation::_("Your lives are full.")
                                    : text;
}

} // namespace

void OneFarmMessage::describe(ComponentClass& c) {
    c.required("farmMessageTypeLayout", &OneFarmMessage::farmMessageTypeLayout_);
    c.required("avatar", &OneFarmMessage::avatar_);
    c.required("titleLabel", &OneFarmMessage::titleLabel_);
    c.required("descriptionLabel", &OneFarmMessage::descriptionLabel_);
    c.required("messageSprite", &OneFarmMessage::messageSprite_);
    c.required("mesagesPossibleIcons", &OneFarmMessage::mesagesPossibleIcons_);
    c.operation("onAcceptClick", &OneFarmMessage::onAcceptClick);
    c.operation("onCancelClick", &OneFarmMessage::onCancelClick);
}

OneFarmMessage::FarmMessageType OneFarmMessage::getDesign(const RequestInfo& request) {
    return lookOf(request).design;
}

void OneFarmMessage::createRow(RequestInfo request) {
    request_ = std::move(request);
    Look look = lookOf(request_);
    farmMessageTypeLayout_.setState(look.design);
    avatar_->changeAvatar(request_);
    messageSprite_->setSprite(mesagesPossibleIcons_.at(look.icon));
    titleLabel_->setText(Translation::_(look.title));
    showText();
}

void OneFarmMessage::showText() { descriptionLabel_->setText(textOf(request_)); }

void OneFarmMessage::setIsEnabled(bool enabled) {
    for (GGButton* button : object().findAllInChildren<GGButton>(Search::All)) {
        button->setIsEnabled(enabled);
    }
}

} // namespace game
