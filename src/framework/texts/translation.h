#pragma once

#include "engine/values/ordered_map.h"
#include "framework/fwd.h"
#include "framework/loading/loading_task.h"
#include "framework/loading/loading_task_v2.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace framework {

// Every text that the player sees is looked up here by its key, which is the English text itself:
//
//     label.setText(Translation::_("Level {count}", {{"count", "7"}}));
//
// So a key without a translation still reads as English, and so does everything before `init`. The
// language is the one that the player chose, or else the device's, and stays until `resetLanguage`.
class Translation {
public:
    using Values = OrderedMap<std::string, std::string>;
    using PostProcessor = std::function<std::string(std::string)>;

    static std::string _(std::string_view key);
    // With every "{name}" replaced by its value, one name after the other; other names stay.
    static std::string _(std::string_view key, const Values& values);

    static Translation& Instance();

    // What the start-up sets before `init`.
    void setSupportedLanguages(std::vector<std::string> codes) {
        supportedLanguages_ = std::move(codes);
    }
    void setLanguageSynonims(Values synonyms) { synonyms_ = std::move(synonyms); }
    std::string defaultLanguage = "en";
    // While this preference is on, texts that come from here read backwards from the next start on.
    static constexpr const char* DEBUG_KEY = "translationsDebug";
    // Sees each text last, after those that were added before it.
    void addPostProcessor(PostProcessor processor) {
        postProcessors_.push_back(std::move(processor));
    }

    // The table that ships with the game, or JSON resources.
    enum class StorageEngine { LocalisationCsv, JsonStorage };
    void setStorageEngine(StorageEngine engine) { storageEngine_ = engine; }

    // Chooses the language, once. JSON resources are ready only after one of the loading tasks.
    void init();
    LoadingTaskPtr getLoadingTask();
    LoadingTaskV2Ptr getLoadingTaskV2();
    // Reached when they are.
    const LoadingRequirement& loadingRequirement() const { return loadingRequirement_; }

    bool isInitDone() const { return isInitDone_; }
    // The current language's code, empty before `init`.
    static const std::string& language() { return Instance().lang_; }
    static const std::string& lang() { return language(); }

    // The player's choice, which the next start or `resetLanguage` follows.
    static void saveLanguage(std::string code);
    static void resetLanguage();

private:
    std::string chooseLanguage() const;
    std::string translated(std::string_view key) const;
    std::string postProcess(std::string text) const;

    std::vector<std::string> supportedLanguages_;
    Values synonyms_;
    std::vector<PostProcessor> postProcessors_;
    StorageEngine storageEngine_ = StorageEngine::LocalisationCsv;
    LoadingRequirement loadingRequirement_{"Vantor.Translations"};
    std::string lang_;
    bool isInitDone_ = false;
};

// Marks a text as a key where it is defined, far from where it is translated and shown.
struct LazyTranslation {
    static constexpr std::string_view _(std::string_view key) { return key; }
};

} // namespace framework
