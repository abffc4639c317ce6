#pragma once

#include "engine/frame/task.h"
#include "engine/values/json.h"
#include "engine/values/log.h"
#include "framework/json/json_object.h"
#include "framework/signals/callbacks.h"
#include "framework/storage/secured_journal.h"

#include <exception>
#include <optional>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

namespace framework {

// Records kept on this device so that neither their names nor their contents show: what the player
// has, what the server still has to hear of. The place and the password of a record come from its
// key and the device's user id, or from an `override_key` in place of that id.
//
// Of all writes of one key the newest wins, whichever way it was made. Those still being encrypted
// when somebody reads them or the application is paused are finished there and then.
//
// A record that is there but can't be read answers like a missing one: no start of the game may
// hang on it. Since its owner will soon write a new one, the unreadable text is copied first, to
// the same place followed by ".unread", where it stays.
class SecuredKeyValue {
public:
    // Records written under another id aren't found any more.
    static void init(std::string device_user_id);
    static void flush();

    // Part of every place and password. Records written with other ones can't be read.
    struct Suffixes {
        std::string storageKey = "kV$w7";
        std::string password = "uQ.4";
    };
    static void setSuffixes(Suffixes suffixes);

    // Writing nothing leaves nothing to read.
    template <JsonRecord T>
    static void write(const std::string& key, const std::optional<T>& record,
                      const std::string& override_key = {}) {
        Place place = inPreferences(key, override_key);
        record ? save(place, record->toJSON().ToString()) : store(place, "");
    }
    template <JsonRecord T>
    static void write(const std::string& key, const T& record,
                      const std::string& override_key = {}) {
        save(inPreferences(key, override_key), record.toJSON().ToString());
    }
    template <JsonRecord T>
    static void writeArray(const std::string& key, const std::vector<T>& records,
                           const std::string& override_key = {}) {
        save(inPreferences(key, override_key), JSONArray::toArray(records).ToString());
    }
    static void deleteKey(const std::string& key) { store(inPreferences(key), ""); }
    // A text that is no record.
    static void writeSimpleString(const std::string& key, const std::string& text,
                                  const std::string& override_key = {}) {
        save(inPreferences(key, override_key), text);
    }

    template <JsonRecord T>
    static std::optional<T> read(const std::string& key, std::optional<T> default_value = {},
                                 const std::string& override_key = {}) {
        return readOr(inPreferences(key, override_key), std::move(default_value));
    }
    template <JsonRecord T>
    static std::vector<T> readArray(const std::string& key, const std::string& override_key = {}) {
        return readOr(inPreferences(key, override_key), std::optional(std::vector<T>())).value();
    }

    static std::string readSimpleString(const std::string& key, std::string default_value = {},
                                        const std::string& override_key = {});

    // Makes and encrypts the text on a pool thread: the object must not change meanwhile.
    static Task<> writeAsync(std::string key, std::optional<JSONObject> json,
                             std::string override_key = {});
    // Nobody hears of a failure; it is logged.
    template <JsonRecord T>
    static void writeAsyncLater(const std::string& key, const std::optional<T>& record,
                                const std::string& override_key = {}) {
        try {
            writeAsync(key, record ? std::optional(record->toJSON()) : std::nullopt, override_key);
        } catch (const std::exception& failure) {
            logFailure(failure);
        }
    }
    template <JsonRecord T>
    static void writeAsyncLater(const std::string& key, const T& record,
                                const std::string& override_key = {}) {
        writeAsyncLater(key, std::optional(record), override_key);
    }

    // A large record is decrypted in this frame and built in the next.
    template <JsonRecord T>
    static Task<std::optional<T>> readAsync(std::string key, std::string override_key = {}) {
        Place place = inPreferences(key, override_key);
        std::optional<Loaded> loaded = load(place);
        if (loaded && loaded->encoded.size() > 3072) {
            co_await nextFrame();
        }
        co_return build<T>(place, loaded);
    }
    // Reads at once, and hands the record over in a later frame.
    template <JsonRecord T>
    static void readAsyncUiThread(const std::string& key, std::optional<T> default_value,
                                  const std::string& override_key,
                                  GenericCallback<std::optional<T>> callback) {
        if (!callback) {
            throw std::invalid_argument("Can't readAsync without callback");
        }
        callLater([callback, record = read(key, std::move(default_value), override_key)] {
            callback(record);
        });
    }

    // The same in files, one for each record. Without a folder that keeps files they are
    // preferences.
    template <JsonRecord T>
    static void writeToFile(const std::string& key, const T& record,
                            const std::string& override_key = {}) {
        save(inFile(key, override_key), record.toJSON().ToString());
    }
    template <JsonRecord T>
    static void writeArrayToFile(const std::string& key, const std::vector<T>& records,
                                 const std::string& override_key = {}) {
        save(inFile(key, override_key), JSONArray::toArray(records).ToString());
    }
    template <JsonRecord T>
    static std::optional<T> readFromFile(const std::string& key,
                                         std::optional<T> default_value = {},
                                         const std::string& override_key = {}) {
        return readOr(inFile(key, override_key), std::move(default_value));
    }
    template <JsonRecord T>
    static std::vector<T> readArrayFromFile(const std::string& key,
                                            const std::string& override_key = {}) {
        return readOr(inFile(key, override_key), std::optional(std::vector<T>())).value();
    }
    // Moves a record that is still among the preferences into its file.
    template <JsonRecord T>
    static std::optional<T> readFromFileMigrating(const std::string& key,
                                                  std::optional<T> default_value = {},
                                                  const std::string& override_key = {}) {
        if (std::optional<T> record = readFromFile(key, std::move(default_value), override_key)) {
            return record;
        }
        logWarning("No saved data for key=" + key);
        std::optional<T> record = read<T>(key, {}, override_key);
        if (record) {
            logWarning("Migrate date from player prefs=" + key);
            writeToFile(key, *record, override_key);
            write(key, std::optional<T>(), override_key);
        }
        return record;
    }

    // For records that come one after another.
    static SecuredJournal journal(const std::string& key, const std::string& override_key = {});

private:
    struct Place {
        std::string key; // as the caller named it, for the log
        std::string storageKey;
        std::string password;
        bool isFile = false;
    };
    static Place inPreferences(const std::string& key, const std::string& override_key = {});
    static Place inFile(const std::string& key, const std::string& override_key);

    static std::string stored(const Place& place);
    static void store(const Place& place, std::string encoded);
    static void save(const Place& place, const std::string& text);

    struct LoadedText {
        std::string encoded;
        std::string text;
    };
    struct Loaded {
        std::string encoded;
        JsonValue json;
    };
    // These answer nothing where there is nothing, and report what can't be read.
    static std::optional<LoadedText> loadText(const Place& place);
    static std::optional<Loaded> load(const Place& place);
    template <class T>
    static std::optional<T> build(const Place& place, const std::optional<Loaded>& loaded) {
        if (!loaded) {
            return std::nullopt;
        }
        try {
            if constexpr (JsonRecord<T>) {
                if (std::optional<JSONObject> object = JSONType::toObject(loaded->json)) {
                    return JSONObject::read<T>(object);
                }
            } else if (std::optional<JSONArray> array = JSONType::toArray(loaded->json)) {
                return JSONArray::read<typename T::value_type>(array);
            }
            throw std::runtime_error("neither object nor array as expected");
        } catch (const std::exception& failure) {
            reportUnread(place, loaded->encoded, failure.what());
            return std::nullopt;
        }
    }
    template <class T>
    static std::optional<T> readOr(const Place& place, std::optional<T> default_value) {
        std::optional<T> read = build<T>(place, load(place));
        return read ? std::move(read) : std::move(default_value);
    }
    static void reportUnread(const Place& place, const std::string& encoded,
                             const std::string& reason);

    static Task<> encodeAndStore(Place place, JSONObject json, TaskSource<> written);
    static void callLater(CallbackVoid callback);
};

} // namespace framework
