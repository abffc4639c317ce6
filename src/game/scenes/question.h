#pragma once

#include "engine/frame/task.h"
#include "game/scenes/pop_up.h"

#include <string>
#include <utility>

namespace game {

// A pop-up that asks the player something and gives one answer:
//
//     class LivesPopUp final : public Question<LivesPopUp, LivesChoice> {
//         ... answer(LivesChoice::Refill); ...
//     };
//
//     Task<LivesChoice> choosing = LivesPopUp::createPopUp(scene());
//     switch (co_await choosing) { ... }
//
// There always is an answer: `Answer()` when the player closes it, when somebody else does, or when
// he never gets to see it. So let `Answer()` mean "nothing chosen".
//
// Its layout is named as its class. Parameters go from `createPopUp` to `init` of the class, before
// anything starts.
template <class Asked, class Answer> class Question : public PopUp {
public:
    template <class... Params>
    static Task<Answer> createPopUp(GameScene& parent, Params... params) {
        TaskSource<Answer> chosen;
        CallbackVoid nothing = [chosen] { chosen.complete(Answer()); };
        openPopUp<Asked>(
            parent, std::string(className<Asked>()),
            [=](Asked& popUp) {
                static_cast<Question&>(popUp).chosen_ = chosen;
                popUp.signalOnClose.AddListener(nothing);
                if constexpr (sizeof...(Params) > 0) {
                    popUp.init(params...);
                }
            },
            nothing);
        return chosen.task();
    }

protected:
    // Passes on what the player has decided, and closes. Only the first answer counts.
    void answer(Answer chosen) {
        PopUp::answer([&] { chosen_.complete(std::move(chosen)); });
    }

    void onDestroy() override {
        PopUp::onDestroy();
        chosen_.complete(Answer()); // unless there was one
    }

private:
    TaskSource<Answer> chosen_;
};

} // namespace game
