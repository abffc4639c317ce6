#pragma once

#include "bootstrap/signals/subject_locker.h"
#include "framework/signals/subjects.h"

#include <cstdint>
#include <memory>

namespace bootstrap {

struct SubjectGenerators {
    // Counts the seconds of the game from its first use on, beginning with 1. Whatever shows a time
    // that is left listens to it.
    static BehaviorSubject<std::int32_t>& eachSecond();
    // Blocked as long as the object exists, unless the lock is released before.
    static std::shared_ptr<SubjectLocker::Lock> block(ISubjectLockable& locker, Object& object);
};

} // namespace bootstrap
