#include "support/random_play.h"

#include <gtest/gtest.h>

// Some thousand actions whose timelines are known by their hash. It is the same in every build and
// with every compiler, so a difference is a change of play: when it is meant, its commit says so
// and brings the new number.

namespace match3 {
namespace {

TEST(RandomPlayTest, AnOpenBoard) {
    RandomPlay play;
    play.rows.assign(9, "? ? ? ? ? ? ? ? ?");
    play.actions = 2000;
    EXPECT_EQ(play.play(), 8341543119197516928U);
}

TEST(RandomPlayTest, HolesAndPortals) {
    RandomPlay play;
    play.rows = {"? ? ? . ? ? ? ? ?", //
                 "? ? ? ? ? ? . . ?", //
                 "? . ? ? ? ? ? ? ?", //
                 "? ? ? ? . ? ? ? ?", //
                 "? ? ? ? ? ? ? . ?", //
                 "? ? . . . ? ? ? ?", //
                 "? ? ? ? ? ? ? ? ?", //
                 "? ? ? ? ? ? ? ? ?"};
    play.level = R"({"portals": [[[0, 0], [3, 1]], [[8, 0], [7, 2]]]})";
    play.actions = 1000;
    EXPECT_EQ(play.play(), 15002323668863314023U);
}

} // namespace
} // namespace match3
