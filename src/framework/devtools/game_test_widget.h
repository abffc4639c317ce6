#pragma once

#include "engine/values/ref.h"
#include "framework/fwd.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {
class DeveloperGui;
}

namespace framework {

class UGameTestDevice;

// One of the test panel's tools. Players never see them; testers choose one by its name, and it draws its
// buttons and fields, anew in each frame. There is one of each, as long as the panel lives.
class UGameTestWidget {
public:
    virtual ~UGameTestWidget() = default;

    virtual std::string getName() const = 0;
    // Whether it can be chosen now.
    virtual bool isActive() const { return true; }
    virtual void drawWidget(DeveloperGui& gui) = 0;

    // Its panel is there.
    virtual void onInit() {}
    // From now on until `onGameStop` there is a game to listen to, whether the tool is shown or not.
    virtual void onGameStart() {}
    virtual void onGameStop() {}

    Ref<UGameTestDevice> parent;
};
using GameTestWidgets = std::vector<std::shared_ptr<UGameTestWidget>>;

} // namespace framework
