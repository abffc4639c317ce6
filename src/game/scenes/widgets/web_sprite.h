#pragma once

#include "engine/objects/component.h"
#include "engine/ui/sprite_widget.h"
#include "game/fwd.h"

#include <memory>
#include <string>

namespace game {

// Shows pictures from the web in the sprite widget beside it. Each is downloaded once for all who want
// it, and forgotten a few seconds after the last has got it.
class WebSprite final : public Component {
public:
    static void describe(ComponentClass& c);

    bool putInCache = false; // what it shows stays, like preloaded pictures
    std::string defaultUrl;  // shown until the game asks for another one

    const std::string& spriteUrl() const { return url_; }
    // The old picture stays until the new one has come, or for good if it can't be had. Without an
    // address nothing comes any more.
    void setSpriteUrl(const std::string& url);

    // For a picture that will be wanted at once, and often: it stays.
    static void preloadImage(const std::string& url);

private:
    void onStart() override;
    static Task<> load(std::string url, Ref<WebSprite> wantedBy, bool keep);
    void setSprite(const std::shared_ptr<const Sprite>& sprite);

    std::string url_;
};

} // namespace game
