#pragma once

#include "framework/json/json_fields.h"
#include "game/player/fwd.h"

#include <concepts>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace game {

// A change of the player's record, and the only way to change it. The subsystem that makes the change
// hands it to ApiPendingActions. The device applies it at once, the server when it arrives, and the
// device again to each record that doesn't contain it yet. So it must do the same each time: it takes
// the time from `actionTime`, and knows nothing but the record and its own data.
//
// Each kind is a file like change_nickname_action.h, and a line in game/pending_actions.cpp.
class PendingAction {
public:
    struct Kind {
        int type = 0; // its number in stored and sent data: never changed, never used again
        // Kept until the server has confirmed it, even when the game ends meanwhile. It can then reach
        // the server twice, and arrive on a record that contains it already.
        bool shouldBeRepeated = false;
    };

    virtual ~PendingAction() = default;

    const Kind& kind() const { return kind_; }
    std::int64_t actionTime; // when it was made
    // By which the server knows it when it arrives again, also written by a later version of the game.
    // The queue gives it; those that older games have stored have none.
    std::string id;

    // {"type", "data", "time", "id"}
    JSONObject toJSON() const;

    // False for what no game makes, such as a negative amount or a level beyond all others. Stored and
    // received actions can hold it, and then change nothing.
    virtual bool isValid() const;
    void updatePlayer(Player& player) const;

protected:
    explicit PendingAction(Kind kind);
    PendingAction(const PendingAction&) = default;
    PendingAction& operator=(const PendingAction&) = default;

private:
    friend class PendingActionKinds;
    JSONObject data() const;
    virtual void describe(JsonFields&) {}
    virtual void change(Player& player) const = 0;

    Kind kind_;
};

using PendingActionPtr = std::shared_ptr<PendingAction>;

template <std::derived_from<PendingAction> Action> PendingActionPtr newAction() {
    return std::make_shared<Action>();
}

// All kinds of actions that can be read back.
class PendingActionKinds {
public:
    using Creator = PendingActionPtr (*)();

    PendingActionKinds(std::initializer_list<Creator> creators);

    bool contains(int type) const { return creators_.contains(type); }
    // The highest number. Only later versions of the game make changes beyond it.
    int newest() const;

    // Null for an unknown kind and for data that can't be read.
    PendingActionPtr readPendingAction(const std::optional<JSONObject>& json) const;
    // Those that the game has stored. What can't be read is left out, and told if its kind is known.
    std::vector<PendingActionPtr> readPendingActions(const std::optional<JSONArray>& array) const;

private:
    OrderedMap<int, Creator> creators_;
};

} // namespace game
