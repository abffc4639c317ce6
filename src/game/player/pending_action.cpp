#include "game/player/pending_action.h"

#include "engine/values/log.h"
#include "framework/time/time_utils.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

namespace game {

namespace {

constexpr std::int32_t mostOfAnything = 100'000'000;
constexpr std::int64_t longestTime = TimeUtilsMS::days(365) * 30;

bool isSensible(const JsonValue& value) {
    if (const std::int32_t* number = value.as<std::int32_t>()) {
        return *number >= 0 && *number <= mostOfAnything;
    }
    if (const std::int64_t* duration = value.as<std::int64_t>()) {
        return *duration >= 0 && *duration <= longestTime;
    }
    if (const JsonValue::List* list = value.as<JsonValue::List>()) {
        return std::ranges::all_of(**list, isSensible);
    }
    const JsonValue::Map* map = value.as<JsonValue::Map>();
    return !map ||
           std::ranges::all_of(**map, [](const auto& entry) { return isSensible(entry.second); });
}

} // namespace

PendingAction::PendingAction(Kind kind) : actionTime(TimeUtilsMS::Now()), kind_(kind) {}

JSONObject PendingAction::toJSON() const {
    JSONObject json;
    json.set("type", kind_.type);
    json.set("data", data());
    json.set("time", actionTime);
    if (!id.empty()) {
        json.set("id", id);
    }
    return json;
}

JSONObject PendingAction::data() const {
    JsonFields written = JsonFields::writing();
    const_cast<PendingAction*>(this)->describe(written); // which only reads when it writes
    return written.json();
}

bool PendingAction::isValid() const { return isSensible(JsonValue(data().root())); }

void PendingAction::updatePlayer(Player& player) const {
    if (isValid()) {
        change(player);
    } else {
        logWarning(fmt::format("[PA] an action of type {} makes no sense and changes nothing",
                               kind_.type));
    }
}

PendingActionKinds::PendingActionKinds(std::initializer_list<Creator> creators) {
    for (Creator create : creators) {
        int type = create()->kind().type;
        if (creators_.contains(type)) {
            throw std::logic_error(fmt::format("two kinds of actions have the number {}", type));
        }
        creators_.set(type, create);
    }
}

int PendingActionKinds::newest() const {
    int newest = 0;
    for (const auto& [type, create] : creators_) {
        newest = std::max(newest, type);
    }
    return newest;
}

PendingActionPtr
PendingActionKinds::readPendingAction(const std::optional<JSONObject>& json) const {
    auto creator = creators_.find(json ? json->getInt("type") : 0);
    if (creator == creators_.end()) {
        return nullptr;
    }
    try {
        PendingActionPtr action = creator->second();
        JsonFields data = JsonFields::reading(json->getObject("data").value_or(JSONObject()));
        action->describe(data);
        action->actionTime = json->getLong("time");
        action->id = json->getText("id");
        return action;
    } catch (const JSONConversionError&) {
        return nullptr;
    }
}

std::vector<PendingActionPtr>
PendingActionKinds::readPendingActions(const std::optional<JSONArray>& array) const {
    std::vector<PendingActionPtr> actions;
    for (int index = 0; array && index < array->Count(); ++index) {
        std::optional<JSONObject> json = array->getObject(index);
        if (PendingActionPtr action = readPendingAction(json)) {
            actions.push_back(std::move(action));
        } else if (json && contains(json->getInt("type"))) {
            logError("[PA] can't be read, and is lost: " + json->ToString());
        }
    }
    return actions;
}

} // namespace game
