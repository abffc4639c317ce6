#include "game/farm/story/dialog_phrase_typer.h"

#include "engine/frame/clock.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"

#include <utility>

namespace game {

void DialogPhraseTyper::describe(ComponentClass& c) {
    c.required("typeTo", &DialogPhraseTyper::typeTo);
    c.optional("allowSkipSymbols", &DialogPhraseTyper::allowSkipSymbols);
}

void DialogPhraseTyper::typePhrase(std::string_view text, CallbackVoid callback) {
    phrase_.emplace(text);
    callback_ = std::move(callback);
    shown_ = 0;
    time_ = -0.1f; // first one sees who speaks
    // The font fits the whole phrase, so that it doesn't change while letters come.
    typeTo->freezeFontSize(false);
    typeTo->setText(phrase_->getFullPhrase());
    typeTo->freezeFontSize(true);
    typeTo->setText("");
}

void DialogPhraseTyper::onUpdate() {
    if (!phrase_ || shown_ == phrase_->getLength()) {
        return;
    }
    int before = shown_;
    time_ += gameClock().frameTime();
    while (shown_ < phrase_->getLength() && time_ >= phrase_->secondsBefore(shown_)) {
        time_ -= phrase_->secondsBefore(shown_++);
    }
    if (shown_ == phrase_->getLength()) {
        showAll();
    } else if (shown_ != before) {
        typeTo->setText(phrase_->getFormattedPhrase(shown_));
    }
}

void DialogPhraseTyper::showAll() {
    shown_ = phrase_->getLength();
    typeTo->setText(phrase_->getFullPhrase());
    signalOnFinishedTyping.Invoke();
}

void DialogPhraseTyper::skip() {
    if (!phrase_) {
        return;
    }
    int missing = phrase_->getLength() - shown_;
    if (missing > 0) {
        showAll();
    }
    if (missing <= allowSkipSymbols) {
        phrase_.reset();
        if (CallbackVoid callback = std::exchange(callback_, {})) {
            callback();
        }
    }
}

void DialogPhraseTyper::clean() {
    phrase_.reset();
    callback_ = {};
    typeTo->setText("");
}

} // namespace game
