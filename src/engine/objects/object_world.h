#pragma once

#include "engine/objects/object.h"

#include <string>
#include <vector>

namespace engine {

// The whole tree as the frame sees it: which components have something to do in each of its steps.
// Only the engine loop calls the steps. A component costs nothing in a frame unless it overrides a
// hook of that frame.
class ObjectWorld {
public:
    static ObjectWorld& instance();

    // Where templates lie: nothing below it is ever active, and no search finds it.
    Object& shelf();

    // For each newly enabled component, parents first: it settles, then starts.
    void start();
    void update();
    void lateUpdate();
    // Disable and destroy hooks of everything destroyed since the last time; then the memory goes.
    void bury();

    void pause(bool paused);
    void focus(bool focused);
    void destroyAll();

private:
    friend class Component;
    friend class Object;

    void startObject(Object& object);
    static void callEach(std::vector<Component*>& list, void (Component::*hook)(),
                         bool Component::*hasHook);
    void tellAll(void (Component::*hook)(bool), bool value);

    Object* shelf_ = nullptr;
    std::vector<Object*> roots_;
    std::vector<Object*> unsettled_;
    std::vector<Component*> updating_; // in the order of creation, as are the late ones
    std::vector<Component*> lateUpdating_;
    std::vector<Object*> destroyed_;
    std::vector<Component*> removed_;
    std::uint64_t created_ = 0;
    int lastId_ = 0;
};

} // namespace engine
