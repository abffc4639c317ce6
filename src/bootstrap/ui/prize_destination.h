#pragma once

#include "bootstrap/signals/subject_locker.h"
#include "bootstrap/ui/skelder_button.h"

#include <cstdint>
#include <memory>

// For prizes that fly to something else than a counter, such as a button that comes for them and
// goes again. The places of a game implement these, so that one flight serves all. A request ends
// with its lock, and so at the latest with its context.

namespace bootstrap {

class IPrizeDestination {
public:
    virtual ~IPrizeDestination() = default;
    virtual ISkelderButton& button() = 0;
    virtual Object& destination() = 0;
    virtual bool isRequested() const = 0;
    virtual std::shared_ptr<SubjectLocker::Lock> requestDestination(ISubjectContext& context) = 0;
};

// A number there, which stands still while prizes are on their way.
class IAutoUpdateWidget {
public:
    virtual ~IAutoUpdateWidget() = default;
    virtual bool isAnimationMode() const = 0;
    virtual std::shared_ptr<SubjectLocker::Lock>
    enableAnimationMode(ISubjectContext& subjectContext) = 0;
    virtual void subtractCount(std::int32_t amount) = 0;
    virtual void addCount(std::int32_t amount) = 0;
};

class IPrizeFlyingPiece {
public:
    virtual ~IPrizeFlyingPiece() = default;
    virtual void onAnimationFinished() = 0;
    virtual void setSize(std::int32_t width, std::int32_t height) = 0;
    virtual Widget& widget() = 0;
    virtual Object& object() const = 0;
    virtual UTweenable& tweenNode() = 0;
};

} // namespace bootstrap
