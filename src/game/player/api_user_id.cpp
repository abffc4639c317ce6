#include "game/player/api_user_id.h"

#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "framework/storage/key_value.h"
#include "framework/time/time_utils.h"
#include "game/player/shortened.h"

#include <fmt/format.h>

#include <random>

namespace game {

namespace {

constexpr std::string_view UserIdKey = "UID4";

// Not from the game's random numbers: who guesses the seed would know the id.
std::string makeId() {
    std::random_device system;
    std::uniform_int_distribution<int> digits(10'000'000, 89'999'999);
    return fmt::format("mb-{}-{}", digits(system), TimeUtilsMS::Now());
}

std::string readOrMakeId() {
    std::string id = KeyValue::readString(UserIdKey);
    if (id.empty()) {
        id = makeId();
        logInfo("[DeviceID] Generate random Device ID=" + shortened(id));
        KeyValue::writeString(UserIdKey, id);
        KeyValue::flush();
    }
    return id;
}

ProcessValue<std::string> deviceUserId{readOrMakeId};

} // namespace

const std::string& ApiUserId::getUserDeviceId() { return *deviceUserId; }

} // namespace game
