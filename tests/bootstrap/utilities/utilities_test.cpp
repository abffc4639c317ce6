/*
 * Checks the small helpers that the rest of the game code leans on: list and map functions, a list
 * whose items are disposed with a context, calls put off to the next frame, and copying between
 * components. The tests share no state beyond the engine that their fixture sets up. Frames pass
 * only where a test calls `step`.
 */
#include "bootstrap/utilities/component_extensions.h"
#include "bootstrap/utilities/disposable_list.h"
#include "bootstrap/utilities/later.h"
#include "bootstrap/utilities/linq_extensions.h"
#include "engine/objects/field_kinds.h"
#include "engine/values/ordered_map.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

#include <string>

namespace bootstrap {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class UtilitiesTest : public EngineTest {};

TEST_F(UtilitiesTest, Lists) {
    struct Friend {
        std::string name;
        int level;
    };
    std::vector<Friend> friends = {{"Ann", 2}, {"Ben", 5}, {"Cleo", 5}, {"Ben", 1}};
    auto names = [](const std::vector<Friend>& list) {
        std::vector<std::string> found;
        LinqExtensions::ForEach(list, [&](const Friend& each) { found.push_back(each.name); });
        return found;
    };
    // Ben and Cleo both have level 5, and the first of equals wins. With `std::greater` the order
    // is turned round, so the same function finds the lowest level, 1.
    EXPECT_EQ(LinqExtensions::MaxBy(friends, &Friend::level).name, "Ben");
    EXPECT_EQ(LinqExtensions::MaxBy(friends, &Friend::level, std::greater()).level, 1);
    EXPECT_THROW(LinqExtensions::MaxBy(std::vector<Friend>(), &Friend::level), std::logic_error);
    EXPECT_THAT(names(LinqExtensions::UniqueBy(friends, &Friend::name)),
                ElementsAre("Ann", "Ben", "Cleo"));

    // Only the first match is replaced: Ben with level 5 becomes Dan in the same place, while
    // Cleo, also 5, stays. Nobody has level 9, so Eve goes to the end.
    LinqExtensions::AddOrReplace(friends, {"Dan", 7}, [](auto& f) { return f.level == 5; });
    LinqExtensions::AddOrReplace(friends, {"Eve", 8}, [](auto& f) { return f.level == 9; });
    EXPECT_THAT(names(friends), ElementsAre("Ann", "Dan", "Cleo", "Ben", "Eve"));

    auto step = [](int a, int b) { return b - a; };
    // The function gets neighbours, 1 and 2, then 2 and 4, so a list gives one result fewer than
    // it has items and a single item gives none.
    EXPECT_THAT(LinqExtensions::SelectTwo(std::vector{1, 2, 4}, step), ElementsAre(1, 2));
    EXPECT_THAT(LinqExtensions::SelectTwo(std::vector{1}, step), IsEmpty());

    using Map = OrderedMap<std::string, int>;
    Map map = {{"a", 1}, {"b", 2}};
    // An OrderedMap keeps an order, but it doesn't count in this comparison; keys and values do.
    EXPECT_TRUE(DictionaryExtension::IsDictionaryEqualTo(map, {{"b", 2}, {"a", 1}}));
    EXPECT_FALSE(DictionaryExtension::IsDictionaryEqualTo(map, {{"b", 2}, {"a", 2}}));
    EXPECT_FALSE(DictionaryExtension::IsDictionaryEqualTo(map, {{"b", 2}, {"c", 1}}));
}

TEST_F(UtilitiesTest, WhatAContextOwnsIsDisposedWithIt) {
    struct Door {
        int closed = 0;
        void Dispose() { ++closed; }
    };
    ManualSubjectContext context;
    auto door = std::make_shared<Door>();
    {
        // The list goes out of scope before the context ends. The door must stay open until then,
        // so the context has to keep what it needs for closing it. A null item is accepted and
        // skipped.
        DisposableList<Door> doors(context);
        doors.push_back(nullptr);
        doors.push_back(door);
    }
    EXPECT_EQ(door->closed, 0);
    context.unsubscribeAll();
    EXPECT_EQ(door->closed, 1);
}

TEST_F(UtilitiesTest, LaterIsTheNextFrame) {
    std::vector<int> calls;
    Later::run([&] {
        calls.push_back(1);
        // Asked for while the calls of this frame are running, so it must wait for the next frame
        // and not join the current round.
        Later::run([&] { calls.push_back(2); });
    });
    // An empty function must do no harm when its frame comes.
    Later::run({});
    EXPECT_THAT(calls, IsEmpty());
    step();
    EXPECT_THAT(calls, ElementsAre(1));
    step();
    EXPECT_THAT(calls, ElementsAre(1, 2));
}

struct Bed final : Component {
    static void describe(ComponentClass& c) {
        c.optional("vegetable", &Bed::vegetable);
        c.optional("neighbour", &Bed::neighbour);
    }
    std::string vegetable;
    Ref<Bed> neighbour;
    // Not named in `describe`, so `copyValuesFrom` leaves it alone.
    int pulled = 0;
};

TEST_F(UtilitiesTest, Components) {
    Bed& first = Object::create("bed").add<Bed>();
    Bed& second = Object::create("bed").add<Bed>();
    first.vegetable = "carrot";
    first.neighbour = &second;
    first.pulled = 3;
    ComponentExtensions::copyValuesFrom(second, first);
    EXPECT_EQ(second.vegetable, "carrot");
    // A reference is copied as it is: `first` pointed at `second`, so `second` now points at
    // itself.
    EXPECT_EQ(second.neighbour, &second);
    EXPECT_EQ(second.pulled, 0) << "layouts don't know it";
    EXPECT_THROW(ComponentExtensions::copyValuesFrom(first, first), std::invalid_argument);
    RootSubjectContext& context = ComponentExtensions::getContext(first);
    EXPECT_EQ(&ComponentExtensions::getContext(first), &context);
    // The context serves here as a component of another type, and copying between different types
    // is refused, as is copying one onto itself.
    EXPECT_THROW(ComponentExtensions::copyValuesFrom(first, context), std::invalid_argument);
}

} // namespace
} // namespace bootstrap
