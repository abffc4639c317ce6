#pragma once

#include "engine/values/ordered_map.h"
#include "framework/json/json_object.h"
#include "game/farm/story/ser_task_action.h"
#include "game/fwd.h"

#include <string>
#include <vector>

namespace game {

// One thing that somebody says. Texts are empty when there are none.
class SerDialogPhrase final : public JSONSupport {
public:
    std::string text;          // a key of the translations, with markup
    bool isTranslated = false; // the text is what is shown
    int taskId = 0;            // a task that is announced with it
    std::string foundIcon;     // or something that somebody has found
    std::string foundName;     // a key of the translations
    std::string hero;          // whose portrait is shown
    std::string heroEmoji;
    std::string heroBackground;
    int heroPosition = 0;               // 0 left, 1 right
    std::vector<SerTaskAction> actions; // what people do meanwhile

    std::string getTranslatedText() const;
    static std::string removeLines(std::string_view text); // so that it stands in one

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;
};

class SerDialog final : public JSONSupport {
public:
    std::string id;
    std::vector<SerDialogPhrase> phrases;

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;
};

// Somebody's portraits.
class SerDialogHero final : public JSONSupport {
public:
    std::string id;
    std::string heroName; // a key of the translations
    std::string defaultImage;
    OrderedMap<std::string, std::string> emojiImages;
    OrderedMap<std::string, std::string> backgroundImages;

    // For a mood that he doesn't have, his usual one.
    const std::string& getImage(std::string_view emoji) const;

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;
};

// The dialogs of the story, from the resource "dialogs".
class SerAllDialogs final : public JSONSupport {
public:
    const SerDialog* getDialog(std::string_view id) const;
    const SerDialogHero* getHero(std::string_view id) const;

    void fromJSON(const JSONObject& json) override;
    JSONObject toJSON() const override;

private:
    OrderedMap<std::string, SerDialog> dialogs_;
    OrderedMap<std::string, SerDialogHero> heroes_;
};

} // namespace game
