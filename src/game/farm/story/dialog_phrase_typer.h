#pragma once

#include "engine/objects/component.h"
#include "framework/signals/callbacks.h"
#include "framework/signals/signals.h"
#include "game/farm/story/phrase_markup.h"
#include "game/fwd.h"

#include <optional>
#include <string>

namespace game {

// Writes a phrase into a label, letter by letter. A tap shows all of it; the next one goes on. If only
// a few letters are missing, one tap does both.
class DialogPhraseTyper final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<Label> typeTo;
    int allowSkipSymbols = 7;

    void typePhrase(std::string_view text, CallbackVoid callback);
    void skip();
    void clean();
    SignalVoid signalOnFinishedTyping;

private:
    void onUpdate() override;
    void showAll();

    std::optional<MDialogPhraseParser> phrase_;
    CallbackVoid callback_;
    int shown_ = 0;
    float time_ = 0;
};

} // namespace game
