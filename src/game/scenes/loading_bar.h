#pragma once

#include "engine/objects/component.h"
#include "game/fwd.h"

#include <cstddef>

namespace engine {
class Label;
class ProgressBar;
} // namespace engine

namespace game {

// How far the loading is, and a line about the farm that changes on the way.
class LoadingBar final : public Component {
public:
    static void describe(ComponentClass& c);

    void updatePercents(float percents);

private:
    void onWake() override;
    void showText(std::size_t number);

    Ref<Label> percentsLabel_;
    Ref<ProgressBar> loadingLine_;
    Ref<Label> textsLabel_;
};

} // namespace game
