#include "framework/texts/localisation_csv.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <regex>
#include <set>
#include <string>
#include <vector>

namespace {

std::string contentOf(const std::filesystem::path& path) {
    std::ifstream file(path);
    return {std::istreambuf_iterator<char>(file), {}};
}

std::string unescaped(std::string text) {
    text = std::regex_replace(text, std::regex(R"(\\n)"), "\n");
    return std::regex_replace(text, std::regex(R"(\\(.))"), "$1");
}

// The texts in the first argument of each Translation::_(…). Literals that follow each other are one.
std::vector<std::string> translatedIn(const std::string& code) {
    std::vector<std::string> texts;
    constexpr std::string_view call = "Translation::_(";
    for (std::size_t at = code.find(call); at != std::string::npos; at = code.find(call, at)) {
        at += call.size();
        bool continues = false;
        for (int depth = 0; depth >= 0 && at < code.size(); ++at) {
            char unit = code[at];
            if (unit == '"') {
                std::size_t begin = at + 1;
                for (at = begin; code[at] != '"'; ++at) {
                    at += code[at] == '\\';
                }
                if (!continues) {
                    texts.emplace_back();
                }
                texts.back() += unescaped(code.substr(begin, at - begin));
                continues = true;
                continue;
            }
            if (unit == ',' && depth == 0) {
                break;
            }
            depth += unit == '(' ? 1 : unit == ')' ? -1 : 0;
            continues &= unit == ' ' || unit == '\n';
        }
    }
    return texts;
}

std::vector<std::string> translatedInLayout(const std::string& layout) {
    static const std::regex text(
        R"#("labelText": "((?:[^"\\]|\\.)*)"(, "translateLabel": false)?)#");
    std::vector<std::string> texts;
    for (std::sregex_iterator found(layout.begin(), layout.end(), text), end; found != end;
         ++found) {
        if (!(*found)[2].matched) {
            texts.push_back(unescaped((*found)[1]));
        }
    }
    return texts;
}

// A text without its row is shown in English everywhere.
TEST(TextsTest, EachTextOfCodeAndLayoutsHasItsRowInTheTable) {
    std::set<std::string> keys{""};
    for (const auto& row :
         framework::LocalisationCsv::parse(contentOf("resources/localisation.csv"))) {
        keys.insert(row.front());
    }
    int texts = 0;
    for (const char* folder : {"src", "resources/layouts"}) {
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
            bool isLayout = file.path().extension() == ".json";
            if (!file.is_regular_file()) {
                continue;
            }
            std::string content = contentOf(file.path());
            for (const std::string& text :
                 isLayout ? translatedInLayout(content) : translatedIn(content)) {
                ++texts;
                EXPECT_TRUE(keys.contains(text)) << file.path() << " shows \"" << text << '"';
            }
        }
    }
    EXPECT_GT(texts, 200);
}

TEST(TextsTest, NothingIsWrittenTooSmallForAPhone) {
    constexpr int smallest = 38; // tools/art/README.md
    static const std::regex size(R"#("fontSize": (\d+))#");
    int sizes = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator("resources/layouts")) {
        std::string layout = file.is_regular_file() ? contentOf(file.path()) : "";
        if (layout.find("LabelRenderer") != std::string::npos) {
            continue; // it stands on the map, which has its own measure
        }
        for (std::sregex_iterator found(layout.begin(), layout.end(), size), end; found != end;
             ++found) {
            ++sizes;
            EXPECT_GE(std::stoi((*found)[1]), smallest) << file.path();
        }
    }
    EXPECT_GT(sizes, 50);
}

} // namespace
