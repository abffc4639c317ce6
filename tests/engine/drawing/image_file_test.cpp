/*
 * Checks reading and writing of pictures: PNG files, SVG drawings and the packed form of an Image.
 * Pictures go through a round trip and must come back with the same pixels, while cut, oversized
 * or foreign input must give an empty optional. Writing to an impossible place throws instead, as
 * there is no result that could be empty.
 */
#include "engine/drawing/image_file.h"

#include "engine/services/files.h"

#include <filesystem>

#include <gtest/gtest.h>

using namespace engine;

namespace {

// Goes through a real file, since `writePng` takes a path; the file is removed before the bytes
// are returned.
std::string pngOf(const Image& image) {
    std::string path = testing::TempDir() + "image_file_test.png";
    writePng(image, path);
    std::string file = DiskFiles().read(path).value();
    std::filesystem::remove(path);
    return file;
}

TEST(ImageFileTest, PngKeepsEveryPixel) {
    Image image(3, 2);
    for (std::size_t i = 0; i < image.pixels.size(); ++i) {
        // The 24 bytes run from 5 to 235 without repeating, so swapped channels or rows would
        // show. Alpha varies as well.
        image.pixels[i] = static_cast<std::uint8_t>(10 * i + 5);
    }
    std::string file = pngOf(image);
    std::optional<Image> read = decodeImage(file);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->width, 3);
    EXPECT_EQ(read->height, 2);
    EXPECT_EQ(read->pixels, image.pixels);

    // Nothing at all, an end within the header and an end within the pixels.
    for (std::size_t length : {std::size_t(0), std::size_t(20), file.size() / 2}) {
        EXPECT_FALSE(decodeImage(std::string_view(file).substr(0, length))) << length;
    }
    EXPECT_THROW(writePng(image, "/no/such/folder.png"), std::runtime_error);
}

TEST(ImageFileTest, AClaimOfTooManyPixelsIsRefusedUnread) {
    std::string png = pngOf(Image(1, 1));
    // Bytes 16 to 23 of a PNG hold width and height, highest byte first. Both now claim 65535,
    // over four billion pixels, in a file of a few bytes.
    png.replace(16, 8, std::string("\0\0\xff\xff\0\0\xff\xff", 8));
    EXPECT_FALSE(decodeImage(png));
    EXPECT_FALSE(drawSvg("<svg width=\"99999\" height=\"99999\"></svg>"));
}

TEST(ImageFileTest, DrawingsHaveTheAskedScale) {
    std::string_view drawing = "<?xml version=\"1.0\"?>\n"
                               "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"4\" height=\"2\">"
                               "<rect width=\"2\" height=\"2\" fill=\"#ff0000\"/></svg>";
    std::optional<Image> image = drawSvg(drawing, 3);
    ASSERT_TRUE(image);
    EXPECT_EQ(image->width, 12);
    EXPECT_EQ(image->height, 6);
    // Three times 4 by 2 is 12 by 6. The red half covers x from 0 to 5, so 2 lies within it and 9
    // in the empty half.
    const std::uint8_t* left = image->at(2, 3);
    EXPECT_EQ(std::vector<int>(left, left + 4), (std::vector<int>{255, 0, 0, 255}));
    EXPECT_EQ(image->at(9, 3)[3], 0);
    // This would be 0.4 by 0.2 pixels, yet it must still give an image.
    EXPECT_TRUE(drawSvg(drawing, 0.1f)) << "a small thing far away";
    EXPECT_FALSE(drawSvg("no drawing"));
}

TEST(ImageFileTest, WhatADrawingLosesIsNamed) {
    const std::pair<const char*, const char*> cases[] = {
        {"<?xml version=\"1.0\"?><svg><!-- a leaf --><g><path d=\"M0 0\"/></g></svg>", ""},
        {"<svg><text>a</text></svg>", "<text>"},
        {"<svg><g clip-path=\"url(#a)\"/></svg>", "clip-path"},
        {"<svg><linearGradient id=\"a\" x2=\"1\"/></svg>", "a gradient that isn't in user space"},
    };
    for (const auto& [drawing, fault] : cases) {
        // An empty fault means that nothing is lost: the XML header, comments, groups and paths
        // are fine.
        EXPECT_EQ(svgFault(drawing), fault) << drawing;
    }
}

TEST(ImageFileTest, PackingKeepsEveryPixel) {
    Image image(40, 30);
    for (std::size_t i = 0; i < image.pixels.size(); ++i) { // steps of every size, and a long run
        // The squares wrap around in a byte and so give changing steps; then runs of 40 equal
        // bytes from 50 to 99; then 800 bytes of 9.
        image.pixels[i] = static_cast<std::uint8_t>(i < 2000 ? i * i / 7 : i < 4000 ? i / 40 : 9);
    }
    std::string packed = packImage(image);
    std::optional<Image> read = unpackImage(packed);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->width, 40);
    EXPECT_EQ(read->pixels, image.pixels);
    EXPECT_FALSE(unpackImage(std::string_view(packed).substr(0, packed.size() / 2)));
}

} // namespace
