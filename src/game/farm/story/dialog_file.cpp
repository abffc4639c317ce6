#include "game/farm/story/dialog_file.h"

#include "framework/json/json_extensions.h"
#include "framework/texts/translation.h"
#include "game/farm/world/set_unless_empty.h"

#include <algorithm>
#include <utility>

namespace game {

namespace {

OrderedMap<std::string, std::string> readPictures(const std::optional<JSONArray>& pairs) {
    OrderedMap<std::string, std::string> pictures;
    for (const auto& [key, picture] : JSONArray::readDictionaryFromStrings(pairs)) {
        pictures.set(key, picture.value_or(""));
    }
    return pictures;
}

template <class Map> JSONArray writeValues(const Map& map) {
    JSONArray values;
    for (const auto& [id, value] : map) {
        values.Add(value);
    }
    return values;
}

} // namespace

std::string SerDialogPhrase::getTranslatedText() const {
    return isTranslated ? text : Translation::_(text);
}

std::string SerDialogPhrase::removeLines(std::string_view text) {
    std::string line(text);
    std::erase_if(line, [](char c) { return c == '\r' || c == '\t'; });
    std::ranges::replace(line, '\n', ' ');
    return line;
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

JSONObject SerDialogPhrase::toJSON() const {
    JSONObject json;
    json.set("t", removeLines(text));
    setUnlessEmpty(json, "ti", taskId);
    setUnlessEmpty(json, "fi", foundIcon);
    setUnlessEmpty(json, "fn", foundName);
    if (!hero.empty()) {
        json.set("h", hero);
        setUnlessEmpty(json, "he", heroEmoji);
        setUnlessEmpty(json, "hb", heroBackground);
        json.set("hp", heroPosition);
    }
    if (!actions.empty()) {
        json.set("a", actions);
    }
    return json;
}

void SerDialog::fromJSON(const JSONObject& json) {
    id = json.getText("i");
    phrases = JsonExtensions::readArray<SerDialogPhrase>(json, "p");
}

JSONObject SerDialog::toJSON() const {
    JSONObject json;
    json.set("i", id);
    json.set("p", phrases);
    return json;
}

const std::string& SerDialogHero::getImage(std::string_view emoji) const {
    auto found = emojiImages.find(emoji);
    return found == emojiImages.end() ? defaultImage : found->second;
}

void SerDialogHero::fromJSON(const JSONObject& json) {
    id = json.getText("i");
    heroName = json.getText("n");
    defaultImage = json.getText("di");
    emojiImages = readPictures(json.getArray("e"));
    backgroundImages = readPictures(json.getArray("b"));
}

JSONObject SerDialogHero::toJSON() const {
    JSONObject json;
    json.set("i", id);
    json.set("n", heroName);
    json.set("di", defaultImage);
    json.set("e", JSONArray::toArrayDictionary(emojiImages));
    if (!backgroundImages.empty()) {
        json.set("b", JSONArray::toArrayDictionary(backgroundImages));
    }
    return json;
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

JSONObject SerAllDialogs::toJSON() const {
    JSONObject json;
    json.set("d", writeValues(dialogs_));
    json.set("h", writeValues(heroes_));
    return json;
}

} // namespace game
