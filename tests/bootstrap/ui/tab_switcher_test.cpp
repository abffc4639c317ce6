/*
 * Clicks through a TabSwitcher and checks both which pages it shows and which numbers it tells its
 * subscribers. The fixture builds two tabs and lets a frame pass before it subscribes. `buttons`
 * and `pages` share the index of the tab, so `shown()[1]` belongs to `buttons[1]`.
 */
#include "bootstrap/ui/tab_switcher.h"

#include "engine/ui/ui_test.h"

#include <gmock/gmock.h>

#include <vector>

namespace bootstrap {
namespace {

using testing::ElementsAre;

class TabSwitcherTest : public UiTest {
public:
    TabSwitcherTest() {
        for (int i = 0; i < 2; ++i) {
            addTab();
        }
        step();
        // Subscribing tells the current tab at once, which is why `told` starts with 0 in the
        // tests below.
        tabs.currentTab.subscribe(context, [this](int tab) { told.push_back(tab); });
    }

    void addTab() {
        float place = 100 * static_cast<float>(buttons.size());
        buttons.push_back(&add(root, {place, 0}).object());
        buttons.back()->add<BoxCollider>();
        pages.push_back(&Object::create("page", &root));
        tabs.addTab(&pages.back()->add<PopUpTab>(), &buttons.back()->add<TabButtonBase>());
    }
    std::vector<bool> shown() const {
        std::vector<bool> found;
        for (const Object* page : pages) {
            found.push_back(page->isActive());
        }
        return found;
    }

    ManualSubjectContext context;
    TabSwitcher& tabs = Object::create("tabs", &root).add<TabSwitcher>();
    std::vector<Object*> buttons;
    std::vector<Object*> pages;
    std::vector<int> told;
};

TEST_F(TabSwitcherTest, ButtonsChooseWhatIsShown) {
    EXPECT_THAT(shown(), ElementsAre(true, false));
    click(*buttons[1]);
    EXPECT_THAT(shown(), ElementsAre(false, true));
    addTab();
    EXPECT_THAT(shown(), ElementsAre(false, true, false));
    click(*buttons[2]);
    EXPECT_THAT(shown(), ElementsAre(false, false, true));
    EXPECT_EQ(tabs.lastTab.value(), 1);

    // With three tabs, 2 is the current one already and 3 and -1 don't exist, so none of these
    // calls may add to `told`.
    tabs.switchToTab(2);
    tabs.switchToTab(3);
    tabs.switchToTab(-1);
    EXPECT_THAT(told, ElementsAre(0, 1, 2));
}

TEST_F(TabSwitcherTest, StaysWhileSomethingHoldsIt) {
    ManualSubjectContext flight;
    // The lock lasts as long as its context: the first click is lost, not kept for later, and the
    // same click works once `flight` has ended.
    tabs.lockSwitch(flight);
    click(*buttons[1]);
    EXPECT_THAT(told, ElementsAre(0));
    flight.unsubscribeAll();
    play(0.3f);
    click(*buttons[1]);
    EXPECT_THAT(told, ElementsAre(0, 1));
}

TEST_F(TabSwitcherTest, TheFirstTabOfAnEmptyOneIsShown) {
    auto& empty = Object::create("empty", &root).add<TabSwitcher>();
    // The switcher lives through a frame without tabs, so the page must be shown by `addTab`
    // itself; no frame follows it.
    step();
    Object& page = Object::create("page", &root);
    empty.addTab(&page.add<PopUpTab>(), &Object::create("button", &root).add<TabButtonBase>());
    EXPECT_TRUE(page.isActive());
}

} // namespace
} // namespace bootstrap
