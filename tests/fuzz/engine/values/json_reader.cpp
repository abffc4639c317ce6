#include "engine/values/json.h"

#include <cstdint>
#include <cstdlib>

using namespace engine;

// Any text is read or refused. What was read is written as a text that says the same.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    std::string written;
    try {
        written = writeJson(parseJson({reinterpret_cast<const char*>(data), size}));
    } catch (const JsonError&) {
        return 0;
    }
    // The first reading turns floats without a fraction into integers, so compare from the second
    // on.
    written = writeJson(parseJson(written));
    if (writeJson(parseJson(written)) != written) {
        std::abort();
    }
    return 0;
}
