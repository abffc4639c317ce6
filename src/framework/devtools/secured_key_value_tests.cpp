#include "framework/devtools/secured_key_value_tests.h"

#include "engine/values/log.h"
#include "framework/storage/secured_key_value.h"

#include <vector>

namespace framework {

namespace {

struct Test : JSONSupport {
    int value = 0;

    JSONObject toJSON() const override {
        JSONObject json;
        json.set("value", value);
        return json;
    }
    void fromJSON(const JSONObject& json) override { value = json.getInt("value"); }
};

std::vector<Task<>> startSaves() {
    std::vector<Task<>> saves;
    for (int number = 0; number < 5; ++number) {
        saves.push_back(SecuredKeyValue_Tests::saveNumber(number));
    }
    return saves;
}

Task<> finish(std::vector<Task<>> saves, const char* name) {
    for (Task<>& save : saves) {
        co_await save;
    }
    Task<std::optional<int>> reading = SecuredKeyValue_Tests::getCurrentValue();
    co_await reading;
    logInfo(std::string("SecuredKeyValue_Tests.") + name + " [OK]");
}

} // namespace

Task<> SecuredKeyValue_Tests::saveNumber(int num) {
    Test record;
    record.value = num;
    return SecuredKeyValue::writeAsync(KEY, record.toJSON());
}

Task<std::optional<int>> SecuredKeyValue_Tests::getCurrentValue() {
    Task<std::optional<Test>> reading = SecuredKeyValue::readAsync<Test>(KEY);
    const std::optional<Test>& read = co_await reading;
    co_return read ? std::optional(read->value) : std::nullopt;
}

Task<> SecuredKeyValue_Tests::testMultipleSaves() {
    return finish(startSaves(), "testMultipleSaves");
}

Task<> SecuredKeyValue_Tests::testNullSaves() {
    std::vector<Task<>> saves = startSaves();
    saves.push_back(SecuredKeyValue::writeAsync(KEY, std::nullopt));
    return finish(std::move(saves), "testNullSaves");
}

Task<> SecuredKeyValue_Tests::test() {
    Task<> multiple = testMultipleSaves();
    co_await multiple;
    Task<> null = testNullSaves();
    co_await null;
}

} // namespace framework
