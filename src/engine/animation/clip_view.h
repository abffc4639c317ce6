#pragma once

#include "engine/animation/skeletal_clip.h"
#include "engine/drawing/renderer.h"
#include "engine/ui/widget.h"
#include "engine/values/delegate.h"

namespace engine {

// Plays skeletal clips. Whoever shows one, on the map or among the widgets, is this as well.
class ClipPlayer {
public:
    const SkeletalClip& clip() const { return clip_; }
    // Shows the clip's beginning. What was playing before ends without a word.
    void setClip(SkeletalClip clip);

    float speed = 1;
    // Of the scene that it belongs to, which may be in a hurry.
    float pace = 1;

    // `ended` is called when the clip has come to its end; at once when there is nothing to play.
    void playOnce(Delegate<> ended = {}) { play(1, std::move(ended)); }
    void play(int times, Delegate<> ended = {});
    void playLooped();
    // Stands still where it is.
    void stop();
    bool isPlaying() const { return timesLeft_ != 0; }

    // For animators, which bring their own poses.
    void show(const SkeletalClip& clip, const std::vector<JointedFigure::Pose>& poses);

protected:
    ~ClipPlayer() = default;
    void advance();
    void drawFigure(const Painter& painter, Colour colour) const;

private:
    static constexpr int forever = -1;

    SkeletalClip clip_;
    std::vector<JointedFigure::Pose> poses_;
    Delegate<> ended_;
    float time_ = 0;
    int timesLeft_ = 0;
};

// The figure fills the widget.
class ClipWidget : public Widget, public ClipPlayer {
public:
    static void describe(ComponentClass& c);
    void draw(Painter& painter) const override;

private:
    void onUpdate() override { advance(); }
};

// On the map, where a pixel of the figure is as large as `width` and `height` say.
class ClipRenderer : public Renderer, public ClipPlayer {
public:
    static void describe(ComponentClass& c);

    float width = 0.01f;
    float height = 0.01f;
    Colour colour;

    void draw(Painter& painter) const override;

private:
    void onUpdate() override { advance(); }
};

} // namespace engine
