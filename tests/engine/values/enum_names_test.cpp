/*
 * Checks that an enumeration whose values lie far apart can list its members in EnumMembers and
 * still be turned into names, back into values and into a list.
 */
#include "engine/values/enum_names.h"

#include <gmock/gmock.h>

namespace {

enum class Reward { Nothing = -1, Coins, Everything = 10000 };

} // namespace

template <> struct engine::EnumMembers<Reward> {
    static constexpr Reward all[] = {Reward::Nothing, Reward::Coins, Reward::Everything};
};

namespace {

TEST(EnumNamesTest, AnEnumerationWithFarMembersListsThem) {
    EXPECT_EQ(engine::enumName(Reward::Everything), "Everything");
    EXPECT_EQ(engine::enumValue<Reward>("Nothing"), Reward::Nothing);
    // No member has the value 7, so its name is empty.
    EXPECT_EQ(engine::enumName(static_cast<Reward>(7)), "");
    EXPECT_THAT(engine::enumMembers<Reward>(),
                testing::ElementsAre(Reward::Nothing, Reward::Coins, Reward::Everything));
}

} // namespace
