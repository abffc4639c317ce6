#pragma once

#include "engine/frame/task.h"
#include "engine/frame/thread_pool.h"
#include "framework/json/json_object.h"
#include "framework/signals/callbacks.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

namespace framework {

// Records read from the JSON texts that are shipped with the game, named without their ending:
// "collections/json/col1". A text that is no JSON object gives a record read from an empty one.
struct JsonResource {
    // The percents reported once the text is there, and once the record is.
    static constexpr std::int32_t STAGE_1 = 10;
    static constexpr std::int32_t STAGE_3 = 100;

    // Throws when there is no such resource. The second form fills a record that exists already.
    template <JsonRecord T> static T readResourceFromFile(std::string_view name) {
        return JSONObject::read<T>(JSONObject(readText(name)));
    }
    template <JsonRecord T> static void readResourceFromFile(std::string_view name, T& existing) {
        existing.fromJSON(JSONObject(readText(name)));
    }

    // The text is loaded in the background; the record is filled on the main thread, or, in the
    // second form, on a pool thread. When there is no such resource the answer is nothing, no
    // percents are reported, and the log tells its name. A record that must know something before
    // it reads is given as `record`.
    template <JsonRecord T>
    static Task<std::optional<T>>
    readResourceFromFileAsync(std::string name, CallbackPercents percents, T record = T()) {
        Task<OptionalText> loading = loadText(std::move(name), percents);
        OptionalText& text = co_await loading;
        if (!text) {
            co_return std::nullopt;
        }
        record.fromJSON(JSONObject(*text));
        percents(STAGE_3);
        co_return std::move(record);
    }
    template <JsonRecord T>
    static Task<std::optional<T>>
    readResourceFromFileMultiThreaded(std::string name, CallbackPercents percents, T record = T()) {
        Task<OptionalText> loading = loadText(std::move(name), percents);
        OptionalText& text = co_await loading;
        if (!text) {
            co_return std::nullopt;
        }
        Task<T> reading = readJsonNewThreadAsync(std::move(*text), std::move(record));
        std::optional<T> read = std::move(co_await reading);
        percents(STAGE_3);
        co_return std::move(read);
    }

    // The same for a text that is already in hand: on a pool thread, or on the main thread in
    // steps, so that no frame has to parse the text and fill the record too.
    template <JsonRecord T>
    static Task<T> readJsonNewThreadAsync(std::string text, T record = T()) {
        return runOnPool([text = std::move(text), record = std::move(record)]() mutable {
            record.fromJSON(JSONObject(text));
            return std::move(record);
        });
    }
    template <JsonRecord T> static Task<T> readJsonMainThread(std::string text, T record = T()) {
        JSONObject json(text);
        co_await nextFrame();
        record.fromJSON(json);
        co_return std::move(record);
    }

private:
    static std::string readText(std::string_view name);
    static Task<OptionalText> loadText(std::string name, CallbackPercents percents);
};

} // namespace framework
