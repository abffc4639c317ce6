#include "engine/values/log.h"
#include "game/pending_actions.h"
#include "game/player/pending_action.h"

#include <cstdint>
#include <cstdio>
#include <cstdlib>

using namespace game;

// A change that the game keeps says the same when it is read back and sent again.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    LogCapture log;
    JSONObject json(std::string(reinterpret_cast<const char*>(data), size));
    PendingActionPtr first = allPendingActions().readPendingAction(json);
    if (!first) {
        return 0;
    }
    std::string sent = first->toJSON().ToString();
    PendingActionPtr again = allPendingActions().readPendingAction(JSONObject(sent));
    if (!again || again->toJSON().ToString() != sent) {
        std::fprintf(stderr, "%s\n%s\n", sent.c_str(),
                     again ? again->toJSON().ToString().c_str() : "nothing");
        std::abort();
    }
    return 0;
}
