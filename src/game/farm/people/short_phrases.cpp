/*
 * Draws one remark from a batch, translates it and cuts it into the phrases of a dialog.
 */
#include "game/farm/people/short_phrases.h"

#include "engine/values/process_value.h"
#include "framework/json/json_resource.h"
#include "framework/texts/translation.h"
#include "framework/values/random.h"

namespace game {

namespace {

struct Batches final : IJsonSupportRead {
    OrderedMap<std::string, std::vector<std::string>> entries;

    void fromJSON(const JSONObject& json) override {
        for (const std::string& id : json.Keys()) {
            for (OptionalText& text : JSONArray::readString(json.getArray(id))) {
                // A null entry becomes an empty text and can still be drawn.
                entries[id].push_back(std::move(text).value_or(""));
            }
        }
    }
};
ProcessValue<Batches> batches{
    [] { return JsonResource::readResourceFromFile<Batches>("phrases"); }};

} // namespace

std::optional<SerDialog> ShortPhrases::getDialog(std::string_view batchId) {
    auto batch = batches->entries.find(batchId);
    if (batch == batches->entries.end() || batch->second.empty()) {
        return std::nullopt;
    }
    // Translated before it is cut, so the key is the whole entry with its slashes.
    std::string text = Translation::_(URandom::getArrayRandomElement(batch->second));
    SerDialog dialog;
    // "a/b" gives "a" from 0 and "b" from 2, then from is 4 and exceeds the size 3. Because of <=,
    // an empty text still yields one phrase.
    for (std::size_t from = 0; from <= text.size();) {
        std::size_t end = std::min(text.find('/', from), text.size());
        SerDialogPhrase phrase;
        phrase.text = text.substr(from, end - from);
        phrase.isTranslated = true;
        dialog.phrases.push_back(std::move(phrase));
        from = end + 1;
    }
    return dialog;
}

} // namespace game
