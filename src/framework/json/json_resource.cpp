/*
 * Gets a JSON text from the platform's resource service, either at once, where a missing text is
 * thrown as an error, or as a task, where it is only logged.
 */
#include "framework/json/json_resource.h"

#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"

#include <stdexcept>

namespace framework {

namespace {

std::string missing(std::string_view name) { return "Can't load Resource " + std::string(name); }

} // namespace

std::string JsonResource::readText(std::string_view name) {
    OptionalText text = platform().resources->readText(name);
    if (!text) {
        throw std::runtime_error(missing(name));
    }
    return std::move(*text);
}

Task<OptionalText> JsonResource::loadText(std::string name, CallbackPercents percents) {
    Task<OptionalText> loading = platform().resources->loadText(name);
    // `text` refers to what `loading` yielded, so `loading` stays a local until the move below.
    OptionalText& text = co_await loading;
    if (text) {
        percents(STAGE_1);
    } else {
        logError(missing(name));
    }
    co_return std::move(text);
}

} // namespace framework
