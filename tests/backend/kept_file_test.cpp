#include "backend/kept_file.h"

#include "backend/schema.h"
#include "engine/values/log.h"

#include <gmock/gmock.h>

#include <filesystem>

namespace backend {
namespace {

TEST(KeptFileTest, AFileThatAStrangerHasFilledForgetsHimAtTheNextStart) {
    engine::LogCapture log;
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "kept_file";
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    auto open = [&] { return openKeptFile(folder / "server.db", 300); };
    auto remember = [](Database& database, const std::string& player, int change) {
        database.run("INSERT INTO actions (player, action, count) VALUES (?, ?, 1)",
                     {player, std::to_string(change) + std::string(9'000, '?')});
    };
    {
        Database database = open();
        bringUpToDate(database);
        remember(database, "Ann", 1);
        EXPECT_THROW(
            for (int change = 0;; ++change) { remember(database, "somebody", change); },
            DatabaseError);
    }
    Database database = open();
    EXPECT_THROW(remember(database, "Ann", 1), DatabaseError) << "it would count again";
    for (int change = 0; change < 50; ++change) {
        remember(database, "somebody", change);
    }
    std::filesystem::remove_all(folder);
}

} // namespace
} // namespace backend
