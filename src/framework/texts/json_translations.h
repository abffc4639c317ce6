#pragma once

#include "engine/values/ordered_map.h"
#include "framework/json/json_object.h"
#include "framework/loading/loading_task_v2.h"

#include <string>
#include <string_view>
#include <vector>

namespace framework {

// Texts from JSON resources: "translations/keys" has all keys, "translations/de" the text of each in
// German, at the same place in the list. The first place of both is no text.
class TranslationStorage {
public:
    using Table = OrderedMap<std::string, std::string>;

    struct SingleLanguage : JSONSupport {
        std::vector<OptionalText> values;
        void fromJSON(const JSONObject& json) override;
    };

    // nullptr for a language that isn't loaded.
    const Table* getLanguage(std::string_view language) const;
    // Reads no file twice.
    LoadingTaskV2Ptr getLoadingTaskV2(const std::string& language, CallbackVoid done);
    // Only the texts, without keeping them.
    static Task<SingleLanguage> getLanguagePhrases(std::string language);

private:
    void appendLanguage(const std::string& language, const std::vector<OptionalText>& texts);

    std::vector<OptionalText> keys_;
    OrderedMap<std::string, Table> loadedLanguages_;
};

struct JsonTranslationEngine {
    // The key itself where there is no text for it.
    static std::string getTranslation(std::string_view key);
    // Makes the language the active one at its end.
    static LoadingTaskV2Ptr getLoadingTask(const std::string& language);
};

} // namespace framework
