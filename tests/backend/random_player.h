#pragma once

#include "backend/kept_states.h"
#include "backend/random_diary.h"
#include "backend/random_lot.h"
#include "backend/random_mind.h"
#include "backend/random_step.h"
#include "backend/random_watch.h"
#include "backend/social_network.h"
#include "backend/started_game.h"

#include <fstream>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace backend {

// Somebody presses at random, in the real game with its real server, an evening at a time: each with a
// record, a day, a phone and a connection of its own, all drawn from one seed.
//
// RandomMind says what he does next, and RandomWatch looks at each frame. Four times in an evening he comes
// home (random_way_home.cpp) and sees whether all still works, and whether the server knows what he knows.
class RandomPlayer : public StartedGame {
public:
    RandomPlayer();

    // Both answer what went wrong. The second does these steps, whatever comes to his mind.
    std::optional<Fault> playEvening(std::uint64_t seed);
    std::optional<Fault> playEvening(std::uint64_t seed, const std::vector<Step>& steps);

    std::vector<Step> done;
    Diary diary;
    std::ofstream running; // gets each step before it is done, in case the game dies of it

private:
    // --- Evenings and starts ---
    // Somebody who has just begun, and what is on his phone.
    struct Beginner {
        std::shared_ptr<MemoryFiles> files;
        Account account;
    };
    struct Shop;

    Beginner beginOnce();
    std::optional<Fault> attempt(std::uint64_t seed, const std::function<void()>& evening);
    void begin(std::uint64_t seed);
    std::vector<std::string> tables();
    void resetServer();
    void liveOn(const Beginner& beginner);
    void getLetters(Player& player);
    void joinPath(Player& player);
    void connectPhone() override;
    void start();
    void startAgain(bool isProperEnd);
    void takeOtherPhone(bool isProperEnd);
    void meetRecord();
    static std::string stateOf(Player player);
    void frame(double seconds);
    void passTime(double seconds);

    // --- Deeds ---
    enum class Connection { Good, Silent, Bad, Nonsense };

    void take(const Step& step);
    void act(const Step& step, Vec2 at, Vec2 to);
    void tap(Vec2 pixel);
    void tapTwo(Vec2 one, Vec2 other);
    void slide(int finger, Vec2 from, Vec2 to, double seconds);
    void pull(Vec2 from, const std::vector<Vec2>& way, double seconds);
    void hold(Vec2 from, Vec2 to, double seconds);
    void lift();
    void playBoard(int moves, bool wantsToLose);
    void goBack();
    void type(const std::string& text);
    void changeConnection(Connection now);
    void playElsewhere(Lot lot);
    void readScreen();

    // --- The way home ---
    struct Search {
        std::map<std::string, int> pressed; // how often, by their paths
        int turn = 0;
        bool mayGoBack = false; // not every phone has that key
    };

    void comeHome();
    void findHome();
    static std::string whatKeepsHim();
    void pressTowardsHome(Search& search);
    void lookForCovered();
    void moveFarm();
    void pressPlay();
    void agreeWithServer();
    void countThings();

    Lot lot_{1};
    std::optional<RandomMind> mind_;
    RandomWatch watch_{diary};
    KeptStates states_;

    Beginner first_;
    Beginner second_;
    Account friend_;
    std::shared_ptr<SocialNetwork> network_;
    // In the other pocket.
    std::shared_ptr<MemoryFiles> otherFiles_;
    std::shared_ptr<SocialNetwork> otherNetwork_;

    double frame_ = 0.05;
    bool hasShop_ = false;
    bool isHolding_ = false;
    bool isResting_ = false;
    bool isNonsense_ = false; // the network's own page answers, which wants a password first
    // Since then the device and its server may know different things.
    bool wasConnectionBad_ = false;
    bool isClockSet_ = false;
    std::string chosenFarm_; // its player's id, once he has had two and was asked

    // How the last game ended, until the next one has its record.
    struct End {
        bool isProper;
        std::string playerId;
        std::vector<std::string> possible;
        int lives;
    };
    std::optional<End> end_;
    std::size_t objectsAtHome_ = 0; // at the last visit
};

} // namespace backend
