#include "match3/board/host/algorithm.h"

#include <gmock/gmock.h>

#include <memory>
#include <string>
#include <vector>

namespace match3 {
namespace {

using testing::ElementsAre;

struct Counters {
    int eaten = 0;
};

class Eater : public AlgorithmExtension {
public:
    Eater(int id, std::string name, std::vector<std::string>& told)
        : id_(id), name_(std::move(name)), told_(told) {}

    InPlay<Counters> play{this};

    int getId() const override { return id_; }
    std::vector<DetonationStartCallback> getDetonationStartCallbacks() override {
        return {member<&Eater::onStart>(this)};
    }
    void onAnimationCalculationEnded() override { told_.push_back(name_ + " ended"); }

private:
    void onStart(bool) {
        ++play.eaten;
        told_.push_back(name_ + " started");
    }

    int id_;
    std::string name_;
    std::vector<std::string>& told_;
};

class AlgorithmTest : public testing::Test {
protected:
    static constexpr int knownId = 4711;

    AlgorithmExtensions twoEaters() {
        AlgorithmExtensions own;
        own.push_back(std::make_unique<Eater>(knownId, "first", told));
        own.push_back(std::make_unique<Eater>(0, "second", told));
        return own;
    }

    std::vector<std::string> told;
    Table table{3, 3};
    Algorithm game{&table, {std::make_shared<LevelInfo>(1, JSONObject(), 1)}, twoEaters()};
};

TEST_F(AlgorithmTest, AsksExtensionsInTheOrderOfRegistration) {
    for (const auto& callback : game.callbacksDetonationStart) {
        callback(true);
    }
    game.startAnimation();
    EXPECT_THAT(told,
                ElementsAre("first started", "second started", "first ended", "second ended"));
}

TEST_F(AlgorithmTest, FindsExtensionsByIdAndType) {
    class Other : public AlgorithmExtension {};
    EXPECT_EQ(game.getExtension<Eater>(knownId), game.extensions().front().get());
    EXPECT_EQ(game.getExtension<Other>(knownId), nullptr);
    EXPECT_EQ(game.getExtension<Eater>(0), nullptr);
    EXPECT_EQ(game.getExtension<Eater>(knownId + 1), nullptr);
}

TEST_F(AlgorithmTest, PutsBackWhatASimulatedMoveHasChanged) {
    auto* eater = game.getExtension<Eater>(knownId);
    eater->play.eaten = 3;
    EXPECT_EQ(game.NextID(), 10000);
    for (int move = 0; move < 2; ++move) {
        game.savePlay();
        game.callbacksDetonationStart[0](false);
        game.NextID();
        game.restorePlay();
        EXPECT_EQ(eater->play.eaten, 3);
    }
    EXPECT_EQ(game.NextID(), 10001);
}

} // namespace
} // namespace match3
