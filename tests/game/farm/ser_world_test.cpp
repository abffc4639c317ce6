#include "game/farm/world/ser_world.h"

#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "game/farm/story/dialog_file.h"
#include "support/engine_test.h"

#include <fmt/format.h>

#include <cmath>
#include <cstdlib>

using namespace game;

namespace {

// Where two JSON values differ; nothing if they say the same. Our numbers have fewer digits than those
// of a file, and the order of keys doesn't matter.
std::string difference(const JsonValue& a, const JsonValue& b, const std::string& place = "") {
    if (auto* first = a.as<JsonValue::Map>(), *second = b.as<JsonValue::Map>(); first && second) {
        for (const auto& [key, value] : **first) {
            std::string inner = place + "/" + key;
            auto other = (*second)->find(key);
            std::string found = other == (*second)->end() ? inner + " is missing"
                                                          : difference(value, other->second, inner);
            if (!found.empty()) {
                return found;
            }
        }
        return (*first)->size() == (*second)->size() ? "" : place + " has more keys";
    }
    if (auto* first = a.as<JsonValue::List>(), *second = b.as<JsonValue::List>(); first && second) {
        for (std::size_t i = 0; i < (*first)->size() && i < (*second)->size(); ++i) {
            std::string found =
                difference((**first)[i], (**second)[i], fmt::format("{}/{}", place, i));
            if (!found.empty()) {
                return found;
            }
        }
        return (*first)->size() == (*second)->size() ? "" : place + " has another length";
    }
    std::string first = writeJson(a);
    std::string second = writeJson(b);
    bool isSame =
        first == second || (first.front() != '"' && second.front() != '"' &&
                            std::abs(std::atof(first.c_str()) - std::atof(second.c_str())) < 1e-4);
    return isSame ? "" : fmt::format("{}: {} and {}", place, first, second);
}

class SerWorldTest : public EngineTest {
public:
    template <class File> static std::string rewritten(const std::string& text) {
        File file;
        file.fromJSON(JSONObject(text));
        return file.toJSON().ToString();
    }
};

TEST_F(SerWorldTest, WritesTheFarmAsItWasRead) {
    std::string file = platform().resources->readText("world").value();
    EXPECT_EQ(difference(parseJson(file), parseJson(rewritten<SerWorld>(file))), "");
}

TEST_F(SerWorldTest, WritesWhatTheFarmDoesNotUseYet) {
    std::string nothing = R"({"x":0.0,"y":0.0,"z":0.0})";
    std::string place = fmt::format(R"("sa":{0},"sc":0.5,"fy":1,"pos":{0},"size":{0})", nothing);
    std::string text = fmt::format(
        R"({{"root":{{"g":[{{"g":[],"o":[],"vis":[["a",1]]}}],"o":[{{{},"_ma":[{{"at":1,"fn":"f","cn":"c"}}]}}]}},)"
        R"("graph":{{"a":[{{"i":1,"p":{},"vsp":true,"c":[]}}],"ti":[]}},"graphAccessibility":{{"points":[]}},"camera":[]}})",
        place, nothing);
    EXPECT_EQ(difference(parseJson(text), parseJson(rewritten<SerWorld>(text))), "");
}

TEST_F(SerWorldTest, WritesTheDialogsAsTheyWereRead) {
    std::string file = platform().resources->readText("dialogs").value();
    EXPECT_EQ(difference(parseJson(file), parseJson(rewritten<SerAllDialogs>(file))), "");
}

TEST_F(SerWorldTest, WritesAPhraseInOneLine) {
    std::string phrase = R"({"d":[{"i":"a","p":[{"t":"Well,\r\n\tthen!"}]}],"h":[]})";
    EXPECT_EQ(rewritten<SerAllDialogs>(phrase),
              R"({"d":[{"i":"a","p":[{"t":"Well, then!"}]}],"h":[]})");
}

} // namespace
