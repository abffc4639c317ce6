#include "game/farm/story/dialog_file.h"

#include "framework/core/json_extensions.h"
#include "framework/services/translation.h"

namespace game {

std::string SerDialogPhrase::getTranslatedText() const {
    return isTranslated ? text : Translation::_(text);
}

void SerDialogPhrase::fromJSON(const JSONObject& json) {
    text = json.getString("t").value_or("");
    taskId = json.getInt("ti");
    hero = json.getString("h").value_or("");
    if (!hero.empty()) {
        heroEmoji = json.getString("he").value_or("");
        heroBackground = json.getString("hb").value_or("");
        heroPosition = json.getInt("hp");
    }
    actions = JsonExtensions::readArray<SerTaskAction>(json, "a");
}

void SerDialog::fromJSON(const JSONObject& json) {
    id = json.getString("i").value_or("");
    phrases = JsonExtensions::readArray<SerDialogPhrase>(json, "p");
}

const SerDialog* SerAllDialogs::getDialog(std::string_view id) const {
    auto found = dialogs_.find(id);
    return found == dialogs_.end() ? nullptr : &found->second;
}

void SerAllDialogs::fromJSON(const JSONObject& json) {
    for (SerDialog& dialog : JsonExtensions::readArray<SerDialog>(json, "d")) {
        std::string id = dialog.id;
        dialogs_.set(id, std::move(dialog));
    }
}

} // namespace game
