/*
 * Emits for subjects without a value, and wraps a delegate so that running it also emits.
 */
#include "framework/signals/subjects.h"

namespace framework {

void Subject<void>::emit() { invoke(0); }

std::shared_ptr<Subject<>> convertToSubject(Delegate<>& action) {
    auto subject = std::make_shared<Subject<>>();
    action = [before = action, subject] {
        if (before) {
            before();
        }
        subject->emit();
    };
    return subject;
}

} // namespace framework
