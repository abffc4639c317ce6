/*
 * Turns a level result into JSON and back, with a signature over its level and score. The
 * signature is computed lazily and an existing one is never replaced, so a loaded record keeps the
 * one it came with and hasRightSign can compare it.
 */
#include "match3/board/core/score_data.h"

#include "framework/storage/crypto.h"

#include <fmt/format.h>

namespace match3 {

namespace {

// A local static is built on first use, whatever the start-up order of other globals.
ScoreData::SignatureWords& signatureWords() {
    static ScoreData::SignatureWords words;
    return words;
}

} // namespace

void ScoreData::setSignatureWords(SignatureWords words) { signatureWords() = std::move(words); }

void ScoreData::fromJSON(const JSONObject& obj) {
    level = obj.getInt("level");
    score = obj.getInt("score");
    piggyCoins = obj.getInt("piggyCoins");
    sign = obj.getString("sign");
    rebuildHash();
}

JSONObject ScoreData::toJSON() const {
    rebuildHash();
    JSONObject obj;
    obj.set("level", level);
    obj.set("score", score);
    obj.set("piggyCoins", piggyCoins);
    obj.set("sign", sign);
    return obj;
}

// Clearing the copy's sign forces a fresh computation. A record without a sign passes.
bool ScoreData::hasRightSign() const {
    ScoreData right = *this;
    right.sign.reset();
    right.rebuildHash();
    return !sign || sign == right.sign;
}

void ScoreData::rebuildHash() const {
    if (!sign) {
        const SignatureWords& words = signatureWords();
        // Widened before adding, so the largest int level doesn't overflow.
        sign = Crypto::hash64(
            fmt::format("{}{}{}{}", words.prefix, std::int64_t(level) + 1, words.separator, score));
    }
}

} // namespace match3
