/*
 * Checks a counter that follows a changing amount but can be held still while something is
 * animated. Normally a change leads through refresh() to updateDisplay(), and VegetableCounter
 * writes down each number it is told to show. Animation mode, addCount() and flyFrom() put other
 * numbers on the display, or hold it back, until the counter looks at the real amount again.
 */
#include "bootstrap/ui/consumable_auto_update.h"

#include "engine/ui/ui_test.h"
#include "framework/signals/subjects.h"
#include "framework/tweens/tweenable.h"

#include <gmock/gmock.h>

#include <vector>

namespace bootstrap {
namespace {

using testing::ElementsAre;

class VegetableCounter final : public ConsumableAutoUpdate {
public:
    void onStart() override {
        vegetables.subscribe(object().findOrAdd<RootSubjectContext>(), [this] { refresh(); });
    }
    std::int32_t getCurrentCount() const override { return vegetables.value(); }
    void updateDisplay(std::int32_t newCount) override { shown.push_back(newCount); }

    BehaviorSubject<std::int32_t> vegetables{10};
    std::vector<std::int32_t> shown;
};

class ConsumableAutoUpdateTest : public UiTest {
public:
    // Lets onStart() run, so the 10 from its subscription is the first number shown in each test.
    ConsumableAutoUpdateTest() { step(); }

    VegetableCounter& counter = add(root, {300, 0}).object().add<VegetableCounter>();
};

TEST_F(ConsumableAutoUpdateTest, StandsStillAsLongAsSomebodyAsksForIt) {
    counter.enableAnimationMode();
    counter.enableAnimationMode();
    counter.vegetables.setValue(7);
    // Two have asked for animation mode, so the number stays. With one left, the same call takes 1
    // from the 10 on display, and not from the real 7.
    counter.subtractCount(1); // whose number would it be?
    counter.disableAnimationMode();
    counter.subtractCount(1);
    EXPECT_THAT(counter.shown, ElementsAre(10, 10, 9));
    // The last one to leave brings back the real amount.
    counter.disableAnimationMode();
    EXPECT_EQ(counter.shown.back(), 7);

    // One too many doesn't let the next one move the number.
    counter.disableAnimationMode();
    // If the extra call above had brought the count to −1, this one would only reach 0 and the 20
    // would be shown.
    counter.enableAnimationMode();
    counter.vegetables.setValue(20);
    EXPECT_EQ(counter.shown.back(), 7);
}

TEST_F(ConsumableAutoUpdateTest, ShowsWhatIsAddedUntilItLooksAgain) {
    // The display goes to 15 while the amount is still 10. The counter also swells for a moment
    // and is back at its exact size within 0.3 seconds.
    counter.addCount(5);
    play(0.1f);
    EXPECT_GT(counter.object().localScale().x, 1.1f);
    play(0.2f);
    EXPECT_EQ(counter.object().localScale().x, 1);
    counter.refresh();
    // A negative amount is not shown, so the 10 from refresh() stays the last number.
    counter.vegetables.setValue(-1); // not known
    EXPECT_THAT(counter.shown, ElementsAre(10, 15, 10));
}

TEST_F(ConsumableAutoUpdateTest, GoesUpWhenAPieceHasArrived) {
    LogCapture log;
    Object& bed = add(root, {-300, 0}).object();
    // Without a prefab the flight is over at once, so whoever awaits it isn't stuck.
    EXPECT_TRUE(counter.flyFrom(bed, 3).isDone());
    EXPECT_TRUE(log.has("[Caught] flyingPrizePrefab is missing"));

    Object& prototype = add(root).object();
    prototype.add<ConsumablePrizeFlyingPiece>();
    // The prototype itself must not count as a flying piece, as the last check expects to find
    // none under root.
    counter.flyingPrizePrefab = Template::of(prototype);
    Task<> flight = counter.flyFrom(bed, 3);
    // The amount changes at once, but the display waits for the flight and then goes from 10 to 13
    // in one go.
    counter.vegetables.setValue(13);
    auto* piece = root.findInChildren<ConsumablePrizeFlyingPiece>();
    EXPECT_EQ(piece->object().worldPosition().x, -300);
    step();
    EXPECT_THAT(counter.shown, ElementsAre(10));
    play(2);
    EXPECT_TRUE(flight.isDone());
    EXPECT_THAT(counter.shown, ElementsAre(10, 13));
    EXPECT_EQ(root.findInChildren<ConsumablePrizeFlyingPiece>(), nullptr);
}

} // namespace
} // namespace bootstrap
