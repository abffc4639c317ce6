#pragma once

#include "engine/values/text.h"
#include "framework/json/json_object.h"
#include "match3/fwd.h"

#include <string>

namespace match3 {

// The result of a won level, as the server gets it.
class ScoreData : public JSONSupport {
public:
    // The words of the signature come from the configuration. The signature only finds damaged
    // records: whoever has the client has the words, so nothing may rely on it.
    struct SignatureWords {
        std::string prefix;
        std::string separator;
    };
    static void setSignatureWords(SignatureWords words);

    int level = 0; // from 0
    int score = 0;
    int piggyCoins = 0;
    mutable OptionalText sign; // made when missing, then kept

    void fromJSON(const JSONObject& obj) override;
    JSONObject toJSON() const override;
    void rebuildHash() const;
    bool hasRightSign() const;
};

} // namespace match3
