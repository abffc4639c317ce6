/*
 * Keeps one process-wide table from class name to maker, which add fills and make looks up,
 * passing the config on to the maker found.
 */
#include "match3/board/host/animation_extension.h"

#include "engine/values/ordered_map.h"

namespace match3 {

namespace {

// Built at first use, so add also works from static initializers of other source files.
engine::OrderedMap<std::string, AnimationExtensionTable::Maker>& makers() {
    static engine::OrderedMap<std::string, AnimationExtensionTable::Maker> table;
    return table;
}

} // namespace

void AnimationExtensionTable::add(std::string className, Maker maker) {
    makers().set(className, std::move(maker));
}

AnimationExtensions AnimationExtensionTable::make(std::string_view className,
                                                  const std::any& config) {
    auto maker = makers().find(className);
    if (maker == makers().end()) {
        return {};
    }
    // One element, whatever the maker answers, even a null pointer.
    return {maker->second(config)};
}

} // namespace match3
