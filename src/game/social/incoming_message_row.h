#pragma once

#include "framework/signals/signals.h"
#include "game/scenes/fwd.h"
#include "game/social/social.h"

#include <string>
#include <vector>

namespace game {

class WebSprite;

// A row for what friends ask for or have sent by a social network, all of one kind together.
class IncomingMessageRow final : public Component {
public:
    static void describe(ComponentClass& c);

    enum class MessageType { Send, Accept }; // what the button does

    // Nobody leaves no row.
    void updateList(MessageType type, const std::vector<SocialRequests::ObjectRequest>& requests);

    SignalVoid signalOnActionClick;

private:
    void onStart() override;

    std::vector<Ref<WebSprite>> photos_;
    Ref<CandyButton> actionButton_;
    Ref<Label> label_;
};

} // namespace game
