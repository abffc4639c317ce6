/*
 * Keeps one tab of a list shown and its button marked, and switches when another button is
 * clicked. Setting up numbers each pair by its place in the list and connects its button, whose
 * click comes back with that number. The locker serves two ends: it can block switching, and its
 * existence marks the set-up as done. As ids are places in the list, pairs may be appended but not
 * reordered afterwards.
 */
#include "bootstrap/ui/tab_switcher.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/collider.h"

#include <utility>

namespace bootstrap {

void PopUpTab::onShow() { object().setActive(true); }

void PopUpTab::onHide() { object().setActive(false); }

void TabButtonBase::describe(ComponentClass& c) {
    c.needs<BoxCollider>();
    c.optional("activeLook", &TabButtonBase::activeLook);
    c.optional("notActiveLook", &TabButtonBase::notActiveLook);
}

void TabButtonBase::setButtonState(TabButtonState state) {
    if (activeLook) {
        activeLook->setActive(state == TabButtonState::Active);
    }
    if (notActiveLook) {
        notActiveLook->setActive(state == TabButtonState::NotActive);
    }
}

void TabButtonPair::describe(FieldList& f) {
    f.optional("tab", &TabButtonPair::tab);
    f.required("button", &TabButtonPair::button);
}

void TabSwitcher::describe(ComponentClass& c) {
    c.optional("tabButtonPairs", &TabSwitcher::tabButtonPairs);
}

void TabSwitcher::init() {
    // An early call is followed by another at start; without this check each button would get a
    // second listener.
    if (isInitMade()) {
        return;
    }
    locker_ = std::make_shared<SubjectLocker>(object().findOrAdd<RootSubjectContext>());
    for (std::int32_t i = 0; isTab(i); ++i) {
        initPair(i);
    }
    // currentTab may have been set beforehand, and that tab is then the one to open. With an empty
    // list this does nothing.
    showTab(currentTab.value());
    hideInactiveTabs();
}

void TabSwitcher::initPair(std::int32_t tabId) {
    const auto& [tab, button] = tabButtonPairs[static_cast<std::size_t>(tabId)];
    if (tab) {
        tab->setTabId(tabId);
    }
    button->init(tabId);
    button->signalOnClick().AddListener(bind(this, &TabSwitcher::switchToTab));
}

bool TabSwitcher::isTab(std::int32_t tabId) const {
    // The sign is tested before the cast, which would turn -1 into a huge number. The loops here
    // also use this as their end condition.
    return tabId >= 0 && static_cast<std::size_t>(tabId) < tabButtonPairs.size();
}

void TabSwitcher::switchToTab(std::int32_t tabId) {
    if (tabId == currentTab.value() || !isTab(tabId) || (locker_ && locker_->isBlocked())) {
        return;
    }
    // The order matters to subscribers: going from 0 to 2, whoever hears currentTab become 2 finds
    // lastTab at 0 and the tabs already exchanged.
    lastTab.setValue(currentTab.value());
    hideTab(currentTab.value());
    showTab(tabId);
    currentTab.setValue(tabId);
}

std::shared_ptr<SubjectLocker::Lock> TabSwitcher::lockSwitch(ISubjectContext& context) {
    return locker_ ? locker_->block(context) : nullptr;
}

void TabSwitcher::addTab(Ref<PopUpTab> tab, Ref<TabButtonBase> button) {
    tabButtonPairs.push_back({std::move(tab), std::move(button)});
    // Before the set-up the pair is only stored, and init connects it later with the rest.
    if (isInitMade()) {
        auto tabId = static_cast<std::int32_t>(tabButtonPairs.size()) - 1;
        initPair(tabId);
        // The first one of all is the current one already.
        tabId == currentTab.value() ? showTab(tabId) : hideTab(tabId);
    }
}

void TabSwitcher::setDepth(std::int32_t parentDepth) {
    for (const TabButtonPair& pair : tabButtonPairs) {
        if (pair.tab) {
            pair.tab->setDepth(parentDepth);
        }
    }
}

void TabSwitcher::refreshTabs() {
    // The current tab is hidden as well and then shown again, so a derived tab gets both calls.
    for (std::int32_t i = 0; isTab(i); ++i) {
        hideTab(i);
    }
    showTab(currentTab.value());
}

void TabSwitcher::showTab(std::int32_t tabId) {
    if (isTab(tabId)) {
        const auto& [tab, button] = tabButtonPairs[static_cast<std::size_t>(tabId)];
        if (tab) {
            tab->onShow();
        }
        // The layout must name a button for each pair, so only the tab is checked.
        button->setButtonState(TabButtonState::Active);
    }
}

void TabSwitcher::hideTab(std::int32_t tabId) {
    if (isTab(tabId)) {
        const auto& [tab, button] = tabButtonPairs[static_cast<std::size_t>(tabId)];
        if (tab) {
            tab->onHide();
        }
        button->setButtonState(TabButtonState::NotActive);
    }
}

void TabSwitcher::hideInactiveTabs() {
    for (std::int32_t i = 0; isTab(i); ++i) {
        if (i != currentTab.value()) {
            hideTab(i);
        }
    }
}

} // namespace bootstrap
