#pragma once

#include "framework/json/json_object.h"
#include "game/farm/completed_task.h"
#include "game/farm/fwd.h"
#include "game/farm/player_builder.h"
#include "game/player/fwd.h"
#include "game/social/fwd.h"

#include <memory>
#include <string>
#include <vector>

namespace game {

// What one player may know of another: a friend, a visitor, a neighbour. Texts are empty when there
// are none.
class PlayerShort : public JSONSupport {
public:
    std::string playerId;
    std::string photo; // its address
    int avatar = 1;    // the chosen picture, or 0 for the photo
    std::string nickname;
    std::string farmName;
    std::string petName;
    std::string verifiedServiceId; // at the social network, as SocialFriend::externalId
    PlayerBuilder builder;
    std::vector<CompletedTask> completedTasks;

    bool isMe = false;
    std::shared_ptr<SocialFriend> socialAccount; // the friend with the verified id, when known

    std::string name() const;
    void setName(std::string name) { name_ = std::move(name); }
    std::string dialogName() const; // what the people of the farm call the player
    std::string friendName() const;

    CompletedTask* getCompletedTaskById(int taskId);
    const CompletedTask* getCompletedTaskById(int taskId) const;

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;

private:
    std::string name_; // at the social network
};

} // namespace game
