#include "game/pushes/notifications_info_holder.h"

#include "framework/time/time_utils.h"

#include <algorithm>
#include <stdexcept>
#include <string>

namespace game {

namespace {

using Night = PushNotification::NightMode;

constexpr std::int64_t aDay = TimeUtilsMS::hours(24);

const std::vector<VariantInfo> comeBack{
    {"v1", "Come back, Vidaz🐇🐱", "I need your help at the Farm."},
    {"v2", "Visit the Farm again!🌳🐾", "The dog and I are missing you."},
    {"v3", "Help Vidaz's grandparents to rebuild the Farm! 🐣"},
    {"v4", "Your beautiful Farm needs its owner.🌺🐇 Come back!"},
    {"v5", "Life in the Farm isn't the same without you. Come back!🐑🐣"}};
const std::vector<VariantInfo> comeBackNamed{
    {"v1-per", "Help to find the dog! 🐶", "{name}, have you seen the {dog}?"},
    {"v2-per", "{name}, the Farm needs your help!🐮🐣"},
    {"v3-per", "{name}, the farm is empty without you.🐶🐱 When will you come back?"}};

const PushInfo infos[] = {
    // For who doesn't play any more, counted from his last start.
    {"day1",
     Night::morning,
     comeBack,
     comeBackNamed,
     {.interval = aDay, .repeatTimes = 2, .pushInterval = aDay, .repeatDiff = aDay / 8}},
    {"day4",
     Night::morning,
     {{"v1", "The Farm's animals are waiting for you!🐶🐱🐇"},
      {"v2", "🌺🐇Continue your Farm adventure today!"}},
     {{"v1-per", "Hi, {name}! Vidaz and the farm animals are waiting for you! 🐣"},
      {"v2-per", "{name}, it's time to continue your Farm adventure! 🐶"}},
     {.interval = 4 * aDay, .repeatTimes = 2, .pushInterval = 2 * aDay, .repeatDiff = aDay / 8}},
    {"day10",
     Night::morning,
     {{"v1", "We can build the best Farm together!🌺🐶 Let's play now! Vidaz."},
      {"v2", "The dog, bird, turkey and cow need your help.🐶🦃🐮 Vidaz."}},
     {{"v1-per", "Hi, {name}! 👋 We can build the best Farm together! Let's play now!🐮🐶 Vidaz."}},
     {.interval = 10 * aDay, .repeatTimes = 4, .pushInterval = 4 * aDay, .repeatDiff = aDay / 8}},
    {"day30",
     Night::morning,
     {{"v1", "The animals are sad and hungry.🐑🐈 Come back!"},
      {"v2", "We can build the best Farm together!🐮🐷 Let's play now 🙂! Vidaz."}},
     {{"v1-per",
       "{name}! The animals are sad and hungry. The Farm 🐴🐱🐶 needs your attention. Vidaz."},
      {"v2-per", "{name}, we can build the best Farm together!🐮🐥 Let's play now! Vidaz."}},
     {.interval = 30 * aDay, .repeatTimes = 16, .pushInterval = 4 * aDay, .repeatDiff = aDay / 8}},
    {"day0", Night::morning, comeBack, comeBackNamed, {.interval = TimeUtilsMS::hours(2)}},

    // What takes its time on the farm is done.
    {"building1", Night::morning, {{"v1", "The car is repaired!🎉 Let's check it."}}},
    {"building2", Night::morning, {{"v1", "Now you can deliver orders!🍓🍏🍇 Check it!"}}},
    {"building3", Night::morning, {{"v1", "The garage is almost ready! Have you saw it yet?"}}},
    {"building4",
     Night::morning,
     {{"v1", "Have you seen our new tree-house?🏡 The construction is done!"}}},
    {"buildingX", Night::morning, {{"v1", "The construction is done.✨ Visit your Farm."}}},

    {"lives",
     Night::morning,
     {{"v1", "💖 Your lives have been restored. It's time to play📱"},
      {"v2", "💞All lives refilled! Let's play!"},
      {"v3", "Your lives are refilled. ❤️ Your Farm 🐇 is waiting for you! Vidaz."}},
     {{"v1-per", "💖 Your lives have been restored. It's time to play📱", "{name}!"},
      {"v2-per", "{name}! 💞All lives refilled! Let's play!"},
      {"v3-per", "❤️ Your Farm 🐶🐈🐮 is waiting for you! Vidaz.",
       "{name}, your lives are refilled."}}},
    {"unlimLives",
     Night::cancel,
     {{"v1", "Your unlimited lives are going to expire in an hour.⏳ Go play!"},
      {"v2", "You still have unlimited lives.⏰ Use them to win more levels.🎉"},
      {"v3", "Use your unlimited lives to rebuild the Farm.🐥🐮"}}},

    {"dailyBonus",
     Night::deliver,
     {{"v1", "🎁 Start your day with a bonus. Your daily reward is waiting for you!"},
      {"v2", "Come back to get free rewards!🎉 Vidaz."},
      {"v3", "The Farm misses you. I have prepared a gift for you 🎁. Vidaz!"},
      {"v4", "Stuck on a level? Don't forget to collect daily bonus to win the level.🎁"}},
     {{"v1-per", "🎁 Your daily reward is waiting for you!", "{name}, start your day with a bonus!"},
      {"v2-per", "{name}! Come back to get free rewards!🎉 Vidaz."},
      {"v3-per", "I have prepared a gift for you 🎁. Vidaz!", "{name}, the Farm 🐾 misses you."},
      {"v4-per",
       "{name}, stuck on a level? Don't forget to collect daily bonus to win the level.🎁"}},
     {.interval = TimeUtilsMS::hours(25)}},
    {"coinsPopUpRewarded",
     Night::deliver,
     {{"v1", "Your free coins are ready! Come back to pick up the prize!"}},
     {},
     {.interval = 20'000}},
};

} // namespace

std::span<const PushInfo> NotificationsInfoHolder::all() { return infos; }

const PushInfo& NotificationsInfoHolder::get(std::string_view pushId) {
    const PushInfo* found = std::ranges::find(infos, pushId, &PushInfo::pushId);
    return found != std::end(infos)
               ? *found
               : throw std::out_of_range("No such reminder: " + std::string(pushId));
}

} // namespace game
