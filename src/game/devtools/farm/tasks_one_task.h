#pragma once

#include "engine/drawing/sprite.h"
#include "engine/objects/component.h"
#include "engine/values/ordered_map.h"
#include "game/farm/story/task_book.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

// The task book as a layout. It is data for whoever writes the book's file.
namespace game {

class TasksRoot final : public Component {
public:
    static void describe(ComponentClass& c);

    std::string saveToFile;
    Ref<Object> spritesDictionary;
};

class TasksDay final : public Component {
public:
    static void describe(ComponentClass& c);

    int dayId = 0;
    std::shared_ptr<const Sprite> dayIcon;
    std::vector<SerTaskSpawningPoint> spawningPoints;
    bool isDebug = false;
    bool isBackendDone = false;
};

// A variant of decor that costs coins.
struct PaidDecorItem {
    static void describe(FieldList& fields);

    int serverId = 0;
    std::string mapState;
    int price = 0;
};

// A task of the book, and what its designer knows besides of its decor.
class TasksOneTask final : public Component, public SerTask {
public:
    static constexpr int INITIAL_SERVER_ID_PAID_DECOR_OLD = 14;
    static constexpr int INITIAL_SERVER_ID_PAID_DECOR = 15;
    static constexpr int MAX_PAID_DECOR = 15;

    TasksOneTask() { stars = 1; }
    static void describe(ComponentClass& c);

    int paidDecorCount = 0;
    std::vector<PaidDecorItem> paidDecorItems;

    using ServerIds = OrderedMap<std::string, int>; // by the state of the map
    ServerIds statesToServerIds() const;
    void setServerIds(const ServerIds& ids);

    // One can be there twice.
    std::vector<int> getServerIdsByState(std::string_view state) const;
    // Older tasks have their only paid variant within the choice itself.
    const SerTaskAction* getOldPaidStateChangeAction() const;
    std::optional<PaidDecorItem> getOldPaidDecorItem() const;
    // One that nobody has described yet has only its number.
    std::optional<PaidDecorItem> getPaidDecorItem(int serverId) const;
};

class TasksOneCustomTask final : public Component {
public:
    static void describe(ComponentClass& c);

    std::string taskId;
    std::vector<SerTaskAction> actions;
};

// Marks the days that hold TasksOneCustomTasks.
class CustomDay final : public Component {
public:
    static void describe(ComponentClass& /*c*/) {}
};

} // namespace game
