/*
 * Loads translations language by language and looks texts up by key. The keys and the texts of a
 * language come from separate JSON files that match by position; a loading task reads them, joins
 * them into a table and finally runs a callback, with which the engine makes the language the
 * active one. The key list is kept in the storage and reused for further languages. Where a text
 * is missing, the key itself is the answer.
 */
#include "framework/texts/json_translations.h"

#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "framework/json/json_resource.h"
#include "framework/loading/loading_task_runner.h"

#include <memory>

#include <fmt/format.h>

namespace framework {

namespace {

ProcessValue<TranslationStorage> storage;
ProcessValue<std::string> activeLanguage;

using Texts = std::shared_ptr<std::vector<OptionalText>>;

Task<TranslationStorage::SingleLanguage> readTexts(std::string name, CallbackPercents percents) {
    logInfo("[TranslationStorage] load language:" + name);
    auto reading =
        JsonResource::readResourceFromFileMultiThreaded<TranslationStorage::SingleLanguage>(
            "translations/" + name, percents);
    std::optional<TranslationStorage::SingleLanguage>& read = co_await reading;
    // A file that gives nothing becomes an empty list, which `appendLanguage` notices by its size
    // once there are keys.
    co_return read ? std::move(*read) : TranslationStorage::SingleLanguage();
}

Task<> readTextsInto(Texts texts, std::string name, LoadingContextPtr context) {
    auto reading = readTexts(name, LoadingTasksExtensions::getPercentsCallback(context));
    *texts = std::move((co_await reading).values);
}

// `texts` is shared because the task fills it long after this call, for a later task to read.
LoadingTaskV2Ptr loadTexts(Texts texts, const std::string& name) {
    return LoadingTaskV2::create("loadLanguage." + name, [texts, name](LoadingContextPtr context) {
        return readTextsInto(texts, name, context);
    });
}

} // namespace

void TranslationStorage::SingleLanguage::fromJSON(const JSONObject& json) {
    values = JSONArray::readString(json.getArray("values"));
}

const TranslationStorage::Table* TranslationStorage::getLanguage(std::string_view language) const {
    auto found = loadedLanguages_.find(language);
    return found == loadedLanguages_.end() ? nullptr : &found->second;
}

LoadingTaskV2Ptr TranslationStorage::getLoadingTaskV2(const std::string& language,
                                                      CallbackVoid done) {
    // Runs `done` as the last task, so a language that needs no loading takes the same route to
    // its callback.
    auto finish = LoadingTaskV2::create("finalCallback", [done] { done(); });
    if (language.empty() || getLanguage(language)) {
        return LoadingTaskV2::create("JsonLanguageLoading", LoadingTaskV2::Tasks{finish});
    }
    // The files are read into these shared lists, and the storage itself changes only in the
    // "appendLanguage" task. The keys start as a copy of the known ones, so their file is read
    // only while there are none.
    auto keys = std::make_shared<std::vector<OptionalText>>(keys_);
    auto texts = std::make_shared<std::vector<OptionalText>>();
    LoadingTaskV2::Tasks files{loadTexts(texts, language)};
    if (keys->empty()) {
        files.push_back(loadTexts(keys, "keys"));
    }
    // Joining needs both lists complete, so it comes after the parallel reading. It captures
    // `this`: the storage has to outlive the task.
    return LoadingTaskV2::create("JsonLanguageLoading",
                                 {LoadingTaskV2::makeParallel(files),
                                  LoadingTaskV2::create("appendLanguage",
                                                        [this, keys, texts, language] {
                                                            keys_ = *keys;
                                                            appendLanguage(language, *texts);
                                                        }),
                                  finish});
}

void TranslationStorage::appendLanguage(const std::string& language,
                                        const std::vector<OptionalText>& texts) {
    logInfo(fmt::format("Building translation dictionary. Key={} Values={}", keys_.size(),
                        texts.size()));
    Table& table = loadedLanguages_[language];
    if (keys_.size() != texts.size()) {
        logError("Keys and texts don't belong together: " + language);
        return;
    }
    // The size check above lets one index serve both lists. Entry 0 is never used, and pairs with
    // an empty side are left out: the keys "", "ok", "quit" with the texts "", "OK", "" give just
    // "ok" with "OK", and "quit" is later answered with itself.
    for (std::size_t i = 1; i < texts.size(); ++i) {
        if (!keys_[i].value_or("").empty() && !texts[i].value_or("").empty()) {
            table.set(*keys_[i], *texts[i]);
        }
    }
}

Task<TranslationStorage::SingleLanguage>
TranslationStorage::getLanguagePhrases(std::string language) {
    // Hands over the bare list without adding a table to the storage; the progress is ignored.
    return readTexts(std::move(language), [](std::int32_t) {});
}

std::string JsonTranslationEngine::getTranslation(std::string_view key) {
    const TranslationStorage::Table* texts = storage->getLanguage(*activeLanguage);
    if (!texts) {
        logWarning("Translation is not loaded. Perform getLoadingTask first");
        return std::string(key);
    }
    auto found = texts->find(key);
    return found == texts->end() ? std::string(key) : found->second;
}

LoadingTaskV2Ptr JsonTranslationEngine::getLoadingTask(const std::string& language) {
    // The language changes only in the final callback, so until then lookups go on with the
    // previous one. An empty name loads nothing and leaves the active language as it is.
    return storage->getLoadingTaskV2(language, [language] {
        if (!language.empty()) {
            *activeLanguage = language;
        }
    });
}

} // namespace framework
