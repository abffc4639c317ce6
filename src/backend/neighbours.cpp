#include "backend/neighbours.h"

#include "engine/values/process_value.h"
#include "framework/json/json_resource.h"
#include "game/farm/story/task_book.h"

namespace backend {

namespace {

struct Neighbour {
    const char* name;
    const char* farm;
    int avatar;
    int farmLevel;
    int day;  // of the story, the last one that is done
    int look; // of everything that can be chosen
};

constexpr Neighbour Neighbours[] = {
    {"Martha", "Willow Bend", 2, 4, 1, 2},    {"Jonas", "Stony Acre", 6, 7, 2, 1},
    {"Amelie", "Larkfield", 7, 9, 3, 3},      {"Pedro", "The Old Mill", 3, 12, 6, 1},
    {"Hana", "Plum Hollow", 1, 15, 10, 3},    {"Silas", "Foxglove Farm", 3, 19, 15, 2},
    {"Ingrid", "North Meadow", 4, 24, 21, 3}, {"Tomas", "Hazel Ridge", 8, 30, 30, 2},
};

engine::ProcessValue<std::vector<game::PlayerShort>> made;

} // namespace

const std::vector<game::PlayerShort>& neighbours() {
    if (made->empty()) {
        auto story = game::JsonResource::readResourceFromFile<game::SerAllTasks>("tasks");
        for (const Neighbour& neighbour : Neighbours) {
            game::PlayerShort& player = made->emplace_back();
            player.playerId = "neighbour-" + std::to_string(made->size());
            player.nickname = neighbour.name;
            player.farmName = neighbour.farm;
            player.avatar = neighbour.avatar;
            player.builder.farmLevel = neighbour.farmLevel;
            player.completedTasks = story.getTasksDoneAfterDay(neighbour.day, neighbour.look);
        }
    }
    return *made;
}

} // namespace backend
