/*
 * Keeps one shared counter that rises by 1 with each EachSecond signal, and takes locks for
 * objects through a context attached to them.
 */
#include "bootstrap/signals/subject_generators.h"

#include "engine/objects/object.h"
#include "engine/values/process_value.h"
#include "framework/time/each_second.h"

namespace bootstrap {

namespace {

struct Count {
    Count() {
        // The listener keeps a bare `this`, so a Count must not move while it is registered.
        EachSecond::Instance().signalEachSecond.AddListener(
            [this] { seconds.setValue(seconds.value() + 1); });
    }
    BehaviorSubject<std::int32_t> seconds{1};
};
ProcessValue<Count> count;

} // namespace

BehaviorSubject<std::int32_t>& SubjectGenerators::eachSecond() { return count->seconds; }

std::shared_ptr<SubjectLocker::Lock> SubjectGenerators::block(ISubjectLockable& locker,
                                                              Object& object) {
    return locker.block(object.findOrAdd<RootSubjectContext>());
}

} // namespace bootstrap
