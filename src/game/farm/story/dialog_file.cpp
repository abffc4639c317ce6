#include "game/farm/story/dialog_file.h"

#include "framework/json/json_extensions.h"
#include "framework/texts/translation.h"

namespace game {

std::string SerDialogPhrase::getTranslatedText() const {
    return isTranslated ? text : Translation::_(text);
}

void SerDialogPhrase::fromJSON(const JSONObject& json) {
    text = json.getText("t");
    taskId = json.getInt("ti");
    foundIcon = json.getText("fi");
    foundName = json.getText("fn");
    hero = json.getText("h");
    if (!hero.empty()) {
        heroEmoji = json.getText("he");
        heroBackground = json.getText("hb");
        heroPosition = json.getInt("hp");
    }
    actions = JsonExtensions::readArray<SerTaskAction>(json, "a");
}

void SerDialog::fromJSON(const JSONObject& json) {
    id = json.getText("i");
    phrases = JsonExtensions::readArray<SerDialogPhrase>(json, "p");
}

const std::string& SerDialogHero::getImage(std::string_view emoji) const {
    auto found = emojiImages.find(emoji);
    return found == emojiImages.end() ? defaultImage : found->second;
}

void SerDialogHero::fromJSON(const JSONObject& json) {
    id = json.getText("i");
    heroName = json.getText("n");
    defaultImage = json.getText("di");
    auto pairs = json.getArray("e");
    for (std::int32_t i = 0; pairs && i < pairs->Count(); ++i) {
        if (auto pair = pairs->getArray(i); pair && pair->Count() >= 2) {
            emojiImages.set(pair->getString(0).value_or(""), pair->getString(1).value_or(""));
        }
    }
}

const SerDialog* SerAllDialogs::getDialog(std::string_view id) const {
    auto found = dialogs_.find(id);
    return found == dialogs_.end() ? nullptr : &found->second;
}

const SerDialogHero* SerAllDialogs::getHero(std::string_view id) const {
    auto found = heroes_.find(id);
    return found == heroes_.end() ? nullptr : &found->second;
}

void SerAllDialogs::fromJSON(const JSONObject& json) {
    for (SerDialogHero& hero : JsonExtensions::readArray<SerDialogHero>(json, "h")) {
        std::string id = hero.id;
        heroes_.set(id, std::move(hero));
    }
    for (SerDialog& dialog : JsonExtensions::readArray<SerDialog>(json, "d")) {
        std::string id = dialog.id;
        dialogs_.set(id, std::move(dialog));
    }
}

} // namespace game
