#include "game/social/incoming_message_row.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "framework/texts/translation.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/scenes/widgets/web_sprite.h"

namespace game {

void IncomingMessageRow::describe(ComponentClass& c) {
    c.required("photos", &IncomingMessageRow::photos_);
    c.required("actionButton", &IncomingMessageRow::actionButton_);
    c.required("label", &IncomingMessageRow::label_);
}

void IncomingMessageRow::onStart() {
    actionButton_->signalOnClick.AddListener([this] { signalOnActionClick.Invoke(); });
}

void IncomingMessageRow::updateList(MessageType type,
                                    const std::vector<SocialRequests::ObjectRequest>& requests) {
    object().setActive(!requests.empty());
    if (requests.empty()) {
        return;
    }
    std::string names = requests.front().request.sender.firstName;
    if (requests.size() > 1) {
        names = Translation::_(
            "{name} and {others_count} others",
            {{"name", names}, {"others_count", std::to_string(requests.size() - 1)}});
    }
    label_->setText(type == MessageType::Accept
                        ? Translation::_("{name} gave you a life!", {{"name", names}})
                        : Translation::_("{name} asked for help. Send life?", {{"name", names}}));
    for (std::size_t i = 0; i < photos_.size(); ++i) {
        photos_[i]->object().setActive(i < requests.size());
        if (i < requests.size()) {
            photos_[i]->setSpriteUrl(requests[i].request.sender.photo);
        }
    }
}

} // namespace game
