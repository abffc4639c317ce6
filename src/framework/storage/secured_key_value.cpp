/*
 * Turns a key into a place, which is a hashed name and a password, and keeps encrypted text there,
 * in the preferences or in a file. Direct writes encrypt at once and end in `store`. Asynchronous
 * ones leave an entry in `pendingWrites` while a pool thread encrypts, and the entry is settled by
 * whichever comes first: the finished encryption, a read, a newer write or a pause. Reading goes
 * through `stored`, `loadText` and `load`, and each failure on that way ends in `reportUnread`.
 */
#include "framework/storage/secured_key_value.h"

#include "engine/frame/thread_pool.h"
#include "engine/services/files.h"
#include "engine/services/platform.h"
#include "engine/values/process_value.h"
#include "framework/storage/crypto.h"
#include "framework/storage/key_value.h"
#include "framework/storage/persistant_path.h"
#include "framework/time/threads.h"

namespace framework {

namespace {

// Keeps the plain record and its password, so that a read or a pause can encrypt it without
// waiting for the pool.
struct PendingWrite {
    std::int64_t number;
    JSONObject json;
    std::string password;
};

void finishWrites();

struct Vault {
    // An asynchronous write is entered through the vault, so this listener is in place before
    // there is anything to finish.
    Vault() { KeyValue::signalFinishWrites().AddListener(finishWrites); }

    std::string deviceUserId = "_";
    SecuredKeyValue::Suffixes suffixes;
    // One counter for all keys, so no two writes share a number.
    std::int64_t lastWrite = 0;
    // By storage key. Only the newest write of a key is here; others find out when they come back.
    OrderedMap<std::string, PendingWrite> pendingWrites;
};
ProcessValue<Vault> vault;

std::string encode(const JSONObject& json, const std::string& password) {
    return Crypto::encode(json.ToString(), password);
}

// Encrypts once more, right here: nothing that is under way comes back while the game is paused.
void finishWrites() {
    // The exchange empties the map first: an encryption that comes back after the pause finds no
    // entry and stores nothing. Writing straight to the preferences is enough, since asynchronous
    // writes never go to files.
    for (const auto& [storageKey, write] : std::exchange(vault->pendingWrites, {})) {
        try {
            KeyValue::writeString(storageKey, encode(write.json, write.password));
        } catch (const std::exception& failure) {
            logFailure(failure);
        }
    }
}

// Makes a storage key usable as a file name; a "/" left in it would point into a subfolder.
// "a/b+c=" becomes "a__b_p_cEQL", or "a__b_p_c=" where "=" is allowed. A record is found again
// only under the same replacements, so changing them loses sight of existing files.
std::string fileName(std::string storageKey, bool allowsEqualSign) {
    replaceAll(storageKey, "/", "__");
    replaceAll(storageKey, "+", "_p_");
    if (!allowsEqualSign) {
        replaceAll(storageKey, "=", "EQL");
    }
    return storageKey;
}

// Nothing when no folder keeps files.
OptionalText getFilePath(const std::string& storageKey) {
    if (!PersistantPath::persistantFolder()) {
        return std::nullopt;
    }
    return *PersistantPath::persistantFolder() + "/" +
           fileName(storageKey, PersistantPath::isAllowedEqualSign());
}

} // namespace

void SecuredKeyValue::init(std::string device_user_id) {
    vault->deviceUserId = std::move(device_user_id);
}

void SecuredKeyValue::setSuffixes(Suffixes suffixes) { vault->suffixes = std::move(suffixes); }

void SecuredKeyValue::flush() { KeyValue::flush(); }

SecuredKeyValue::Place SecuredKeyValue::inPreferences(const std::string& key,
                                                      const std::string& override_key) {
    // With the key "save" and the id "u1" both parts start from "saveu1"; each then gets its own
    // suffix, and only the storage key is hashed.
    std::string owned = key + (override_key.empty() ? vault->deviceUserId : override_key);
    return {key, Crypto::hash64(owned + vault->suffixes.storageKey),
            owned + vault->suffixes.password};
}

SecuredKeyValue::Place SecuredKeyValue::inFile(const std::string& key,
                                               const std::string& override_key) {
    Place place = inPreferences(key, override_key);
    place.isFile = true;
    return place;
}

SecuredJournal SecuredKeyValue::journal(const std::string& key, const std::string& override_key) {
    Place place = inPreferences(key, override_key);
    // Beside the preferences, without trying first whether the folder keeps files: that takes a moment.
    return SecuredJournal(platform().dataFolder + "/" + fileName(place.storageKey, false),
                          std::move(place.password));
}

std::string SecuredKeyValue::stored(const Place& place) {
    if (OptionalText path = place.isFile ? getFilePath(place.storageKey) : std::nullopt) {
        return platform().files->read(*path).value_or("");
    }
    // The newest write of this key is still being encrypted. It is encoded here before `store`
    // erases the entry, and the pool's result is dropped when it comes back.
    if (auto write = vault->pendingWrites.find(place.storageKey);
        write != vault->pendingWrites.end()) {
        store(place, encode(write->second.json, write->second.password));
    }
    return KeyValue::readString(place.storageKey);
}

void SecuredKeyValue::store(const Place& place, std::string encoded) {
    if (OptionalText path = place.isFile ? getFilePath(place.storageKey) : std::nullopt) {
        replaceFile(*platform().files, *path, encoded);
        return;
    }
    // Without this an older asynchronous write could come back later and replace the newer text,
    // or bring back a deleted record.
    vault->pendingWrites.erase(place.storageKey);
    KeyValue::writeString(place.storageKey, std::move(encoded));
}

void SecuredKeyValue::save(const Place& place, const std::string& text) {
    store(place, Crypto::encode(text, place.password));
}

std::string SecuredKeyValue::readSimpleString(const std::string& key, std::string default_value,
                                              const std::string& override_key) {
    std::optional<LoadedText> loaded = loadText(inPreferences(key, override_key));
    return loaded ? std::move(loaded->text) : std::move(default_value);
}

// An empty stored text is what a deletion leaves, so it counts as missing and isn't reported.
// `encoded` stands outside the try block so that the report can copy it; if reading itself failed
// it is empty and no copy is made.
auto SecuredKeyValue::loadText(const Place& place) -> std::optional<LoadedText> {
    std::string encoded;
    try {
        encoded = stored(place);
        if (encoded.empty()) {
            return std::nullopt;
        }
        OptionalText text = Crypto::decode(encoded, place.password);
        if (!text) {
            throw std::runtime_error("it can't be decrypted");
        }
        if (text->empty()) {
            return std::nullopt;
        }
        return LoadedText{std::move(encoded), std::move(*text)};
    } catch (const std::exception& failure) {
        reportUnread(place, encoded, failure.what());
        return std::nullopt;
    }
}

auto SecuredKeyValue::load(const Place& place) -> std::optional<Loaded> {
    std::optional<LoadedText> loaded = loadText(place);
    if (!loaded) {
        return std::nullopt;
    }
    try {
        JsonValue json = parseJson(loaded->text);
        // The encoded text is moved only after the parsing succeeded, since the report below still
        // needs it.
        return Loaded{std::move(loaded->encoded), std::move(json)};
    } catch (const std::exception& failure) {
        reportUnread(place, loaded->encoded, failure.what());
        return std::nullopt;
    }
}

void SecuredKeyValue::reportUnread(const Place& place, const std::string& encoded,
                                   const std::string& reason) {
    std::string name = place.key;
    replaceAll(name, vault->deviceUserId, "…"); // as good as a password
    logError("The stored record \"" + name + "\" can't be read: " + reason);
    Place copy = place;
    copy.storageKey += ".unread";
    try {
        // Only the first unreadable text is kept: a later failure at the same place doesn't
        // replace the copy. The text is copied as it was found, still encrypted.
        if (!encoded.empty() && stored(copy).empty()) {
            store(copy, encoded);
        }
    } catch (const std::exception& failure) { // of the disk, for a record in a file
        logFailure(failure);
    }
}

Task<> SecuredKeyValue::writeAsync(std::string key, std::optional<JSONObject> json,
                                   std::string override_key) {
    Place place = inPreferences(key, override_key);
    if (!json) {
        // Takes effect at once and also drops a write of this key that is still being encrypted.
        store(place, "");
        return Task<>();
    }
    TaskSource<> written;
    encodeAndStore(std::move(place), std::move(*json), written);
    return written.task();
}

// Nobody holds this routine, so it goes on when the one who awaits the write has gone.
Task<> SecuredKeyValue::encodeAndStore(Place place, JSONObject json, TaskSource<> written) {
    std::int64_t number = ++vault->lastWrite;
    vault->pendingWrites.set(place.storageKey, {number, json, place.password});
    try {
        Task<std::string> encoding =
            runOnPool([json, password = place.password] { return encode(json, password); });
        std::string encoded = std::move(co_await encoding);
        auto newest = vault->pendingWrites.find(place.storageKey);
        // If writes 7 and 8 have the same key, 8 has replaced the entry, so 7 comes back, finds
        // another number and drops its text. No entry at all means that a read, a direct write or
        // a pause has settled the key.
        if (newest != vault->pendingWrites.end() && newest->second.number == number) {
            store(place, std::move(encoded));
        }
    } catch (const std::exception& failure) {
        // When the encryption failed the entry is still pending, so the next read or pause tries
        // it again.
        logFailure(failure);
    }
    // Also reached after a failure or when a newer write won: completion says that this write is
    // over, not that its text was stored.
    written.complete();
}

void SecuredKeyValue::callLater(CallbackVoid callback) {
    UIThread::switchToUiThread(std::move(callback));
}

} // namespace framework
