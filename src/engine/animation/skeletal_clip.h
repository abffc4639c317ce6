#pragma once

#include "engine/animation/jointed_figure.h"

#include <memory>
#include <string>

namespace engine {

// One movement of a figure. It may name something that doesn't exist; playing that shows nothing
// and ends at once. Layouts write "girl:wave" and may only name what exists.
class SkeletalClip {
public:
    SkeletalClip() = default;
    SkeletalClip(std::shared_ptr<const JointedFigure> figure, std::string name)
        : figure_(std::move(figure)), name_(std::move(name)),
          movement_(figure_ ? figure_->findClip(name_) : nullptr) {}

    bool isValid() const { return movement_ != nullptr; }
    const std::string& name() const { return name_; }
    float length() const { return movement_ ? movement_->length : 0; }
    const std::shared_ptr<const JointedFigure>& figure() const { return figure_; }
    void pose(float time, std::vector<JointedFigure::Pose>& poses) const {
        JointedFigure::pose(*movement_, time, poses);
    }

    friend bool operator==(const SkeletalClip& a, const SkeletalClip& b) {
        return a.figure_ == b.figure_ && a.name_ == b.name_;
    }

private:
    std::shared_ptr<const JointedFigure> figure_;
    std::string name_;
    const JointedFigure::Clip* movement_ = nullptr;
};

// "girl:wave" is the clip "wave" of the figure "girl".
SkeletalClip findClip(std::string_view name);

template <class T> struct FieldKind;
template <> struct FieldKind<SkeletalClip> {
    static SkeletalClip read(const JsonValue& value, FieldReader&);
};

} // namespace engine
