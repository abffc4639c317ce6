/*
 * Chains the values through older_ as they are made, the newest at the head.
 */
#include "engine/values/process_value.h"

namespace engine {

namespace {

ProcessValueBase* newest = nullptr;

} // namespace

void ProcessValueBase::made() {
    older_ = newest;
    newest = this;
}

void ProcessValueBase::dropAll() {
    while (newest) {
        ProcessValueBase* dropped = newest;
        // Unlinked before the drop, so a value made during it joins the chain and is dropped too.
        newest = dropped->older_;
        dropped->drop();
    }
}

} // namespace engine
