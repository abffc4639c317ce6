#pragma once

#include "engine/objects/component.h"
#include "game/fwd.h"

namespace game {

// The farm's level, and how far it is on the way to the next. It shows as soon as the farm produces.
class FarmLevelAutoupdate final : public Component {
public:
    static void describe(ComponentClass& c);

private:
    void onEnable() override;
    void onDisable() override;
    void refresh(int);

    Ref<Object> holder_;
    Ref<Label> farmLevelLabel_;
    Ref<Label> experienceLabel_;
    Ref<ProgressBar> progress_;
};

} // namespace game
