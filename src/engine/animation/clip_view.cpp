/*
 * Plays a skeletal clip for a widget or for a renderer on the map by keeping one list of poses up
 * to date. Setting a clip sizes that list for its figure and stops playback; starting to play sets
 * how many rounds are left. The owner's update then calls advance(), which moves the time and
 * poses the figure anew, and drawing just reads the stored poses.
 */
#include "engine/animation/clip_view.h"

#include "engine/frame/clock.h"
#include "engine/objects/field_kinds.h"

#include <cmath>

#include <fmt/format.h>

namespace engine {

SkeletalClip findClip(std::string_view name) {
    // The last colon splits. Without one, rfind gives npos, which min turns into the length:
    // "girl" is then the figure "girl" with an empty clip name.
    std::size_t colon = std::min(name.rfind(':'), name.size());
    return {findFigure(name.substr(0, colon)),
            std::string(name.substr(std::min(colon + 1, name.size())))};
}

SkeletalClip FieldKind<SkeletalClip>::read(const JsonValue& value, FieldReader&) {
    if (value.isNothing()) {
        return {};
    }
    const std::string& name = detail::readText(value);
    SkeletalClip clip = findClip(name);
    return clip.isValid() ? clip : throw FieldError(fmt::format("there is no clip \"{}\"", name));
}

void ClipPlayer::setClip(SkeletalClip clip) {
    ended_ = {};
    timesLeft_ = 0;
    time_ = 0;
    clip_ = std::move(clip);
    // Posing and drawing index this list by part, so it needs one pose for each part of the new
    // figure.
    poses_ = clip_.figure() ? clip_.figure()->restingPoses() : std::vector<JointedFigure::Pose>();
    if (clip_.isValid()) {
        clip_.pose(0, poses_);
    }
}

void ClipPlayer::play(int times, Delegate<> ended) {
    time_ = 0;
    if (!clip_.isValid() || times <= 0) {
        stop();
        if (ended) {
            ended();
        }
        return;
    }
    timesLeft_ = times;
    ended_ = std::move(ended);
    clip_.pose(0, poses_);
}

void ClipPlayer::playLooped() {
    stop();
    time_ = 0;
    if (clip_.isValid()) {
        timesLeft_ = forever;
        clip_.pose(0, poses_);
    }
}

void ClipPlayer::stop() {
    timesLeft_ = 0;
    ended_ = {};
}

void ClipPlayer::show(const SkeletalClip& clip, const std::vector<JointedFigure::Pose>& poses) {
    // Setting the same clip again would stop what is playing and drop its listener.
    if (!(clip_ == clip)) {
        setClip(clip);
    }
    poses_.assign(poses.begin(), poses.end());
}

void ClipPlayer::advance() {
    if (timesLeft_ == 0) {
        return;
    }
    time_ += gameClock().frameTime() * speed * pace;
    if (!(time_ < clip_.length())) { // also at a speed beyond all numbers
        // Whole rounds since the last update. With a length of 0.8, a time of 2.0 and 3 rounds
        // left, 2 have ended: 1 is left, at about 0.4.
        float ended = std::floor(time_ / clip_.length());
        if (timesLeft_ == forever) {
            time_ = std::isfinite(time_) ? std::fmod(time_, clip_.length()) : 0;
        } else if (ended < static_cast<float>(timesLeft_)) {
            timesLeft_ -= static_cast<int>(ended);
            time_ = std::fmod(time_, clip_.length());
        } else {
            timesLeft_ = 0;
            time_ = clip_.length();
        }
    }
    clip_.pose(time_, poses_);
    if (timesLeft_ == 0) {
        // The listener may play the next clip here.
        if (Delegate<> ended = std::exchange(ended_, {})) {
            ended();
        }
    }
}

void ClipPlayer::drawFigure(const Painter& painter, Colour colour) const {
    if (clip_.figure()) {
        clip_.figure()->draw(painter, poses_, colour);
    }
}

void ClipWidget::describe(ComponentClass& c) {
    Widget::describe(c);
    c.optional("clip", &ClipWidget::clip, &ClipWidget::setClip);
    c.optional("speed", &ClipWidget::speed);
}

void ClipWidget::draw(Painter& painter) const {
    if (clip().figure()) {
        Box place = drawBox();
        Vec2 size = clip().figure()->size();
        // Each direction is fitted by itself: a figure of 200 by 240 in a box of 100 by 240 is
        // halved in width only.
        Affine2 fitting({place.width() / size.x, 0}, {0, place.height() / size.y}, place.centre());
        drawFigure(painter.within(fitting), tint());
    }
}

void ClipRenderer::describe(ComponentClass& c) {
    Renderer::describe(c);
    c.optional("clip", &ClipRenderer::clip, &ClipRenderer::setClip);
    c.optional("speed", &ClipRenderer::speed);
    c.optional("width", &ClipRenderer::width);
    c.optional("height", &ClipRenderer::height);
    c.optional("colour", &ClipRenderer::colour);
}

void ClipRenderer::draw(Painter& painter) const {
    drawFigure(painter.within({{width, 0}, {0, height}, {}}), colour);
}

} // namespace engine
