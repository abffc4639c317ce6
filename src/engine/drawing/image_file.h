#pragma once

#include "engine/drawing/image.h"

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// How many pixels a picture may have. It is checked before anything is decoded: a file of a few
// bytes can claim to be larger than the memory.
constexpr int maxImagePixels = 4096 * 4096;

// The size that a PNG, JPEG or SVG file names, without decoding it; 0 when it is none of them or
// too large.
struct ImageSize {
    int width = 0;
    int height = 0;
};
ImageSize measureImage(std::string_view file);

// The picture in a PNG or JPEG file; nothing when it is none, is damaged or too large. May be
// called on any thread.
std::optional<Image> decodeImage(std::string_view file);

// A drawing made of shapes, at `scale` times the size that it names. For our own files, not for
// what comes from the network.
std::optional<Image> drawSvg(std::string_view file, float scale = 1);

// What a drawing has that `drawSvg` would leave out or draw wrongly, or nothing.
std::string svgFault(std::string_view file);

// Without loss, and quicker than PNG: for what only this program reads again. Nothing when the text
// is damaged.
std::string packImage(const Image& image);
std::optional<Image> unpackImage(std::string_view packed);

// Throws when the file can't be written.
void writePng(const Image& image, const std::string& path);

} // namespace engine
