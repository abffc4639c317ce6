#include "bootstrap/signals/subject_generators.h"

#include "engine/objects/object.h"
#include "engine/values/process_value.h"
#include "framework/time/each_second.h"

namespace bootstrap {

namespace {

struct Seconds {
    Seconds() {
        EachSecond::Instance().signalEachSecond.AddListener(
            [this] { counted.setValue(counted.value() + 1); });
    }
    BehaviorSubject<std::int32_t> counted{1};
};
ProcessValue<Seconds> seconds;

} // namespace

BehaviorSubject<std::int32_t>& SubjectGenerators::eachSecond() { return seconds->counted; }

std::shared_ptr<SubjectLocker::Lock> SubjectGenerators::block(ISubjectLockable& locker,
                                                              Object& object) {
    return locker.block(object.findOrAdd<RootSubjectContext>());
}

} // namespace bootstrap
