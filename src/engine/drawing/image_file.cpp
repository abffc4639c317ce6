#include "engine/drawing/image_file.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <cstring>
#include <memory>
#include <stdexcept>

#include <SDL2/SDL_image.h>

namespace engine {

namespace {

const std::string packedEnd("\0\0\0\0\0\0\0\1", 8);

struct Free {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
    void operator()(SDL_RWops* reader) const { SDL_RWclose(reader); }
};
using Surface = std::unique_ptr<SDL_Surface, Free>;
using Reader = std::unique_ptr<SDL_RWops, Free>;

struct Size {
    double width = 0;
    double height = 0;
    bool isAllowed() const { return width >= 1 && height >= 1 && width * height <= maxImagePixels; }
};

int numberAt(std::string_view file, std::size_t at, int bytes) {
    int number = 0;
    for (int i = 0; i < bytes; ++i, ++at) {
        number = number << 8 | (at < file.size() ? static_cast<unsigned char>(file[at]) : 0);
    }
    return number;
}

constexpr std::string_view pngStart = "\x89PNG\r\n\x1a\n";
constexpr std::string_view jpegStart = "\xff\xd8";

Size pngSize(std::string_view file) {
    return {double(numberAt(file, 16, 4)), double(numberAt(file, 20, 4))};
}

// Walks the segments up to the one that begins the frame.
Size jpegSize(std::string_view file) {
    for (std::size_t at = 2; at + 9 < file.size();) {
        int marker = numberAt(file, at, 2);
        if (marker == 0xffff) { // padding
            ++at;
            continue;
        }
        bool isFrame = marker >= 0xffc0 && marker <= 0xffcf && marker != 0xffc4 &&
                       marker != 0xffc8 && marker != 0xffcc;
        if (isFrame) {
            return {double(numberAt(file, at + 7, 2)), double(numberAt(file, at + 5, 2))};
        }
        at += 2 + static_cast<std::size_t>(numberAt(file, at + 2, 2));
    }
    return {};
}

// The number that follows the attribute's name in the opening tag.
double svgNumber(std::string_view tag, std::string_view attribute) {
    std::size_t at = tag.find(attribute);
    if (at == std::string_view::npos) {
        return 0;
    }
    double number = 0;
    std::string_view rest = tag.substr(at + attribute.size());
    std::from_chars(rest.data(), rest.data() + rest.size(), number);
    return number;
}

// The size that the drawing names, in whole pixels at that scale, and at least one.
Size svgSize(std::string_view file, float scale) {
    std::size_t start = file.find("<svg");
    if (start == std::string_view::npos) {
        return {};
    }
    std::string_view tag = file.substr(start, file.find('>', start) - start);
    auto pixels = [&](std::string_view attribute) {
        double named = svgNumber(tag, attribute);
        return named > 0 ? std::max(1.0, std::round(named * scale)) : 0;
    };
    return {pixels(" width=\""), pixels(" height=\"")};
}

std::optional<Image> toImage(Surface surface) {
    Surface plain(surface ? SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0)
                          : nullptr);
    if (!plain) {
        return std::nullopt;
    }
    Image image(plain->w, plain->h);
    for (int y = 0; y < image.height; ++y) {
        const auto* row = static_cast<const std::uint8_t*>(plain->pixels) + y * plain->pitch;
        std::memcpy(image.at(0, y), row, static_cast<std::size_t>(image.width) * 4);
    }
    return image;
}

Reader readerOf(std::string_view file) {
    return Reader(SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())));
}

} // namespace

ImageSize measureImage(std::string_view file) {
    Size size = file.starts_with(pngStart)    ? pngSize(file)
                : file.starts_with(jpegStart) ? jpegSize(file)
                                              : svgSize(file, 1);
    return size.isAllowed() ? ImageSize{static_cast<int>(size.width), static_cast<int>(size.height)}
                            : ImageSize();
}

std::optional<Image> decodeImage(std::string_view file) {
    // Two threads must not begin this together.
    [[maybe_unused]] static const int ready = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
    bool isPng = file.starts_with(pngStart);
    bool isJpeg = file.starts_with(jpegStart);
    Size size = isPng ? pngSize(file) : isJpeg ? jpegSize(file) : Size();
    if (!size.isAllowed()) {
        return std::nullopt;
    }
    return toImage(Surface(IMG_LoadTyped_RW(readerOf(file).get(), 0, isPng ? "PNG" : "JPG")));
}

std::optional<Image> drawSvg(std::string_view file, float scale) {
    Size size = svgSize(file, scale);
    if (!size.isAllowed()) {
        return std::nullopt;
    }
    return toImage(Surface(IMG_LoadSizedSVG_RW(readerOf(file).get(), static_cast<int>(size.width),
                                               static_cast<int>(size.height))));
}

std::string svgFault(std::string_view file) {
    constexpr std::string_view known[] = {
        "svg",  "defs",     "g",       "path",           "rect",           "circle", "ellipse",
        "line", "polyline", "polygon", "linearGradient", "radialGradient", "stop",   "title"};
    constexpr std::string_view unknown[] = {" clip-path=", " mask=", " filter=", " class="};
    for (std::size_t at = file.find('<'); at < file.size(); at = file.find('<', at + 1)) {
        std::string_view tag = file.substr(at + 1, file.find('>', at) - at - 1);
        std::string_view name = tag.substr(0, tag.find_first_of(" \n\t/"));
        if (name.empty() || name[0] == '?' || name[0] == '!') {
            continue;
        }
        if (std::find(std::begin(known), std::end(known), name) == std::end(known)) {
            return "<" + std::string(name) + ">";
        }
        for (std::string_view attribute : unknown) {
            if (tag.find(attribute) != std::string_view::npos) {
                return std::string(attribute.substr(1, attribute.size() - 2));
            }
        }
        if (name.ends_with("Gradient") && tag.find("userSpaceOnUse") == std::string_view::npos) {
            return "a gradient that isn't in user space";
        }
    }
    return "";
}

// The "quite OK image format", which the library can only read.
std::string packImage(const Image& image) {
    using Pixel = std::array<std::uint8_t, 4>;
    std::string packed = "qoif";
    auto put = [&packed](int byte) { packed += static_cast<char>(byte); };
    for (int size : {image.width, image.height}) {
        for (int shift = 24; shift >= 0; shift -= 8) {
            put(size >> shift);
        }
    }
    packed += std::string("\4\0", 2); // channels, colour space
    std::array<Pixel, 64> seen{};
    Pixel last{0, 0, 0, 255};
    int run = 0;
    auto endRun = [&] {
        if (run > 0) {
            put(0xc0 | (run - 1));
            run = 0;
        }
    };
    for (std::size_t i = 0; i < image.pixels.size(); i += 4) {
        Pixel now{image.pixels[i], image.pixels[i + 1], image.pixels[i + 2], image.pixels[i + 3]};
        if (now == last) {
            if (++run == 62) {
                endRun();
            }
            continue;
        }
        endRun();
        std::size_t place = (now[0] * 3u + now[1] * 5u + now[2] * 7u + now[3] * 11u) % 64;
        auto step = [&](std::size_t c) { return static_cast<std::int8_t>(now[c] - last[c]); };
        int red = step(0);
        int green = step(1);
        int blue = step(2);
        auto within = [](int value, int low, int high) { return value >= low && value <= high; };
        if (seen[place] == now) {
            put(static_cast<int>(place));
        } else if (now[3] != last[3]) {
            put(0xff);
            packed.append(now.begin(), now.end());
        } else if (within(red, -2, 1) && within(green, -2, 1) && within(blue, -2, 1)) {
            put(0x40 | (red + 2) << 4 | (green + 2) << 2 | (blue + 2));
        } else if (within(green, -32, 31) && within(red - green, -8, 7) &&
                   within(blue - green, -8, 7)) {
            put(0x80 | (green + 32));
            put((red - green + 8) << 4 | (blue - green + 8));
        } else {
            put(0xfe);
            packed.append(now.begin(), now.end() - 1);
        }
        seen[place] = last = now;
    }
    endRun();
    return packed + packedEnd;
}

std::optional<Image> unpackImage(std::string_view packed) {
    Size size{double(numberAt(packed, 4, 4)), double(numberAt(packed, 8, 4))};
    if (!packed.starts_with("qoif") || !packed.ends_with(packedEnd) || !size.isAllowed()) {
        return std::nullopt;
    }
    return toImage(Surface(IMG_LoadTyped_RW(readerOf(packed).get(), 0, "QOI")));
}

void writePng(const Image& image, const std::string& path) {
    Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(image.at(0, 0)),
                                                       image.width, image.height, 32,
                                                       image.width * 4, SDL_PIXELFORMAT_RGBA32));
    if (!surface || IMG_SavePNG(surface.get(), path.c_str()) != 0) {
        throw std::runtime_error("Can't write " + path + ": " + SDL_GetError());
    }
}

} // namespace engine
