/*
 * Checks the order, removal, failure and lifetime rules of signals by what their listeners leave
 * behind. The listeners made by says append a word to said, and raise empties said, invokes the
 * signal and returns the words of that one raise. Hearer plays the same part for listeners bound
 * to a component and one of its methods.
 */
#include "framework/signals/signals.h"

#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <functional>
#include <stdexcept>
#include <string>

namespace framework {
namespace {

using testing::ElementsAre;

class Hearer final : public Component {
public:
    void hear(std::int32_t value) { heard.push_back(value); }
    std::vector<std::int32_t> heard;
};

class SignalsTest : public EngineTest {
public:
    SignalVoid::Listener says(std::string text) {
        return [this, text] { said.push_back(text); };
    }
    std::vector<std::string> raise(SignalVoid& signal) {
        said.clear();
        signal.Invoke();
        return said;
    }
    std::vector<std::string> said;
};

TEST_F(SignalsTest, CallsInTheOrderOfAddingAndForgetsAllDuplicatesAtOnce) {
    SignalVoid signal;
    // Kept in a variable so that the same listener can be added twice and then named for removal.
    SignalVoid::Listener a = says("a");
    signal.AddListener(a);
    signal.AddListener(a);
    signal.AddListener(says("b"));
    EXPECT_THAT(raise(signal), ElementsAre("a", "a", "b"));
    signal.RemoveListener(a);
    EXPECT_THAT(raise(signal), ElementsAre("b"));
}

TEST_F(SignalsTest, AChangeWhileItIsRaisedCountsFromTheNextTime) {
    SignalVoid signal;
    SignalVoid::Listener removed = says("removed");
    signal.AddListener([&] {
        said.push_back("first");
        // A raise works through the listeners it began with, so "removed" is still called and
        // "added" is not. The second raise finds both changes made.
        signal.RemoveListener(removed);
        signal.AddListener(says("added"));
    });
    signal.AddListener(removed);
    EXPECT_THAT(raise(signal), ElementsAre("first", "removed"));
    EXPECT_THAT(raise(signal), ElementsAre("first", "added"));
}

TEST_F(SignalsTest, ListenersAreKnownByReceiverAndOperationAndSkippedOnceDestroyed) {
    SignalInt signal;
    auto& gone = Object::create("gone").add<Hearer>();
    auto& removed = Object::create("removed").add<Hearer>();
    auto& last = Object::create("last").add<Hearer>();
    for (Hearer* hearer : {&gone, &removed, &last}) {
        signal.AddListener(bind(hearer, &Hearer::hear));
    }
    gone.object().destroy();
    // This bind makes a new listener, which still matches the one added above because receiver and
    // method are the same.
    signal.RemoveListener(bind(&removed, &Hearer::hear));
    signal.Invoke(7);
    EXPECT_THAT(gone.heard, ElementsAre());
    EXPECT_THAT(removed.heard, ElementsAre());
    EXPECT_THAT(last.heard, ElementsAre(7));
}

TEST_F(SignalsTest, AFailureEndsTheRaiseAndReachesWhoeverRaised) {
    SignalVoid signal;
    signal.AddListener(says("before"));
    signal.AddListener([] { throw std::runtime_error("broken"); });
    signal.AddListener(says("after"));
    // Invoked directly, since raise would be left by the exception before it could return the
    // words said so far.
    EXPECT_THROW(signal.Invoke(), std::runtime_error);
    EXPECT_THAT(said, ElementsAre("before"));
}

TEST_F(SignalsTest, ForwardsDepthFirstAndSurvivesTheOtherSignal) {
    SignalVoid click;
    click.AddListener(says("click"));
    {
        SignalVoid skip;
        SignalVoid close;
        ExtendEvent::AddListener(click, skip);
        ExtendEvent::AddListener(skip, close);
        skip.AddListener(says("skip"));
        close.AddListener(says("close"));
        click.AddListener(says("last"));
        // All that hangs on skip is finished before click goes on to "last". Within skip, close
        // was added first, so "close" comes before "skip".
        EXPECT_THAT(raise(click), ElementsAre("click", "close", "skip", "last"));
    }
    // Both inner signals have ended with their block, and click must pass over its link to skip
    // without touching it.
    EXPECT_THAT(raise(click), ElementsAre("click", "last"));

    Signal<std::string> name;
    Signal<std::string> copy;
    name.AddListener(copy);
    copy.AddListener([this](std::string text) { said.push_back(text); });
    said.clear();
    name.Invoke("Rosie");
    EXPECT_THAT(said, ElementsAre("Rosie"));
}

} // namespace
} // namespace framework
