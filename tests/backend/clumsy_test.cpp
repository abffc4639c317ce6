// Somebody plays while a child sits on his lap: it presses whatever it sees, often twice and with more
// than one finger, leaves the game and comes back, and turns the phone round. Then he plays on alone.
#include "backend/played_game.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/screen.h"
#include "engine/input/input.h"
#include "engine/ui/collider.h"
#include "game/hub/right_panel.h"
#include "support/long_run.h"

namespace backend {
namespace {

class ClumsyTest : public PlayedGame {
public:
    void fumble(double seconds) {
        for (double end = clock.realTime() + seconds; clock.realTime() < end;) {
            int what = static_cast<int>(chance.below(60));
            if (what < 30) {
                tap(somewhere(), what % 3 == 0);
            } else if (what == 30) {
                input().pressBack(true);
                playOn(0.05);
                input().pressBack(false);
            } else if (what == 31) {
                pauseApplication(true);
                clock.pass(chance.below(100));
                pauseApplication(false);
            } else if (what == 32) {
                screen().resize(chance.below(2) == 0 ? Vec2{1920, 1080} : Vec2{1280, 960});
            } else if (what == 33) {
                web->isSilent = !web->isSilent;
            }
            playOn(0.05);
        }
        web->isSilent = false;
        screen().resize({1920, 1080});
        playOn(0.1); // the last press ends
        if (auto* settings = Object::findAnywhere<RightPanel>()) {
            settings->hideRightPanel(); // by a press beside it, where he sees no button
        }
    }

    std::vector<std::string> faults() const {
        std::vector<std::string> found;
        for (const LogCapture::Line& line : log.lines()) {
            if (line.level == LogLevel::Error) {
                found.push_back(line.text);
            }
        }
        return found;
    }

private:
    void tap(Vec2 pixel, bool isDouble) {
        int finger = 1 + static_cast<int>(chance.below(3));
        for (int i = 0; i <= static_cast<int>(isDouble); ++i) {
            input().touch(finger, TouchPhase::Began, pixel);
            playOn(0.05);
            input().touch(finger, TouchPhase::Ended, pixel);
        }
    }

    // Mostly a button, also one that is covered or still on its way.
    Vec2 somewhere() {
        std::vector<Vec2> places{{screen().size.x * chance.range(0.0f, 1.0f),
                                  screen().size.y * chance.range(0.0f, 1.0f)}};
        for (Object* root : Object::roots()) {
            for (GGButton* button : root->findAllInChildren<GGButton>()) {
                const auto* collider = button->object().find<BoxCollider>();
                const Camera* camera = Camera::ofLayer(button->object().layer());
                if (collider && camera && button->isRunning()) {
                    places.push_back(camera->worldToScreen(
                        button->object().pointToWorld(collider->box().centre())));
                }
            }
        }
        return places[static_cast<std::size_t>(chance.below(static_cast<int>(places.size())))];
    }
};

TEST_F(ClumsyTest, WhateverIsPressedTheGameGoesOn) {
    playSeeds([&](std::uint64_t seed) {
        log.clear();
        beginAnew(seed);
        for (int round = 0; round < 5 && !HasFailure(); ++round) {
            fumble(chance.below(120));
            std::size_t levels = record().level.size();
            EXPECT_TRUE(playUntil([&] { return record().level.size() > levels; }));
        }
        EXPECT_EQ(faults(), std::vector<std::string>());
    });
}

} // namespace
} // namespace backend
