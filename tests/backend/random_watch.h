#pragma once

#include "backend/random_diary.h"
#include "engine/values/log.h"
#include "game/player/pending_action.h"
#include "game/player/player.h"
#include "game/scenes/game_scene.h"

#include <cstdint>
#include <limits>
#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

namespace backend {

using namespace engine;
using namespace game;

// What a player would miss at once.
struct Goods {
    Goods() = default;
    explicit Goods(const Player& player);
    bool operator==(const Goods&) const = default;
    std::string text() const;
    bool isBelowZero() const;
    // Of what only the player himself can spend.
    bool hasLessThan(const Goods& before) const;

    int coins = 0;
    int crystals = 0;
    int experience = 0;
    int piggyCoins = 0;
    std::vector<int> boosters;
    std::vector<std::pair<int, int>> barn;
    std::size_t levels = 0;
    std::size_t tasks = 0;
    std::int64_t unlimitedLivesEnd = 0;
    std::int64_t unlimitedLives = 0; // how long they last in all
};

// Looks at the running game after each frame, and ends the evening when something can't be right.
class RandomWatch {
public:
    explicit RandomWatch(Diary& diary) : diary_(diary) {}

    // When the game has begun, and has its record.
    void begin();
    void end() { hasBegun_ = false; }
    bool hasBegun() const { return hasBegun_; }
    // Answers whether the record may have changed.
    bool look(const LogCapture& log, double seconds);

    // About what the network answers. It may be known only later.
    void forgiveErrors() { sinceNonsense_ = 0; }
    // Since the number of lives changed. They are kept a while later.
    double livesRested() const { return livesRested_; }

private:
    // What may last for a while, but not for ever.
    struct Wait {
        const char* fault;
        double patience;
        double lasted = 0;
    };
    void wait(Wait& wait, bool isSo, double seconds);

    void readLog(const LogCapture& log);
    void lookAtPopUps();
    void lookAtLives(double seconds);
    bool lookAtGoods();
    bool hasHeardOfActions();

    Diary& diary_;
    bool hasBegun_ = false;
    double sinceNonsense_ = std::numeric_limits<double>::max();
    Wait sceneWait_{"there is no scene", 60};
    Wait touchWait_{"nothing can be pressed", 60};
    Wait overlayWait_{"the player is asked to wait", 90};
    Wait levelWait_{"a life is gone, and no level came", 30};

    Ref<GameScene> scene_;
    std::map<std::string, int> popUps_;
    int lives_ = 0;
    double livesRested_ = 0;
    bool isLevelPaid_ = false;

    Goods goods_;
    std::int64_t answers_ = 0;
    bool isDelivering_ = false;
    std::set<std::string> knownActions_;
    std::map<std::string, std::int64_t> lastTimes_; // of actions with their data
};

} // namespace backend
