#include "engine/scenes/layout.h"
#include "engine/ui/label.h"
#include "game/scenes/scene_test.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/scenes/widgets/web_sprite.h"
#include "game/social/incoming_message_row.h"

#include <gmock/gmock.h>

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using IncomingMessageRowTest = SceneTest;

TEST_F(IncomingMessageRowTest, NamesTheFirstAndCountsTheOthers) {
    auto& row = *Template::named("IncomingMessageRow")
                     .create(&scene().object())
                     .findInChildren<IncomingMessageRow>(Search::All);
    using enum IncomingMessageRow::MessageType;
    std::vector<SocialRequests::ObjectRequest> requests;
    auto text = [&](IncomingMessageRow::MessageType type) {
        row.updateList(type, requests);
        return row.object().findChild("text")->find<Label>()->text();
    };
    auto photos = [&] {
        std::vector<std::string> shown;
        for (WebSprite* photo : row.object().findAllInChildren<WebSprite>()) {
            shown.push_back(photo->spriteUrl());
        }
        return shown;
    };
    text(Accept);
    EXPECT_FALSE(row.object().isActive());
    for (std::string name : {"Ann", "Ben", "Cleo", "Dan"}) {
        SocialFriend sender;
        sender.firstName = name;
        sender.photo = name + ".png";
        requests.push_back({.request = {.sender = sender}});
    }
    EXPECT_EQ(text(Send), "Ann and 3 others asked for help. Send life?");
    EXPECT_THAT(photos(), ElementsAre("Cleo.png", "Ben.png", "Ann.png"));
    requests.resize(1);
    EXPECT_EQ(text(Accept), "Ann gave you a life!");
    EXPECT_THAT(photos(), ElementsAre("Ann.png"));

    int clicks = 0;
    row.signalOnActionClick.AddListener([&] { ++clicks; });
    play(0.1f);
    row.object().findInChildren<CandyButton>()->onClick();
    EXPECT_EQ(clicks, 1);
}

} // namespace
} // namespace game
