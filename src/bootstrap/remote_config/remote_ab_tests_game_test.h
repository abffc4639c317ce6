#pragma once

#include "bootstrap/fwd.h"
#include "framework/devtools/game_test_widget.h"

#include <string>

namespace bootstrap {

// Shows a tester which variants he has, and lets him out of a test, so that he is drawn anew at the next
// start.
class RemoteAbTestsGameTest final : public UGameTestWidget {
public:
    std::string getName() const override { return "Remote AB tests"; }
    bool isActive() const override;
    void drawWidget(DeveloperGui& gui) override;

private:
    std::string testToStop_;
    bool showRemoteConfig_ = false;
};

} // namespace bootstrap
