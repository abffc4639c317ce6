#pragma once

#include "engine/frame/task.h"
#include "framework/storage/secured_journal.h"
#include "game/player/pending_action.h"

#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace game {

// The changes of the player that the server doesn't have yet.
//
// A new change takes effect at once and is stored; 15 seconds later all that wait are sent. They ride
// as one batch on the first request that takes them, and none of the others carries any until that
// request is answered: the server has the batch then, or it goes back to the front of the queue.
//
// Ending the game costs nothing that waits. Of a batch that was on its way only those changes come back
// that are safe to arrive twice, since nobody knows whether it arrived.
//
// Somebody who farms makes hundreds of changes a day, and may be without a connection for weeks. So the
// whole queue is stored only where the player's record is too, which must fit together: when the scene
// changes, when the game rests, and when a batch leaves or is settled. In between new changes are added to
// a journal within seconds. All are numbered, and the stored queue tells from which number on the journal
// knows more.
class ApiPendingActions {
public:
    static ApiPendingActions& Instance(); // stays after a login as somebody else

    explicit ApiPendingActions(const PendingActionKinds& kinds);
    void init(); // from now on pausing and resuming the game sends what waits

    template <std::derived_from<PendingAction> Action> void addAction(Action action) {
        addMultipleActions(std::move(action));
        saveMultipleActions();
    }
    // For changes that belong together: listeners hear of them once, when they are saved.
    template <std::derived_from<PendingAction> Action> void addMultipleActions(Action action) {
        add(std::make_shared<Action>(std::move(action)));
    }
    void saveMultipleActions();

    // Those that wait; not those on their way.
    const std::vector<PendingActionPtr>& getPendingActions() const { return pendingActions_; }
    bool removePendingAction(const PendingActionPtr& action);

    void flush(); // sends what waits now
    // Asks for the present record, and sends what waits along. Answers whether it came.
    Task<bool> updatePlayerFromBackend(float timeout);
    void forceSaveToStorage();
    static LoadingTaskPtr createForseSaveLoadingTask();

    // Whether a batch is on its way.
    bool isDelivering() const { return isRequestInProcess_; }

    // For the server's client. Whoever takes a batch confirms or returns it; then the record of the
    // answer gets the changes that still wait. Nothing when there is nothing to send, or another batch
    // is on its way.
    std::optional<std::vector<PendingActionPtr>> takePendingActions();
    void confirmDelivery();
    void returnPendingActions(std::vector<PendingActionPtr> batch, const std::string& url);
    void updatePlayer(Player& player) const;
    // The player begins anew: drops every change made until now, also those on their way. To be called
    // before the new record is set.
    void forgetActions();

private:
    void add(PendingActionPtr action); // throws if its kind isn't in the list of all
    void save();
    void planSend();
    void readJournal(const PendingActionKinds& kinds, std::int64_t from);
    void addToJournal();
    void shortenJournal(); // only when the stored queue has all that is in it

    const PendingActionKinds& kinds_;
    std::vector<PendingActionPtr> pendingActions_;
    std::vector<PendingActionPtr> notconfirmedActions_; // on their way, and safe to be sent again
    bool isRequestInProcess_ = false;
    bool isBatchForgotten_ = false;
    bool hasUnsavedMultipleActions_ = false;
    bool isSendPlanned_ = false;
    bool isDirty_ = false;

    SecuredJournal journal_;
    std::int64_t journalStart_ = 0; // the number of the first action in it
    std::int64_t journalEnd_ = 0;
    std::int64_t nextNumber_ = 0; // after the last one of `pendingActions_`
    bool isJournalPlanned_ = false;
};

} // namespace game
