/*
 * Checks who hears a subject, when and for how long. Values go from setValue or emit to the
 * subscribed delegates, and each subscription also belongs to a context, whose end or
 * unsubscribeAll stops the deliveries. The fixture's receive appends to received, so one list
 * shows both the number and the order of deliveries.
 */
#include "framework/signals/subjects.h"

#include "framework/values/singleton.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <limits>

namespace framework {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class SubjectTest : public EngineTest {
public:
    ManualSubjectContext context;
    std::vector<int> received;
    Delegate<int> receive = [this](int value) { received.push_back(value); };
};

TEST_F(SubjectTest, HandsOverTheCurrentValueAndThenEachChange) {
    BehaviorSubject<int> subject(5);
    subject.subscribe(context, receive);
    EXPECT_FALSE(subject.setValue(5));
    EXPECT_TRUE(subject.setValue(6));
    // With true as the last argument the current 6 isn't handed over on subscribing. The 7 then
    // arrives twice, once for each subscription.
    subject.subscribe(context, receive, true);
    EXPECT_TRUE(subject.setValue(7));
    EXPECT_THAT(received, ElementsAre(5, 6, 7, 7));

    context.unsubscribeAll();
    subject.setValue(8);
    EXPECT_EQ(received.size(), 4u);
}

TEST_F(SubjectTest, EachKindKnowsWhatCountsAsAChange) {
    BehaviorSubjectRepeat<int> repeats(5);
    EXPECT_TRUE(repeats.setValue(5));

    BehaviorSubject<float> number(std::numeric_limits<float>::quiet_NaN());
    // NaN is unequal even to itself, so a plain comparison would report a change here on each
    // call.
    EXPECT_FALSE(number.setValue(std::numeric_limits<float>::quiet_NaN()));
    EXPECT_TRUE(number.setValue(0));

    BehaviorSubjectList<int> list({1, 2, 3});
    // The order of a list doesn't count as a change, but its length does: a second 2 is enough.
    EXPECT_FALSE(list.setValue({3, 2, 1}));
    EXPECT_TRUE(list.setValue({1, 2, 2, 3}));
    BehaviorSubjectList<int> repeated({1, 1, 2});
    // Duplicates aren't counted one by one: both lists have three entries and the same distinct
    // values, 1 and 2, so this is no change.
    EXPECT_FALSE(repeated.setValue({1, 2, 2}));

    using Number = std::shared_ptr<int>;
    BehaviorSubjectNotNull<Number> present;
    int deliveries = 0;
    // The subject has no value yet, so subscribing delivers nothing; the two deliveries counted
    // below come from the two accepted pointers.
    present.subscribe(context, [&] { ++deliveries; });
    Number one = std::make_shared<int>(1);
    EXPECT_FALSE(present.setValue(nullptr));
    EXPECT_TRUE(present.setValue(one));
    EXPECT_FALSE(present.setValue(one));
    // Pointers are compared, not what they point to: another object that also holds 1 is a change.
    EXPECT_TRUE(present.setValue(std::make_shared<int>(1)));
    EXPECT_EQ(deliveries, 2);
}

TEST_F(SubjectTest, ADeliveryReachesThoseWhoListenedWhenItBegan) {
    Subject<int> subject;
    subject.subscribe(context, [&](int) {
        // The delivery of 1 is under way, so the receive subscribed before it still gets the 1
        // although it is unsubscribed here. The one added on the next line waits for the 2.
        context.unsubscribeAll();
        subject.subscribe(context, receive);
    });
    subject.subscribe(context, receive);
    subject.emit(1);
    EXPECT_THAT(received, ElementsAre(1));
    subject.emit(2);
    EXPECT_THAT(received, ElementsAre(1, 2));
}

TEST_F(SubjectTest, AFailingListenerStopsNobodyElse) {
    Subject<> subject;
    subject.subscribe(context, [] { throw std::runtime_error("no wheat"); });
    subject.subscribe(context, receive);
    LogCapture log;
    subject.emit();
    EXPECT_TRUE(log.has("no wheat"));
    // A listener that takes a number gets 0 from a subject that carries no value.
    EXPECT_THAT(received, ElementsAre(0));
}

TEST_F(SubjectTest, WarnsOfRunawayNesting) {
    Subject<int> subject;
    subject.subscribe(context, [&](int depth) {
        // Starting from 2 nests one emit within another and stays silent. Starting from 1 runs 1,
        // 2 and 3 inside each other, and this third level brings the single warning.
        if (depth < 3) {
            subject.emit(depth + 1);
        }
    });
    LogCapture log;
    subject.emit(2);
    EXPECT_THAT(log.lines(), IsEmpty());
    subject.emit(1);
    EXPECT_EQ(log.count("REPEATED SUBJECT INVOCATION. INVOKE TIMES:2"), 1);
}

TEST_F(SubjectTest, MayEndBeforeItsContextAndWithinItsOwnDelivery) {
    auto subject = std::make_unique<Subject<int>>();
    // The subject is destroyed while it is delivering, yet the next listener must still get the 1.
    // Later the context has to let go of subscriptions whose subject no longer exists.
    subject->subscribe(context, [&](int) { subject.reset(); });
    subject->subscribe(context, receive);
    subject->emit(1);
    EXPECT_THAT(received, ElementsAre(1));
    context.unsubscribeAll();
}

TEST_F(SubjectTest, SubscriptionsOfAChildEndWithTheRootsObject) {
    Object& scene = Object::create("scene");
    auto& root = scene.add<RootSubjectContext>();
    auto& middle = Object::create("middle").add<ChildSubjectContext>();
    auto& lower = Object::create("lower").add<ChildSubjectContext>();
    // The chain runs from lower through middle to root, and only root sits on the scene object.
    // Destroying the scene must therefore end what was subscribed through lower, although the
    // objects of lower and middle are not destroyed themselves.
    middle.parent = &root;
    lower.parent = &middle;

    BehaviorSubject<int> subject(0);
    subject.subscribe(lower, receive, true);
    Cancellation cancellation = SubjectExtensions::getCancellationToken(lower);
    // A context made from lower ends along with it, so both subscriptions deliver the 1 and
    // neither delivers the 2.
    std::shared_ptr<ManualSubjectContext> released = SubjectExtensions::createChildContext(lower);
    subject.subscribe(*released, receive, true);
    subject.setValue(1);
    EXPECT_THAT(received, ElementsAre(1, 1));

    scene.destroy();
    step();
    subject.setValue(2);
    EXPECT_EQ(received.size(), 2u);
    EXPECT_TRUE(cancellation.isCancelled());
}

TEST_F(SubjectTest, NobodyHearsAnythingForAContextThatHasGone) {
    BehaviorSubject<int> subject(0);
    {
        ManualSubjectContext brief;
        subject.subscribe(brief, receive, true);
    }
    subject.setValue(1);
    EXPECT_THAT(received, IsEmpty());
}

TEST_F(SubjectTest, ContextsWithoutARootFail) {
    auto& first = Object::create("first").add<ChildSubjectContext>();
    auto& second = Object::create("second").add<ChildSubjectContext>();
    first.parent = &second;
    // The search for a root ends at second, which has no parent. Once second points back to first
    // it would go round forever, so the loop has to be noticed and reported.
    EXPECT_THROW(first.unsubscribeAll(), std::logic_error);
    second.parent = &first;
    LogCapture log;
    EXPECT_THROW(first.unsubscribeAll(), std::logic_error);
    EXPECT_TRUE(log.has("circular"));
}

TEST_F(SubjectTest, AnActionCanBecomeASubject) {
    Delegate<> action = [this] { received.push_back(1); };
    // The conversion extends action itself: calling it runs the old body first and then the
    // subject's listener.
    convertToSubject(action)->subscribe(context, [this] { received.push_back(2); });
    action();
    EXPECT_THAT(received, ElementsAre(1, 2));
}

struct Links : Singleton<Links> {
    int pending = 0;
};

TEST_F(SubjectTest, ASingletonIsMadeAnewOnceRemoved) {
    Links::Instance().pending = 3;
    EXPECT_EQ(Links::Instance().pending, 3);
    // Removal drops the state with the instance, and the next Instance() starts again with pending
    // at 0.
    Links::removeInstance();
    EXPECT_EQ(Links::Instance().pending, 0);
}

} // namespace
} // namespace framework
