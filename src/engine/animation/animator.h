#pragma once

#include "engine/animation/skeletal_clip.h"
#include "engine/objects/component.h"
#include "engine/objects/object.h"
#include "engine/values/ordered_map.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

class ClipPlayer;

// A machine of states, each with a movement. It shows its figure through the clip widget or
// renderer below it. Without one, it moves the objects below that are named like the figure's
// parts.
class Animator : public Component {
public:
    static void describe(ComponentClass& c);

    struct State {
        static void describe(FieldList& f);

        std::string name;
        SkeletalClip clip;
        SkeletalClip backClip; // while the figure turns its back; the same without it
        std::string next;      // what comes at its end. Without it the movement goes on and on,
        bool once = false;     // or stops at its end.
        float fade = 0.1f;     // seconds into `next`
        std::string speedParameter;
    };

    std::vector<State> states; // the first one is where it begins

    // States are known by their names or by these numbers.
    static int hash(std::string_view name);
    int currentState() const;
    // From 0 at a state's beginning to 1 at its end.
    float currentShare() const;
    bool isInTransition() const { return fadeLeft_ > 0; }

    void play(int state, float share = 0) { enter(find(state), share, 0); }
    void play(std::string_view state, float share = 0) { play(hash(state), share); }
    // The new state is the current one from now on; its pose takes over within that time.
    void crossFade(int state, float seconds) { enter(find(state), 0, seconds); }
    void crossFade(std::string_view state, float seconds) { crossFade(hash(state), seconds); }

    float parameter(std::string_view name) const;
    void setParameter(std::string_view name, float value) { parameters_.set(name, value); }

    // An object below that it moves has been put elsewhere, and moves around there from now on.
    void moveRest(const Object& moved);

    // Which way the figure looks on the screen: to the right unless mirrored, and towards the
    // player unless it goes up.
    void face(Vec2 direction);

private:
    static constexpr std::size_t none = static_cast<std::size_t>(-1);

    std::size_t find(int state) const;
    std::vector<std::string> findFaults() const;
    void onStart() override;
    void onUpdate() override;
    void enter(std::size_t state, float share, float fade);
    const SkeletalClip& clip() const;
    void show();
    void moveObjects(const JointedFigure& figure);

    struct MovedObject {
        Ref<Object> object;
        Vec3 position;
        Vec3 rotation;
        Vec3 scale;
        float alpha;
    };

    std::size_t state_ = none;
    float time_ = 0;
    float fade_ = 0;
    float fadeLeft_ = 0;
    bool showsBack_ = false;
    std::vector<JointedFigure::Pose> poses_;
    std::vector<JointedFigure::Pose> fadingPoses_;
    std::vector<MovedObject> moved_;
    OrderedMap<std::string, float> parameters_;
};

// What happens while an animator is in one of its states. It stands on the animator's object.
class StateBehaviour : public Component {
public:
    static void describe(ComponentClass& c);

    std::string state;

    virtual void onStateEnter(Animator&) {}
    virtual void onStateUpdate(Animator&) {}
    virtual void onStateExit(Animator&) {}

private:
    std::vector<std::string> findFaults() const;
};

} // namespace engine
