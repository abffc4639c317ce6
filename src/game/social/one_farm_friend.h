#pragma once

#include "framework/signals/signals.h"
#include "game/player/fwd.h"
#include "game/scenes/widgets/state_layout.h"

#include <memory>

namespace game {

class PlayerAvatarViewer;

// A row of the list of friends: who it is, the way to his farm, and a life for him or from him.
class OneFarmFriend final : public Component {
public:
    static void describe(ComponentClass& c);

    enum class FarmFriendType { Random, Normal };
    enum class ClickFarmFriendMode { AskLife, SendLife, SendGift, VisitRandomPersone };

    struct Params {
        ClickFarmFriendMode clickMode = ClickFarmFriendMode::SendGift;
        FarmFriendType friendType = FarmFriendType::Normal;
        bool canSend = false;
        std::shared_ptr<const PlayerShort> friend_;
    };
    void createRow(Params params);
    void setCanSend(bool canSend); // or else he can only be visited
    const std::shared_ptr<const PlayerShort>& getFriend() const { return params_.friend_; }

    SignalVoid signalOnVisit;
    SignalVoid signalOnRequest; // of the kind that the row offers

private:
    void onVisitClick() { signalOnVisit.Invoke(); }
    void onRequestClick() { signalOnRequest.Invoke(); }

    Params params_;
    StateLayoutOf<FarmFriendType> farmfriendTypeLayout_;
    StateLayoutOf<ClickFarmFriendMode> clickFarmFriendLayout_;
    Ref<PlayerAvatarViewer> avatar_;
    Ref<Label> farmFriendName_;
    Ref<Label> farmLevel_;
};

} // namespace game
