/*
 * Chooses the language and answers keys from either the CSV table or the JSON resources, then
 * passes the result through the post-processors. The choice goes from the saved preference to the
 * device's locale and is matched against the supported codes. Until isInitDone_ is set a lookup
 * gives back its key. For the table init sets that flag itself, while for JSON the loading task
 * sets it after the language is loaded.
 */
#include "framework/texts/translation.h"

#include "engine/services/device.h"
#include "engine/services/platform.h"
#include "engine/services/preferences.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "engine/values/script.h"
#include "engine/values/utf8.h"
#include "framework/loading/loading_task_runner.h"
#include "framework/storage/key_value.h"
#include "framework/texts/json_translations.h"
#include "framework/texts/localisation_csv.h"

#include <algorithm>
#include <optional>

namespace framework {

namespace {

constexpr std::string_view chosenLanguageKey = "vn_lang";

ProcessValue<Translation> instance;
ProcessValue<LocalisationCsv> texts{[] {
    OptionalText table = platform().resources->read("localisation.csv");
    if (!table) {
        logError("There is no localisation.csv");
    }
    return LocalisationCsv(table.value_or(""));
}};

// What the player chose, or else what the device speaks.
std::string getDeviceLanguague() {
    // A stored code of fewer than two letters counts as no choice.
    OptionalText chosen = platform().preferences->readText(chosenLanguageKey);
    if (chosen && chosen->size() > 1) {
        return *chosen;
    }
    Locale locale = platform().device->locale();
    if (locale.language != "zh" || locale.region.empty()) {
        return locale.language;
    }
    // Chinese is told apart by region, with other regions than these three read as zh_CN. Without
    // a region the plain "zh" is returned above.
    bool isTraditional = locale.region == "TW" || locale.region == "HK" || locale.region == "MO";
    return isTraditional ? "zh_TW" : "zh_CN";
}

// Shows every text that doesn't come from here: it alone still reads forwards.
std::string reversed(std::string text) {
    // Reversed by character, since turning the bytes around would break letters that take several
    // bytes in UTF-8.
    std::u32string characters = toCharacters(text);
    std::ranges::reverse(characters);
    return fromCharacters(characters);
}

} // namespace

Translation& Translation::Instance() { return *instance; }

std::string Translation::_(std::string_view key) {
    return Instance().postProcess(Instance().translated(key));
}

std::string Translation::_(std::string_view key, const Values& values) {
    std::string text = Instance().translated(key);
    for (const auto& [name, value] : values) {
        replaceAll(text, "{" + name + "}", value);
    }
    // Values go in before the post-processors run, so these see the finished text and the
    // placeholders are still intact when they are replaced.
    return Instance().postProcess(std::move(text));
}

std::string Translation::translated(std::string_view key) const {
    if (!isInitDone_) {
        return std::string(key);
    }
    return storageEngine_ == StorageEngine::LocalisationCsv
               ? texts->get(key)
               : JsonTranslationEngine::getTranslation(key);
}

std::string Translation::postProcess(std::string text) const {
    for (const PostProcessor& process : postProcessors_) {
        text = process(std::move(text));
    }
    return text;
}

void Translation::init() {
    if (isInitDone_) {
        return;
    }
    lang_ = chooseLanguage();
    setScript(lang_ == "zh_CN" ? Script::Chinese
              : lang_ == "ja"  ? Script::Japanese
                               : Script::Letters);
    // JSON texts aren't loaded at this point, so the flag stays off and lookups keep answering
    // with keys until markAsReady.
    if (storageEngine_ == StorageEngine::LocalisationCsv) {
        texts->setLanguage(lang_);
        isInitDone_ = true;
    }
    if (GameTestReaderBool(DEBUG_KEY).value()) {
        addPostProcessor(reversed);
    }
}

LoadingTaskPtr Translation::getLoadingTask() {
    // The storage engine is looked at inside the delayed part, so it may still be set after this
    // task is made.
    return std::make_shared<LoadingTaskDelayed>([this] {
        return storageEngine_ == StorageEngine::LocalisationCsv
                   ? LoadingTaskSimple::createSync([this] { init(); })
                   : LoadingTasksExtensions::toV1(getLoadingTaskV2());
    });
}

LoadingTaskV2Ptr Translation::getLoadingTaskV2() {
    auto list = std::make_shared<LoadingTaskListV2>("Vantor.Translations");
    list->addTask(LoadingTaskV2::create("init", [this] { init(); }), 10);
    // Delayed because lang_ is chosen by the "init" step; read while the list is built, it would
    // still hold the earlier value.
    list->addTask(LoadingTaskV2::createDelayed(
                      [this] { return JsonTranslationEngine::getLoadingTask(lang_); }),
                  89);
    // Comes before the requirement is finished, so whoever waits for that finds the translations
    // in use.
    list->addTask(LoadingTaskV2::create("markAsReady", [this] { isInitDone_ = true; }), 1);
    list->addTask(LoadingTaskV2::finish(loadingRequirement_), 1);
    return LoadingTaskV2::forkTask(list);
}

std::string Translation::chooseLanguage() const {
    auto isSupported = [this](std::string_view code) {
        return std::ranges::find(supportedLanguages_, code) != supportedLanguages_.end();
    };
    std::string code = getDeviceLanguague();
    // The two-letter code wins over the full one: with both "zh" and "zh_TW" supported, a device
    // in Taiwan gets "zh". The full code counts only where the short one isn't supported.
    if (std::string general = code.substr(0, 2); isSupported(general)) {
        return general;
    }
    if (isSupported(code)) {
        return code;
    }
    // Synonyms are looked up by the full code, and neither their result nor the default is checked
    // against the supported languages.
    auto synonym = synonyms_.find(code);
    return synonym == synonyms_.end() ? defaultLanguage : synonym->second;
}

void Translation::saveLanguage(std::string code) {
    platform().preferences->writeText(chosenLanguageKey, std::move(code));
}

void Translation::resetLanguage() {
    // init returns at once while this is set, so it has to be cleared first.
    Instance().isInitDone_ = false;
    Instance().init();
}

} // namespace framework
