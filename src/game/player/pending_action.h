#pragma once

#include "framework/json/json_extensions.h"
#include "game/player/fwd.h"

#include <concepts>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace game {

// Reads or writes the data of an action, which lists each of its values once for both.
class ActionData {
public:
    ActionData() = default; // writes
    explicit ActionData(JSONObject json) : json_(std::move(json)), reads_(true) {}

    template <class T> void operator()(std::string_view key, T& value) {
        if (reads_) {
            read(key, value);
        } else {
            write(key, value);
        }
    }
    // Left out when it is 0.
    void optional(std::string_view key, std::int32_t& value) {
        if (reads_ || value != 0) {
            (*this)(key, value);
        }
    }
    // A record whose keys stand among the action's own.
    void merge(JSONSupport& record);

    const JSONObject& json() const { return json_; }

private:
    template <class T> void write(std::string_view key, const T& value) { json_.set(key, value); }
    void write(std::string_view key, const std::vector<std::int32_t>& values) {
        json_.set(key, JSONArray::toArray(values));
    }

    void read(std::string_view key, bool& value) { value = json_.getBool(key); }
    void read(std::string_view key, std::int32_t& value) { value = json_.getInt(key); }
    void read(std::string_view key, std::int64_t& value) { value = json_.getLong(key); }
    void read(std::string_view key, std::string& value) {
        value = json_.getString(key).value_or("");
    }
    void read(std::string_view key, std::vector<std::int32_t>& values) {
        values = JsonExtensions::readArrayInt(json_, key);
    }
    template <JsonRecord T> void read(std::string_view key, T& record) {
        record = JsonExtensions::readKey<T>(json_, key);
    }
    template <JsonRecord T> void read(std::string_view key, std::vector<T>& records) {
        records = JsonExtensions::readArray<T>(json_, key);
    }

    JSONObject json_;
    bool reads_ = false;
};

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
    virtual void describe(ActionData&) {}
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

    // Null for an unknown kind and for data that can't be read.
    PendingActionPtr readPendingAction(const std::optional<JSONObject>& json) const;
    // Without those that can't be read.
    std::vector<PendingActionPtr> readPendingActions(const std::optional<JSONArray>& array) const;

private:
    OrderedMap<int, Creator> creators_;
};

} // namespace game
