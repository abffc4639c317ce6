#include "game/pushes/notifications_info_holder.h"

#include "framework/texts/localisation_csv.h"

#include <gtest/gtest.h>

#include <fstream>
#include <iterator>
#include <set>
#include <string>

namespace game {
namespace {

// Reminders are translated before they are planned, and nobody sees them in the game.
TEST(NotificationsInfoHolderTest, EachTextHasItsRowInTheTable) {
    std::ifstream file("resources/localisation.csv");
    std::string table{std::istreambuf_iterator<char>(file), {}};
    std::set<std::string> keys{""};
    for (const auto& row : LocalisationCsv::parse(table)) {
        keys.insert(row.front());
    }
    for (const PushInfo& info : NotificationsInfoHolder::all()) {
        for (const auto* variants : {&info.namedVariants, &info.unnamedVariants}) {
            for (const VariantInfo& variant : *variants) {
                EXPECT_TRUE(keys.contains(std::string(variant.title))) << variant.title;
                EXPECT_TRUE(keys.contains(std::string(variant.text))) << variant.text;
            }
        }
    }
}

} // namespace
} // namespace game
