/*
 * Checks that texts added to a journal come back in order, even after refused writes and damage.
 * The method kept lets pending writes finish and then reads through a new SecuredJournal, so its
 * result comes from the files and not from the journal that wrote them.
 */
#include "framework/storage/secured_journal.h"

#include "engine/services/files.h"
#include "engine/services/platform.h"
#include "engine/values/log.h"
#include "support/engine_test.h"

#include <gmock/gmock.h>

namespace framework {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class SecuredJournalTest : public EngineTest {
public:
    SecuredJournalTest() { platform().files = files; }

    std::vector<std::string> kept() {
        settle();
        return SecuredJournal("journal", "secret").read();
    }

    std::shared_ptr<MemoryFiles> files = std::make_shared<MemoryFiles>();
    // Members are made in the order of declaration and before the constructor's body, so files
    // must stand above, and the platform must get them here before the journal exists.
    SecuredJournal journal = [this] {
        platform().files = files;
        return SecuredJournal("journal", "secret");
    }();
    LogCapture log;
};

TEST_F(SecuredJournalTest, KeepsEachTextOnce) {
    EXPECT_THAT(kept(), IsEmpty());
    journal.add("one");
    journal.add("two");
    journal.add("three");
    EXPECT_THAT(kept(), ElementsAre("one", "two", "three"));
    journal.clear();
    EXPECT_THAT(kept(), IsEmpty());
}

TEST_F(SecuredJournalTest, WhatAFullDiskRefusesComesWithTheNextText) {
    journal.add("one");
    settle();
    files->failAfter(0);
    // This write fails, so the journal has to hold "two" back and store it ahead of "three".
    journal.add("two");
    settle();
    files->workAgain();
    journal.add("three");
    EXPECT_THAT(kept(), ElementsAre("one", "two", "three"));
}

TEST_F(SecuredJournalTest, DamageCostsOneTextAndIsKept) {
    for (const char* text : {"one", "two", "three"}) {
        journal.add(text);
        settle();
    }
    std::string whole = *files->read("journal");
    std::string damaged = whole;
    // The middle of the file falls into the second of three entries of similar length.
    damaged[damaged.size() / 2] = '!';
    files->write("journal", damaged);
    EXPECT_THAT(kept(), ElementsAre("one", "three"));
    EXPECT_EQ(files->read("journal.unread"), damaged);
}

} // namespace
} // namespace framework
