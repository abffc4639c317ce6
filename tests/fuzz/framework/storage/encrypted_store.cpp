#include "engine/values/log.h"
#include "framework/storage/crypto.h"
#include "framework/storage/key_value.h"
#include "framework/storage/secured_key_value.h"

#include <cstdint>

using namespace framework;

namespace {

struct Record : JSONSupport {
    std::int64_t number = 0;
    bool flag = false;
    std::vector<OptionalText> names;
    OrderedMap<std::string, float> weights;

    void fromJSON(const JSONObject& json) override {
        number = json.getLong("n");
        flag = json.getBool("f");
        names = JSONArray::readString(json.getArray("a"));
        weights = JSONArray::readDictionaryFromStringsFloats(json.getArray("w"));
    }
};

} // namespace

// Whatever lies in the store, reading a record gives one or nothing. An even first byte puts the
// rest there as it is, an odd one encrypts it first, so that the record's reader gets it too.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    if (size == 0) {
        return 0;
    }
    LogCapture log;
    std::string text(reinterpret_cast<const char*>(data) + 1, size - 1);
    bool isEncrypted = data[0] % 2 == 1;
    KeyValue::writeString(Crypto::hash64("record_kV$w7"),
                          isEncrypted ? Crypto::encode(text, "record_uQ.4") : text);
    SecuredKeyValue::read<Record>("record");
    SecuredKeyValue::readArray<Record>("record");
    return 0;
}
