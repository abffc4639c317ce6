#pragma once

#include "bootstrap/signals/subject_locker.h"
#include "engine/objects/component.h"
#include "engine/ui/touch.h"
#include "framework/signals/signals.h"
#include "framework/signals/subjects.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {
class FieldList;
}

// Shows one of several tabs, chosen by their buttons. A layout says which belong together:
//
//     "TabSwitcher": { "tabButtonPairs": [{ "tab": "beds", "button": "bedsButton" },
//                                         { "tab": "shed", "button": "shedButton" }] }
//
// A tab's id is its place in that list. While something in it mustn't be interrupted, it is locked:
//
//     tabs->lockSwitch(flightContext);

namespace bootstrap {

class IPopUpTab {
public:
    virtual ~IPopUpTab() = default;
    virtual std::int32_t tabId() const = 0;
    virtual void setDepth(std::int32_t depth) = 0;
    virtual void onShow() = 0;
    virtual void onHide() = 0;
};

// An object that is only active while its tab is shown. One that does more derives from it.
class PopUpTab : public Component, public IPopUpTab {
public:
    std::int32_t tabId() const override { return tabId_; }
    void setTabId(std::int32_t tabId) { tabId_ = tabId; }
    // For tabs with panels of their own, which must lie above the pop-up's.
    void setDepth(std::int32_t /*depth*/) override {}
    void onShow() override;
    void onHide() override;

private:
    std::int32_t tabId_ = 0;
};

enum class TabButtonState { NotActive = 0, Active = 1 };

class ITabButton {
public:
    virtual ~ITabButton() = default;
    virtual void setButtonState(TabButtonState state) = 0;
    virtual void init(std::int32_t tabId) = 0;
    // With the tab's id.
    virtual SignalInt& signalOnClick() = 0;
};

class TabButtonBase : public Component, public ITabButton, public TouchReceiver {
public:
    static void describe(ComponentClass& c);

    void setButtonState(TabButtonState state) override;
    void init(std::int32_t tabId) override { tabId_ = tabId; }
    SignalInt& signalOnClick() override { return signalOnClick_; }

    Ref<Object> activeLook;    // only there while the tab is shown
    Ref<Object> notActiveLook; // only there while it isn't

private:
    void onClick() override { signalOnClick_.Invoke(tabId_); }

    std::int32_t tabId_ = 0;
    SignalInt signalOnClick_;
};

struct TabButtonPair {
    static void describe(FieldList& f);

    Ref<PopUpTab> tab; // a button may have none
    Ref<TabButtonBase> button;
};

class TabSwitcher final : public Component {
public:
    static void describe(ComponentClass& c);

    // Happens by itself when the component starts. Whoever needs the tabs before calls it.
    void init();
    bool isInitMade() const { return locker_ != nullptr; }

    BehaviorSubject<std::int32_t> currentTab{0};
    BehaviorSubject<std::int32_t> lastTab{0};
    // Not while it is locked.
    void switchToTab(std::int32_t tabId);
    // None before `init`.
    std::shared_ptr<SubjectLocker::Lock> lockSwitch(ISubjectContext& context);

    void addTab(Ref<PopUpTab> tab, Ref<TabButtonBase> button);
    void setDepth(std::int32_t parentDepth);
    // Tells all tabs and buttons once more what they are.
    void refreshTabs();

    std::vector<TabButtonPair> tabButtonPairs;

private:
    void onStart() override { init(); }
    void initPair(std::int32_t tabId);
    bool isTab(std::int32_t tabId) const;
    void showTab(std::int32_t tabId);
    void hideTab(std::int32_t tabId);
    void hideInactiveTabs();

    std::shared_ptr<SubjectLocker> locker_;
};

} // namespace bootstrap
