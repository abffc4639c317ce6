#include "game/player/player_short.h"

#include "framework/texts/translation.h"
#include "game/social/social_friend.h"

#include <algorithm>

namespace game {

std::string PlayerShort::name() const {
    return isMe && !socialAccount ? Translation::_("Me") : name_;
}

std::string PlayerShort::dialogName() const {
    if (!nickname.empty()) {
        return nickname;
    }
    return socialAccount ? socialAccount->firstName : "";
}

std::string PlayerShort::friendName() const {
    if (socialAccount) {
        return socialAccount->name;
    }
    return nickname.empty() ? Translation::_("Friend") : nickname;
}

CompletedTask* PlayerShort::getCompletedTaskById(int taskId) {
    auto found = std::ranges::find(completedTasks, taskId, &CompletedTask::taskId);
    return found == completedTasks.end() ? nullptr : &*found;
}

const CompletedTask* PlayerShort::getCompletedTaskById(int taskId) const {
    return const_cast<PlayerShort*>(this)->getCompletedTaskById(taskId);
}

void PlayerShort::fromJSON(const JSONObject& json) {
    playerId = json.getText("playerId");
    name_ = json.getText("name");
    avatar = json.getInt("avatar");
    photo = json.getText("photo");
    nickname = json.getText("nick");
    farmName = json.getText("farmName");
    petName = json.getText("petName");
    verifiedServiceId = json.getText("vid");
    builder = JSONObject::read<PlayerBuilder>(json.getObject("builder"));
    completedTasks = CompletedTask::readList(json.getArray("tasks"));
}

JSONObject PlayerShort::toJSON() const {
    JSONObject json;
    json.set("playerId", playerId);
    json.set("name", name());
    json.set("avatar", avatar);
    json.set("photo", photo);
    json.set("nick", nickname);
    json.set("farmName", farmName);
    json.set("petName", petName);
    json.set("vid", verifiedServiceId);
    json.set("builder", builder);
    json.set("tasks", CompletedTask::writeList(completedTasks));
    return json;
}

} // namespace game
