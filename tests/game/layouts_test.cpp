#include "engine/drawing/camera.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/sprite_library.h"
#include "engine/scenes/layout.h"
#include "engine/ui/collider.h"
#include "engine/ui/drag_item.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/scroll_view.h"
#include "framework/json/json_resource.h"
#include "framework/texts/translation.h"
#include "game/components.h"
#include "game/farm/map/map_config.h"
#include "game/farm/story/task_book.h"
#include "game/scenes/pop_up.h"
#include "support/engine_test.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <regex>

using namespace engine;

namespace {

class LayoutsTest : public EngineTest {
public:
    LayoutsTest() { game::registerAllComponents(); }
};

TEST_F(LayoutsTest, EveryShippedLayoutIsSound) { EXPECT_THAT(checkLayouts(), testing::IsEmpty()); }

TEST_F(LayoutsTest, EveryShippedDrawingCanBeDrawn) {
    EXPECT_THAT(checkSprites(), testing::IsEmpty());
}

TEST_F(LayoutsTest, TheTaskBookNamesPicturesThatExist) {
    game::SerAllTasks book;
    framework::JsonResource::readResourceFromFile("tasks", book);
    ASSERT_FALSE(book.days.empty());
    for (const auto& day : book.days) {
        EXPECT_TRUE(game::MapConfig::taskSprite(day->dayIcon)) << day->dayIcon;
        for (const auto& task : day->tasks) {
            EXPECT_TRUE(game::MapConfig::taskSprite(task->icon)) << task->icon;
            EXPECT_EQ(task->getTimerTime() > 0,
                      game::MapConfig::taskSprite(task->timerHeroIcon) != nullptr)
                << task->title;
        }
    }
}

// Those that the components of a layout make, such as the rows of its list.
std::vector<std::string> templatesMadeIn(const std::filesystem::path& file) {
    std::ifstream stream(file);
    std::string text(std::istreambuf_iterator<char>(stream), {});
    std::vector<std::string> names = layoutNames();
    std::vector<std::string> found;
    static const std::regex field(R"#("(\w+)": "(\w+)")#");
    for (std::sregex_iterator next(text.begin(), text.end(), field), end; next != end; ++next) {
        if ((*next)[1] != "template" && (*next)[2] != file.stem().string() &&
            std::ranges::count(names, (*next)[2].str()) > 0) {
            found.push_back((*next)[2]);
        }
    }
    return found;
}

// Whoever pulls a list doesn't look for a place between its buttons.
TEST_F(LayoutsTest, ListsCanBePulledFromWhateverLiesInThem) {
    std::vector<std::string> faults;
    int lists = 0;
    Object& ground = Object::create("ground");
    ground.setActive(false);
    for (const auto& file : std::filesystem::recursive_directory_iterator("resources/layouts")) {
        std::string layout = file.path().stem();
        const ScrollView* list =
            file.is_regular_file()
                ? Template::named(layout).create(&ground).findInChildren<ScrollView>(Search::All)
                : nullptr;
        if (!list) {
            continue;
        }
        ++lists;
        std::vector<const Object*> inside{&list->object()};
        for (const std::string& row : templatesMadeIn(file)) {
            inside.push_back(&Template::named(row).create(&ground));
        }
        for (const Object* thing : inside) {
            for (const BoxCollider* touched : thing->findAllInChildren<BoxCollider>(Search::All)) {
                if (!touched->object().find<DragScroll>() && !touched->object().find<DragItem>()) {
                    faults.push_back(layout + ": " + thing->name() + "/" +
                                     touched->object().name());
                }
            }
        }
    }
    EXPECT_GT(lists, 5);
    EXPECT_THAT(faults, testing::IsEmpty());
}

template <class T> bool has(const std::string& layout) {
    Object& shelf = Object::create("asleep");
    shelf.setActive(false);
    bool found = Template::named(layout).create(&shelf).findInChildren<T>(Search::All);
    shelf.destroy();
    return found;
}

// Words that shrink below three quarters look lost beside the others; the rest would be cut off or
// lie over its neighbours.
std::string faultOf(const Label& label) {
    if (label.printedFontSize() * 4 < label.fontSize() * 3) {
        return fmt::format("shrinks to {} of {}", label.printedFontSize(), label.fontSize());
    }
    Vec2 size = label.printedSize();
    if (size.x > static_cast<float>(label.width()) + 1 ||
        size.y > static_cast<float>(label.height()) + 1) {
        return "is larger than its label";
    }
    auto* around = label.object().parent()->find<Widget>();
    bool grows =
        label.overflow() == Overflow::ResizeHeight || label.overflow() == Overflow::ResizeFreely;
    if (grows && around) {
        Box place = boxIn(&around->object(), label.object(), label.box());
        if (around->box().joinedWith(place).height() > around->box().height() + 1) {
            return "grows out of the widget around it";
        }
    }
    return "";
}

void inEveryLanguage(const std::function<void(const std::string& language)>& look) {
    std::vector<std::string> languages{"en", "ru", "de", "fr", "es", "pt", "it", "ja", "zh_CN"};
    framework::Translation::Instance().setSupportedLanguages(languages);
    for (const std::string& language : languages) {
        framework::Translation::saveLanguage(language);
        framework::Translation::resetLanguage();
        look(language);
    }
}

TEST_F(LayoutsTest, TextsFitInEveryLanguage) {
    std::vector<std::string> faults;
    inEveryLanguage([&](const std::string& language) {
        Object& ground = Object::create("ground");
        ground.add<UiRoot>();
        ground.add<Panel>();
        for (const std::string& layout : layoutNames()) {
            if (!has<Label>(layout)) {
                continue;
            }
            Ref<Object> shown = &Template::named(layout).create(&ground);
            step(0);
            for (Label* label : shown ? shown->findAllInChildren<Label>() : std::vector<Label*>()) {
                std::string fault = label->text().empty() ? "" : faultOf(*label);
                if (!fault.empty()) {
                    faults.push_back(
                        fmt::format("{}, {}: \"{}\" {}", layout, language, label->text(), fault));
                }
            }
            if (shown) {
                shown->destroy();
            }
        }
        ground.destroy();
        step(0);
    });
    EXPECT_THAT(faults, testing::IsEmpty());
}

// In pixels.
float heightOfLetters(const Label& label) {
    const Object& object = label.object();
    float unit = distance(object.pointToWorld({0, 1}), object.pointToWorld({0, 0}));
    float pixels = 1 / object.findInParents<UiRoot>()->pixelSize();
    return static_cast<float>(label.printedFontSize()) * unit * pixels;
}

TEST_F(LayoutsTest, LettersOfPopUpsAreAsLargeInAnUprightWindow) {
    std::vector<std::string> popUps = layoutNames();
    std::erase_if(popUps, [](const std::string& layout) { return !has<game::PopUp>(layout); });
    EXPECT_GT(popUps.size(), 50u);
    std::vector<std::string> faults;
    inEveryLanguage([&](const std::string& language) {
        for (const std::string& layout : popUps) {
            screen().resize({1280, 720});
            Ref<Object> shown = &Template::named(layout).create();
            step(0);
            std::map<const Label*, float> heights;
            for (const Label* label : shown->findAllInChildren<Label>(Search::All)) {
                heights[label] = heightOfLetters(*label);
            }
            screen().resize({720, 1280});
            step(0);
            for (const auto& [label, height] : heights) {
                float share = heightOfLetters(*label) / height;
                if (share < 0.9f) {
                    faults.push_back(fmt::format("{}, {}: {} \"{}\" {:.2f}", layout, language,
                                                 label->object().name(), label->text(), share));
                }
            }
            shown->destroy();
            step(0);
        }
    });
    EXPECT_THAT(faults, testing::IsEmpty());
}

} // namespace
