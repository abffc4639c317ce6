/*
 * Checks subjects that are derived from others: merged values, merged signals, waiting for a
 * value, counted seconds and blocking for an object's lifetime. Subscriptions hang on the
 * fixture's context, and unsubscribeAll() stands for the end of a scene. The tests change a source
 * and then look at what came out on the other side.
 */
#include "bootstrap/signals/merge_behavior_subjects.h"
#include "bootstrap/signals/subject_generators.h"
#include "bootstrap/signals/subjects_async_extensions.h"
#include "engine/objects/object.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <memory>
#include <vector>

namespace bootstrap {
namespace {

using testing::ElementsAre;

class MergedSubjectsTest : public EngineTest {
public:
    ManualSubjectContext context;
    BehaviorSubject<int> vegetables{3};
    // Held by pointer so that a test can destroy it before the subject merged from it.
    std::unique_ptr<BehaviorSubject<int>> price = std::make_unique<BehaviorSubject<int>>(5);
};

TEST_F(MergedSubjectsTest, FollowBothAndAreAsOldAsWhatWasHeardLast) {
    auto left = MergeBehaviorSubjects::merge(vegetables, *price,
                                             [](int has, int costs) { return has - costs; });
    vegetables.setValue(4);
    // Nobody has subscribed yet, so the merged subject still has its first value, 3 − 5, and not 4
    // − 5.
    EXPECT_EQ(left->value(), -2);

    std::vector<int> heard;
    left->subscribe(context, [&](int value) { heard.push_back(value); });
    price->setValue(1);
    vegetables.setValue(9);
    // On subscribing, both sources tell their current value, so 4 − 5 comes twice. Then follow 4 −
    // 1 and 9 − 1.
    EXPECT_THAT(heard, ElementsAre(-1, -1, 3, 8));
    EXPECT_EQ(left->value(), 8);

    price = nullptr; // its owner may go first
    vegetables.setValue(2);
    // The last price heard, 1, is still used: 2 − 1.
    EXPECT_EQ(left->value(), 1);
    context.unsubscribeAll();
    vegetables.setValue(7);
    EXPECT_EQ(left->value(), 1);
}

TEST_F(MergedSubjectsTest, TellOfAnyChange) {
    int changes = 0;
    Subject<> opened;
    MergeBehaviorSubjects::mergeToSubject({vegetables, opened})->subscribe(context, [&] {
        ++changes;
    });
    vegetables.setValue(4);
    opened.emit();
    // One from vegetables on subscribing, one for its change and one for opened.
    EXPECT_EQ(changes, 3);
}

TEST_F(MergedSubjectsTest, AValueIsWaitedForUntilTheContextEnds) {
    auto wait = [&](int limit) {
        // The last argument is the answer for a wait that the context's end cuts short.
        return SubjectsAsyncExtensions::waitForValue(
            vegetables, context, [limit](int has) { return has >= limit; }, -1);
    };
    Task<int> now = wait(3);
    Task<int> later = wait(5);
    Task<int> never = wait(100);
    EXPECT_EQ(now.result(), 3);
    EXPECT_TRUE(later.isRunning());
    vegetables.setValue(8);
    vegetables.setValue(9);
    context.unsubscribeAll();
    vegetables.setValue(100);
    // The first value that fits is kept: 8, not the 9 after it. The 100 comes too late for the
    // third wait.
    EXPECT_EQ(later.result(), 8);
    EXPECT_EQ(never.result(), -1);
}

TEST_F(MergedSubjectsTest, SecondsAreCountedFromTheFirstUse) {
    // These three seconds don't count, as nobody has asked yet. The first use gives 1, and 2.5
    // seconds later two whole ones have been added.
    play(3);
    EXPECT_EQ(SubjectGenerators::eachSecond().value(), 1);
    play(2.5f);
    EXPECT_EQ(SubjectGenerators::eachSecond().value(), 3);
}

TEST_F(MergedSubjectsTest, AnObjectBlocksAsLongAsItExists) {
    auto locker = std::make_shared<SubjectLocker>(context);
    Object& flying = Object::create("flying");
    SubjectGenerators::block(*locker, flying);
    play(1);
    EXPECT_TRUE(locker->isBlocked());
    flying.destroy();
    play(0.5f);
    EXPECT_FALSE(locker->isBlocked());
}

} // namespace
} // namespace bootstrap
