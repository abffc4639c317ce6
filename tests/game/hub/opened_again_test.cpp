#include "engine/ui/collider.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/sprite_widget.h"
#include "game/devtools/player/finger_move.h"
#include "game/devtools/player/shown_buttons.h"
#include "game/farm/farm_hub.h"
#include "game/farm/map/building_base.h"
#include "game/farm/map/iso_input.h"
#include "game/level/starting_booster_reward_manager.h"
#include "game/scenes/pop_up_holder.h"
#include "game/scenes/widgets/gg_button.h"
#include "support/scripted_videos.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <map>
#include <string>
#include <vector>

namespace game {
namespace {

class OpenedAgainTest : public FarmHub {
public:
    // By its path: where each thing is, and what it shows.
    using Look = std::map<std::string, std::string>;

    static void read(const Object& object, std::string path, Look& look,
                     const Object* space = nullptr) {
        while (look.contains(path)) {
            path += "'";
        }
        std::string& seen = look[path];
        for (const Component* part : object.components()) {
            if (const auto* widget = dynamic_cast<const Widget*>(part)) {
                Box place = boxIn(space, object, widget->box());
                seen += fmt::format("{:.0f} {:.0f} {:.0f} {:.0f} {:.1f} ", place.left, place.bottom,
                                    place.right, place.top, widget->alpha());
            }
            if (const auto* label = dynamic_cast<const Label*>(part)) {
                seen += label->text();
            } else if (const auto* picture = dynamic_cast<const SpriteWidget*>(part)) {
                seen += picture->sprite() ? picture->sprite()->name() : "nothing";
            }
        }
        for (const Object* child : object.children()) {
            if (child->isActive()) {
                read(*child, path + "/" + child->name(), look, space);
            }
        }
    }

    // What the hub leads to: its buttons, and the farm's buildings, each kind once.
    struct Way {
        std::string name;
        Ref<Object> button;
        Ref<Object> building;
    };
    std::vector<Way> ways() {
        std::vector<Way> all;
        for (const ShownButton& shown : shownButtons()) {
            Object& button = shown.button->object();
            all.push_back({button.name(), &button, nullptr});
        }
        for (const Ref<BuildingBase>& building : map().renderedBuildings()) {
            std::string name(building->componentClass().name());
            if (std::ranges::find(all, name, &Way::name) == all.end()) {
                all.push_back({name, {}, &building->object()});
            }
        }
        return all;
    }
    void take(const Way& way) {
        if (way.building) {
            map().input->setCameraPosition(way.building->worldPosition().xy(), false);
            step();
        }
        click(game::pixelOf(way.building ? *way.building : *way.button));
    }
    void pass(float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.05f) {
            engine::waitForLoads();
            step(0.05f);
        }
    }
    // Once all has come. The farm itself is left out: there everybody goes his way.
    Look look() {
        Look steady;
        for (float wait : {1.5f, 0.15f, 0.4f}) {
            pass(wait);
            Look now;
            for (const Object* root : Object::roots()) {
                const Object* display = root->findChild("display");
                read(display ? *display : *root, root->name(), now);
            }
            for (const auto& [path, seen] : now) {
                std::string& before = steady.emplace(path, seen).first->second;
                before = before == seen ? seen : "moves";
            }
        }
        return steady;
    }
    static std::vector<std::string> differences(const Look& before, const Look& now) {
        std::vector<std::string> found;
        Look all = before;
        all.insert(now.begin(), now.end());
        for (const auto& [path, either] : all) {
            std::string was = before.contains(path) ? before.at(path) : "isn't there";
            std::string is = now.contains(path) ? now.at(path) : "isn't there";
            if (was != is && was != "moves" && is != "moves") {
                found.push_back(path + ": " + was + " -> " + is);
            }
        }
        return found;
    }
    // Meanwhile the window has another size.
    void close() {
        for (int tries = 0; tries == 0 || (tries < 4 && Object::findAnywhere<PopUp>()); ++tries) {
            input().pressBack(true);
            step();
            input().pressBack(false);
            pass(1);
            if (PopUp* stays = Object::findAnywhere<PopUp>()) { // where a name is entered
                stays->hide();
                pass(1);
            }
        }
        for (Vec2 size : {Vec2{1080, 1920}, Vec2{1920, 1080}}) {
            screen().resize(size);
            pass(0.1f);
        }
    }

    // Of what can be read or pressed, but for the farm and for lists that can be pulled.
    static std::vector<std::string> outsideOrTooSmall() {
        constexpr float readable = 11; // pixels
        std::vector<std::string> found;
        Vec2 size = screen().size;
        auto isOutside = [&](const Object& object, Vec2 place) {
            Vec2 pixel = game::pixelOf(object, object.pointToWorld(place));
            return pixel.x < -1 || pixel.y < -1 || pixel.x > size.x + 1 || pixel.y > size.y + 1;
        };
        for (const Object* root : Object::roots()) {
            const Object* display = root->findChild("display");
            const Object& top = display ? *display : *root;
            for (const Label* label : top.findAllInChildren<Label>()) {
                bool isCut = false;
                for (std::size_t i = 0; i <= label->text().size(); ++i) {
                    isCut |= isOutside(label->object(), label->placeOfLetter(i));
                }
                const Object& object = label->object();
                float unit = distance(game::pixelOf(object, object.pointToWorld({0, 1})),
                                      game::pixelOf(object));
                bool isTiny = unit * static_cast<float>(label->printedFontSize()) < readable;
                if (!label->text().empty() &&
                    (isTiny || (isCut && !object.findInParents<ScrollView>()))) {
                    found.push_back(root->name() + ": " + label->text());
                }
            }
            for (const GGButton* button : top.findAllInChildren<GGButton>()) {
                const auto* touched = button->object().find<BoxCollider>();
                if (touched && button->isEnabled() &&
                    isOutside(button->object(), touched->box().centre()) &&
                    !button->object().findInParents<ScrollView>()) {
                    found.push_back(root->name() + ": " + button->object().name());
                }
            }
        }
        return found;
    }
};

// Whoever tries a screen once doesn't see that it falls apart, or what it leaves behind.
TEST_F(OpenedAgainTest, WhatAButtonOpensLooksTheSameEachTimeAndSoDoesTheHub) {
    open(10);
    for (const Way& way : ways()) {
        Look hub = look();
        take(way);
        Look opened = look();
        if (!way.building) { // of which some are only used at times, or on the farm itself
            EXPECT_THAT(differences(hub, opened), testing::Not(testing::IsEmpty())) << way.name;
        }
        for (int again = 0; again < 2; ++again) {
            close();
            EXPECT_THAT(differences(hub, look()), testing::IsEmpty()) << "after " << way.name;
            take(way);
            EXPECT_THAT(differences(opened, look()), testing::IsEmpty()) << way.name;
        }
        close();
    }
}

TEST_F(OpenedAgainTest, WhatAButtonOpensLooksTheSameHoweverTheWindowWasTurnedWhileItCame) {
    open(10);
    Vec2 wide = screen().size;
    Vec2 upright{wide.y, wide.x};
    for (const Way& way : ways()) {
        auto openedIn = [&](std::vector<Vec2> sizes) {
            screen().resize(sizes.front());
            pass(0.5f);
            take(way);
            for (Vec2 size : sizes) {
                screen().resize(size);
                pass(0.3f);
            }
            Look opened = look();
            close();
            return opened;
        };
        for (auto [size, other] : {std::pair{upright, wide}, {wide, upright}}) {
            Look undisturbed = openedIn({size});
            EXPECT_THAT(differences(undisturbed, openedIn({other, size})), testing::IsEmpty())
                << way.name << " at " << size.x;
            EXPECT_THAT(differences(undisturbed, openedIn({size, other, size})), testing::IsEmpty())
                << way.name << " at " << size.x;
        }
    }
}

// What was laid out a frame too late would flash up in another place or size. The whole flies in.
TEST_F(OpenedAgainTest, WhatAButtonOpensIsLaidOutBeforeItIsDrawn) {
    constexpr Vec2 upright{1080, 1920}; // where most must be made smaller
    open(10);
    screen().resize(upright);
    pass(0.5f);
    int seen = 0;
    for (const Way& way : ways()) {
        screen().resize(upright);
        pass(0.5f);
        take(way);
        Look frames[3];
        for (int next = 0, tries = 0; next < 3 && tries < 30; ++tries) {
            if (auto* holder = Object::findAnywhere<PopUpHolder>()) {
                Look& frame = frames[next++];
                frame["size"] = fmt::format("{:.2f}", holder->object().localScale().x);
                read(holder->object(), "", frame, &holder->object());
                ++seen;
            }
            engine::waitForLoads();
            step();
        }
        for (const auto& [path, later] : frames[1]) {
            if (frames[2][path] == later) { // else it moves
                EXPECT_EQ(frames[0][path], later) << way.name << " " << path;
            }
        }
        close();
    }
    EXPECT_GT(seen, 20);
}

TEST_F(OpenedAgainTest, WhatAButtonOpensCanBeReadInAWindowOfAnySize) {
    auto videos = ScriptedVideos::connect(); // for which much is offered
    StartingBoosterRewardManager::Instance().init();
    open(10);
    for (const Way& way : ways()) {
        take(way);
        pass(1.5f);
        for (Vec2 size : {Vec2{1920, 1080}, Vec2{1024, 768}, Vec2{720, 1280}}) {
            screen().resize(size);
            pass(0.1f);
            EXPECT_THAT(outsideOrTooSmall(), testing::IsEmpty()) << way.name << " at " << size.x;
        }
        screen().resize({1920, 1080});
        close();
    }
}

} // namespace
} // namespace game
