#include "game/scenes/widgets/web_sprite.h"

#include "engine/drawing/image.h"
#include "engine/drawing/sprite.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/button.h"
#include "engine/values/process_value.h"
#include "framework/device/network_request.h"

#include <map>

namespace game {

namespace {

constexpr double secondsUntilForgotten = 5;

using SpritePtr = std::shared_ptr<const Sprite>;

struct Picture {
    Task<SpritePtr> loading;
    int requests = 0;
    bool isKept = false;
};
ProcessValue<std::map<std::string, Picture>> pictures;

Task<SpritePtr> download(std::string url) {
    Task<std::shared_ptr<const Image>> downloading = NetworkRequest::downloadTexture(url);
    std::shared_ptr<const Image> image = co_await downloading;
    co_return image ? std::make_shared<const Sprite>(url, *image) : nullptr;
}

Picture& pictureOf(const std::string& url) {
    auto known = pictures->find(url);
    if (known == pictures->end()) {
        known = pictures->emplace(url, Picture{download(url)}).first;
    } else if (known->second.loading.isDone() && !known->second.loading.result()) {
        known->second.loading = download(url); // it failed, and may work now
    }
    return known->second;
}

} // namespace

void WebSprite::describe(ComponentClass& c) {
    c.optional("putInCache", &WebSprite::putInCache);
    c.optional("defaultUrl", &WebSprite::defaultUrl);
}

void WebSprite::onStart() {
    if (url_.empty()) {
        setSpriteUrl(defaultUrl);
    }
}

void WebSprite::setSpriteUrl(const std::string& url) {
    if (url == url_) {
        return;
    }
    url_ = url;
    if (!url.empty()) {
        load(url, this, putInCache);
    }
}

void WebSprite::preloadImage(const std::string& url) {
    if (!url.empty()) {
        load(url, nullptr, true);
    }
}

Task<> WebSprite::load(std::string url, Ref<WebSprite> wantedBy, bool keep) {
    Picture& picture = pictureOf(url);
    picture.isKept |= keep;
    int request = ++picture.requests;
    Task<SpritePtr> loading = picture.loading;
    SpritePtr sprite = co_await loading;
    if (sprite && wantedBy && wantedBy->url_ == url) {
        wantedBy->setSprite(sprite);
    }
    co_await seconds(secondsUntilForgotten);
    auto known = pictures->find(url);
    if (known != pictures->end() && !known->second.isKept && known->second.requests == request) {
        pictures->erase(known);
    }
}

void WebSprite::setSprite(const SpritePtr& sprite) {
    if (auto* button = object().find<Button>()) {
        button->setSprite(sprite);
    } else if (auto* widget = object().find<SpriteWidget>()) {
        widget->setSprite(sprite);
    }
}

} // namespace game
