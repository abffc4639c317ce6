#include "game/devtools/farm/tasks_one_task.h"

#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"

#include <algorithm>
#include <array>

namespace engine {

// Layouts write these as the task book does.
template <> struct FieldKind<game::SerTaskAction> {
    static game::SerTaskAction read(const JsonValue& value, FieldReader& /*reader*/) {
        return framework::JSONObject::read<game::SerTaskAction>(
            framework::JSONType(value).toObject());
    }
};
template <> struct FieldKind<game::SerTaskSpawningPoint> {
    static game::SerTaskSpawningPoint read(const JsonValue& value, FieldReader& /*reader*/) {
        return game::SerTaskSpawningPoint::read(
            framework::JSONType(value).toObject().value_or(framework::JSONObject()));
    }
};

} // namespace engine

namespace game {

void TasksRoot::describe(ComponentClass& c) {
    c.optional("saveToFile", &TasksRoot::saveToFile);
    c.optional("spritesDictionary", &TasksRoot::spritesDictionary);
}

void TasksDay::describe(ComponentClass& c) {
    c.optional("dayId", &TasksDay::dayId);
    c.optional("dayIcon", &TasksDay::dayIcon);
    c.optional("spawningPoints", &TasksDay::spawningPoints);
    c.optional("isDebug", &TasksDay::isDebug);
    c.optional("isBackendDone", &TasksDay::isBackendDone);
}

void PaidDecorItem::describe(FieldList& fields) {
    fields.optional("serverId", &PaidDecorItem::serverId);
    fields.optional("mapState", &PaidDecorItem::mapState);
    fields.optional("price", &PaidDecorItem::price);
}

void TasksOneTask::describe(ComponentClass& c) {
    c.optional("taskId", &TasksOneTask::taskId);
    c.optional("stars", &TasksOneTask::stars);
    c.optional("title", &TasksOneTask::title);
    c.optional("icon", &TasksOneTask::icon);
    c.optional("timerHeroIcon", &TasksOneTask::timerHeroIcon);
    c.optional("isMultiPart", &TasksOneTask::isMultiPart);
    c.optional("doneParts", &TasksOneTask::doneParts);
    c.optional("totalParts", &TasksOneTask::totalParts);
    c.optional("groupId", &TasksOneTask::groupId);
    c.optional("serverIds", &TasksOneTask::statesToServerIds, &TasksOneTask::setServerIds);
    c.optional("paidDecorCount", &TasksOneTask::paidDecorCount);
    c.optional("paidDecorItems", &TasksOneTask::paidDecorItems);
    c.optional("paidDecorOrder", &TasksOneTask::paidDecorOrder);
    c.optional("dependencies", &TasksOneTask::dependencies);
    c.optional("actions", &TasksOneTask::actions);
}

TasksOneTask::ServerIds TasksOneTask::statesToServerIds() const {
    ServerIds ids;
    for (const Pair& pair : serverIds) {
        ids.set(pair.stateId, pair.serverId);
    }
    return ids;
}

void TasksOneTask::setServerIds(const ServerIds& ids) {
    serverIds.clear();
    for (const auto& [state, serverId] : ids) {
        serverIds.push_back({state, serverId});
    }
}

std::vector<int> TasksOneTask::getServerIdsByState(std::string_view state) const {
    std::vector<int> found;
    if (state.empty()) {
        return found;
    }
    for (const SerTaskAction& action : actions) {
        if (action.type != TaskActionType::ChangeStateChoose) {
            continue;
        }
        for (int id :
             {action.serverId1(), action.serverId2(), action.serverId3(), action.serverId4()}) {
            if (const std::string* known = getStateByServerId(id); known && *known == state) {
                found.push_back(id);
            }
        }
    }
    for (const PaidDecorItem& item : paidDecorItems) {
        if (item.mapState == state) {
            found.push_back(item.serverId);
        }
    }
    return found;
}

const SerTaskAction* TasksOneTask::getOldPaidStateChangeAction() const {
    auto found = std::ranges::find_if(actions, [](const SerTaskAction& action) {
        return action.type == TaskActionType::ChangeStateChoose && action.serverId4() != 0;
    });
    return found == actions.end() ? nullptr : &*found;
}

std::optional<PaidDecorItem> TasksOneTask::getOldPaidDecorItem() const {
    const SerTaskAction* choice = getOldPaidStateChangeAction();
    if (!choice) {
        return std::nullopt;
    }
    const std::string* state = getStateByServerId(choice->serverId4());
    return PaidDecorItem{choice->serverId4(), state ? *state : "", choice->price()};
}

std::optional<PaidDecorItem> TasksOneTask::getPaidDecorItem(int serverId) const {
    if (serverId < 1) {
        return std::nullopt;
    }
    auto item = std::ranges::find(paidDecorItems, serverId, &PaidDecorItem::serverId);
    if (item != paidDecorItems.end()) {
        return *item;
    }
    std::optional<PaidDecorItem> old = getOldPaidDecorItem();
    return old && old->serverId == serverId ? *old : PaidDecorItem{serverId, "", 0};
}

void TasksOneCustomTask::describe(ComponentClass& c) {
    c.optional("taskId", &TasksOneCustomTask::taskId);
    c.optional("actions", &TasksOneCustomTask::actions);
}

} // namespace game
