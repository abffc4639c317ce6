/*
 * Lets a scene cover itself and show messages for the services, and wraps it in the api that they
 * ask for. Covering counts the open waits, and messages are numbered, so that overlapping calls
 * don't end each other early.
 */
#include "bootstrap/host/skelder_scene.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"

#include <algorithm>
#include <memory>
#include <utility>

namespace bootstrap {

namespace {

constexpr double shortestMessage = 2; // in seconds
constexpr double readingTime = 0.06;  // of a letter

// There is one scene here, so `activeScene` gives the same one after each wait.
class SceneApi final : public ISkelderGameApi {
public:
    SceneApi(SkelderScene& scene, std::string playerId)
        : scene_(&scene), context_(&scene.object().findOrAdd<RootSubjectContext>()),
          playerId_(std::move(playerId)) {}

    IGameScene& activeScene() override { return *scene_; }
    ISubjectContext& context() override { return *context_; }
    std::string playerId() const override { return playerId_; }

private:
    Ref<SkelderScene> scene_;
    Ref<RootSubjectContext> context_;
    std::string playerId_;
};

} // namespace

void SkelderScene::describe(ComponentClass& c) {
    // The methods below use these three without a check.
    c.required("cover", &SkelderScene::cover_);
    c.required("toast", &SkelderScene::toast_);
    c.required("toastText", &SkelderScene::toastText_);
}

SkelderGameApiPtr SkelderScene::api(std::string playerId) {
    return std::make_shared<SceneApi>(*this, std::move(playerId));
}

Task<> SkelderScene::say(std::string message) {
    int number = ++messages_;
    toastText_->setText(message);
    toast_->setActive(true);
    // 20 letters would take 1.2 seconds and get 2; 50 letters get 3.
    co_await seconds(std::max(shortestMessage, readingTime * static_cast<double>(message.size())));
    // A newer message has raised the count, and the toast is then left for that one to hide.
    if (number == messages_) {
        toast_->setActive(false);
    }
}

void SkelderScene::show() { cover_->setActive(++waits_ > 0); }

// After two calls of `show`, the first `hide` leaves 1 and the cover stays; the second uncovers.
void SkelderScene::hide() { cover_->setActive(--waits_ > 0); }

} // namespace bootstrap
