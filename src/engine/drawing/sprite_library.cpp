#include "engine/drawing/sprite_library.h"

#include "engine/drawing/drawing_cache.h"
#include "engine/drawing/image_file.h"
#include "engine/drawing/sprite_preparation.h"
#include "engine/objects/field_kinds.h"
#include "engine/scenes/layout_builder.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/values/log.h"
#include "engine/values/ordered_map.h"
#include "engine/values/own_json.h"
#include "engine/values/process_value.h"

#include <fmt/format.h>

#include <string>

namespace engine {

namespace {

struct Library {
    OrderedMap<std::string, std::shared_ptr<const Sprite>> sprites;
    OrderedMap<std::string, OrderedMap<std::string, SpriteOptions>> folders;
    bool preparesAhead = false;
};
ProcessValue<Library> library;

struct OptionsReader : FieldReader {
    Object& findObject(std::string_view) override { throw FieldError("no objects here"); }
};

std::vector<int> list(const JsonValue& value, std::size_t length) {
    OptionsReader reader;
    std::vector<int> numbers;
    readField(numbers, value, reader);
    return numbers.size() == length ? numbers
                                    : throw FieldError(fmt::format("must be {} numbers", length));
}

SpriteOptions readOptions(const JsonValue& value, SpriteOptions options) {
    OptionsReader reader;
    for (const auto& [key, given] : detail::readMap(value)) {
        if (key == "border") {
            std::vector<int> edges = list(given, 4);
            options.border = {edges[0], edges[1], edges[2], edges[3]};
        } else if (key == "pixelsPerUnit") {
            readField(options.pixelsPerUnit, given, reader);
        } else if (key == "atlas") {
            readField(options.atlas, given, reader);
        } else if (key == "shown") {
            readField(options.shown, given, reader);
        } else if (key == "sharpest") {
            readField(options.sharpest, given, reader);
        } else {
            throw FieldError(key, "there is no such option");
        }
    }
    return options;
}

const OrderedMap<std::string, SpriteOptions>& optionsOf(const std::string& folder) {
    auto found = library->folders.find(folder);
    if (found != library->folders.end()) {
        return found->second;
    }
    OrderedMap<std::string, SpriteOptions>& options = library->folders[folder];
    std::string name = "sprites/" + folder + "sprites";
    if (OptionalText text = platform().resources->readText(name)) {
        try {
            const JsonValue file = parseOwnJson(*text);
            for (const auto& [sprite, given] : detail::readMap(file)) {
                auto common = options.find("*");
                options.set(sprite, readOptions(given, common == options.end() ? SpriteOptions()
                                                                               : common->second));
            }
        } catch (const std::exception& failure) {
            logError(fmt::format("{}.json: {}", name, failure.what()));
        }
    }
    return options;
}

std::shared_ptr<const Sprite> load(const std::string& name, bool standsAlone = false) {
    std::size_t slash = name.rfind('/');
    std::string folder = slash == std::string::npos ? "" : name.substr(0, slash + 1);
    for (const char* ending : {".png", ".svg"}) { // drawn by hand or with scripts
        std::string file = "sprites/" + name + ending;
        OptionalText content = platform().resources->read(file);
        if (!content) {
            continue;
        }
        ImageSize size = measureImage(*content);
        if (size.width == 0) {
            logError(fmt::format("{} is no picture", file));
            return nullptr;
        }
        const OrderedMap<std::string, SpriteOptions>& options = optionsOf(folder);
        auto own = options.find(name.substr(folder.size()));
        own = own == options.end() ? options.find("*") : own;
        auto pixels = [file, size, resources = platform().resources,
                       cache = platform().cacheFolder](float scale) {
            OptionalText again = resources->read(file);
            std::optional<Image> image;
            if (again) {
                image = file.ends_with(".svg") ? drawSvgOnce(*again, scale, cache)
                                               : decodeImage(*again);
            }
            if (!image) {
                logError(fmt::format("{} can't be decoded", file));
            }
            return image.value_or(Image(size.width, size.height));
        };
        SpriteOptions given = own == options.end() ? SpriteOptions() : own->second;
        given.standsAlone = standsAlone;
        return std::make_shared<Sprite>(name, size.width, size.height, pixels, std::move(given));
    }
    return nullptr;
}

} // namespace

void prepareSpritesAhead() { library->preparesAhead = true; }
bool areSpritesPreparedAhead() { return library->preparesAhead; }

std::shared_ptr<const Sprite> findSprite(std::string_view name) {
    auto found = library->sprites.find(name);
    if (found != library->sprites.end()) {
        return found->second;
    }
    std::shared_ptr<const Sprite> sprite = load(std::string(name));
    library->sprites.set(name, sprite);
    if (sprite && library->preparesAhead) {
        sprite->prepareAhead();
    }
    return sprite;
}

void forgetUnseenSprites() {
    OrderedMap<std::string, std::shared_ptr<const Sprite>> kept;
    for (const auto& [name, sprite] : library->sprites) {
        if (!sprite || sprite.use_count() > 1 || sprite->isPacked()) {
            kept.set(name, sprite);
        }
    }
    library->sprites = std::move(kept);
}

void unpackSprites() {
    OrderedMap<std::string, std::shared_ptr<const Sprite>> held;
    for (const auto& [name, sprite] : library->sprites) {
        bool isCommon = sprite && sprite->isInCommonAtlas();
        if (isCommon && sprite.use_count() == 1) {
            continue; // nobody shows it any more
        }
        if (isCommon) {
            sprite->unpack();
        }
        held.set(name, sprite);
    }
    library->sprites = std::move(held);
}

std::vector<std::string> checkSprites() {
    std::vector<std::string> faults;
    for (const std::string& file : platform().resources->list("sprites")) {
        if (file.ends_with(".svg")) {
            std::string fault = svgFault(*platform().resources->read(file));
            if (!fault.empty()) {
                faults.push_back(file + ": can't draw " + fault);
            }
        }
    }
    return faults;
}

std::shared_ptr<const Sprite> openSprite(std::string_view name) {
    return load(std::string(name), true);
}

Task<std::shared_ptr<const Sprite>> loadSprite(std::string name) {
    std::shared_ptr<const Sprite> sprite = openSprite(name);
    if (sprite && library->preparesAhead) {
        Task<> preparing = sprite->prepare();
        co_await preparing;
    }
    co_return sprite;
}

std::shared_ptr<const Sprite> FieldKind<std::shared_ptr<const Sprite>>::read(const JsonValue& value,
                                                                             FieldReader& reader) {
    if (value.isNothing()) {
        return nullptr;
    }
    const std::string& name = detail::readText(value);
    std::shared_ptr<const Sprite> sprite = findSprite(name);
    if (!sprite) {
        throw FieldError(fmt::format("there is no picture \"{}\"", name));
    }
    if (auto* builder = dynamic_cast<LayoutBuilder*>(&reader)) {
        builder->pictures.push_back(sprite);
    }
    return sprite;
}

} // namespace engine
