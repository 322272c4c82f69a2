/*
 * Checks what safeToDecode() lets through to a decoder: it gives back bytes to decode, or nothing.
 * png() and jpeg() make the samples by saving a picture in the player's folder and reading the
 * file back; each call overwrites the file of the one before.
 */
#include "engine/platform/foreign_picture.h"
#include "engine/platform/files.h"
#include "engine/platform/picture.h"

#include <SDL_image.h>

using namespace std::string_literals;

static std::string png(Size size) {
    const auto file = files::playerFolder() / "a.png";
    Picture{size}.save(file);
    return *files::read(file);
}

static std::string jpeg(Size size) {
    const auto file = files::playerFolder() / "a.jpg";
    SDL_Surface* pixels = SDL_CreateRGBSurfaceWithFormat(0, size.w, size.h, 24, SDL_PIXELFORMAT_RGB24);
    IMG_SaveJPG(pixels, file.c_str(), 80);
    SDL_FreeSurface(pixels);
    return *files::read(file);
}

TEST(ForeignPicture, OnlySmallPngsAndJpegsReachADecoder) {
    for (auto& bytes : {png({2048, 3}), jpeg({2048, 3})}) EXPECT_EQ(Picture::read(bytes).value().size, (Size{2048, 3}));

    std::string manyScans = jpeg({8, 8});
    // FF DA is the marker that starts a scan in a JPEG. A tiny picture with a thousand of them
    // could cost a decoder far more work than its size suggests.
    for (int i = 0; i < 1000; ++i) manyScans += "\xFF\xDA";
    // A side of 2048 is the most that is taken, so 2049 must fail in either direction and format.
    const std::string refused[] = {png({2049, 1}),
                                   png({1, 2049}),
                                   jpeg({2049, 1}),
                                   jpeg({1, 2049}),
                                   manyScans,
                                   png({8, 8}).substr(0, 14),
                                   jpeg({8, 8}).substr(0, 30),
                                   "",
                                   "<svg width='20000' height='20000'/>"};
    for (auto& bytes : refused) EXPECT_FALSE(safeToDecode(bytes)) << &bytes - refused;
}

TEST(ForeignPicture, PackedTextsAreNeverUnpacked) {
    // A PNG starts with 8 bytes of signature and a header chunk of 25: length 4, type 4, data 13,
    // checksum 4.
    constexpr std::size_t afterHeader = 33;
    std::string bytes = png({8, 8});
    // A chunk is length, type, data and checksum: here 4, zTXt, "bomb" and "sum!". The s at the
    // end keeps the zero bytes in the string.
    bytes.insert(afterHeader, "\0\0\0\4zTXtbombsum!"s);
    EXPECT_EQ(safeToDecode(bytes).value().find("bomb"), std::string::npos);
    EXPECT_TRUE(Picture::read(bytes));
}
