/*
 * Checks how pictures are scaled, turned, read and captured from a camera. Small pictures whose
 * reds number their pixels make a result readable as a list of source places, with the lowest row
 * first. Files are built byte by byte or written to the player's folder before they are read, and
 * captures are compared by size and colour.
 */
#include "devtools/texture/screen_capture.h"
#include "devtools/texture/texture_files.h"
#include "engine/data/files.h"
#include "engine/draw/sprite.h"
#include "engine/platform/files.h"
#include "tests/devtools/toolkit.h"

using namespace texture;
using Transform = TextureTransformUtility;

namespace {
// The red of each pixel is ten times its place.
PixelsInfo numbered(int width, int height) {
    PixelsInfo made{{}, width, height};
    // Red has eight bits, so numbers stay distinct up to 26 pixels. The largest picture here has
    // 16 and ends at 150.
    for (int i = 0; i < width * height; ++i) made.pixels.push_back({std::uint8_t(10 * i)});
    return made;
}

std::vector<int> reds(const PixelsInfo& picture) {
    std::vector<int> all;
    for (Colour pixel : picture.pixels) all.push_back(pixel.r);
    return all;
}

struct Capture : Toolkit {};
}  // namespace

TEST(Textures, AreScaledAndTurned) {
    using enum Transform::ScaleType;
    struct Case {
        Transform::ScaleType type;
        Size from, to;
        std::vector<int> reds;
    };
    // Point picks source x * from / to: 4 to 2 takes columns 0 and 2. Bilinear steps by (from - 1)
    // / to: two rows scaled to two read rows 0 and 0.5, which gives 0 and 5. A width of 0 leaves
    // the picture as it was.
    for (auto& one : {Case{Point, {4, 4}, {2, 2}, {0, 20, 80, 100}}, Case{Bilinear, {3, 3}, {2, 2}, {0, 10, 30, 40}},
                      Case{Bilinear, {1, 2}, {2, 2}, {0, 0, 5, 5}}, Case{Point, {2, 1}, {0, 1}, {0, 10}}}) {
        auto picture = numbered(one.from.w, one.from.h);
        Transform::scaleTexture(one.type, picture, one.to.w, one.to.h);
        EXPECT_EQ(reds(picture), one.reds);
    }
    auto turned = Transform::rotatePixels(numbered(4, 2), 90);
    EXPECT_EQ(turned.width, 2);
    // The turn is anticlockwise: the left column, 0 below 40, becomes the lowest row and reads 40,
    // 0.
    EXPECT_EQ(reds(turned), (std::vector{40, 0, 50, 10, 60, 20, 70, 30}));
    EXPECT_EQ(Transform::rotatePixels(numbered(4, 4), 45).at(0, 0).a, 0);
}

TEST(Textures, AFileMustHoldWhatItsHeaderSays) {
    // Both sides get the same number, so their order in the header does not matter. Numbers are
    // stored lowest byte first. The answer is the count of pixel bytes, or -1 for a refused file.
    auto loads = [](std::uint32_t side, std::uint32_t metadata, std::size_t length, bool mipmap = false) {
        std::string file(100, 0);
        file.replace(0, 4, "PVR\3");
        for (auto [place, number] : {std::pair{24, side}, {28, side}, {48, metadata}})
            for (int i = 0; i < 4; ++i) file[place + i] = char(number >> 8 * i);
        auto read = TextureUtility::loadPVRTexture(file.substr(0, length), TextureFormat::RGBA32, mipmap, false);
        return read ? int(read->data.size()) : -1;
    };
    // The header takes 52 bytes, the metadata 4 and the 2 by 2 pixels 16, together 72. A mipmap
    // adds one pixel of 4 bytes, hence 76 and 20.
    EXPECT_EQ(loads(2, 4, 72), 16);
    EXPECT_EQ(loads(2, 4, 71), -1);
    EXPECT_EQ(loads(2, 4, 72, true), -1);
    EXPECT_EQ(loads(2, 4, 76, true), 20);
    EXPECT_EQ(loads(2, 0, 40), -1);
    EXPECT_EQ(loads(2, 1u << 31, 100), -1);
    // 2^31 * 2^31 pixels of 4 bytes are 2^64, which wraps to 0 in 64 bits and would seem to fit in
    // the file.
    EXPECT_EQ(loads(1u << 31, 0, 100), -1);
}

TEST(Textures, ComeFromTextAndTables) {
    auto picture = TextureUtility::createTextureFromBase64String(
        "iVBORw0KGgoAAAANSUhEUgAAAAEAAAACCAIAAAAW4yFwAAAAEElEQVR4nGPgYmBgEGFgAAAAigAfqLbIUgAAAABJRU5ErkJggg==");
    ASSERT_TRUE(picture);
    EXPECT_EQ(reds(*picture), (std::vector{20, 10})) << "the lower row first";
    EXPECT_EQ(PixelsInfo::of(picture->picture()), *picture);
    for (auto wrong : {"", "no base64!", "AAAA"}) EXPECT_FALSE(TextureUtility::createTextureFromBase64String(wrong));

    files::write(files::playerFolder() / "sizes.xml",
                 "<ArrayOfTextureMetadata><TextureMetadata><name>a</name><width>1</width></TextureMetadata>"
                 "<TextureMetadata><name>a</name><width>3</width><height>4</height></TextureMetadata>"
                 "</ArrayOfTextureMetadata>");
    assets::setFolder(files::playerFolder());
    // When a name comes twice, the later entry wins, and the missing height of the first does no
    // harm.
    EXPECT_EQ(TextureMetadata::loadTextureMetadataset("sizes.xml").at("a").width, 3);
    EXPECT_TRUE(TextureMetadata::loadTextureMetadataset("none.xml").empty());
}

TEST_F(Capture, ShowsOneObjectThroughAnyCamera) {
    view::resize({320, 180});
    // The main camera is noted before a second one exists, so that the check below can tell
    // whether a capture put another in its place.
    Camera* main = Camera::main();
    auto& red = make<Sprite>("red", {100, 1});
    red.size = {216, 108};
    red.colour = {255, 0, 0};
    auto& capture = make<ScreenCaptureController>();
    EXPECT_EQ(capture.capture().width, 320);

    capture.captureCamera = make<Camera>("far", {100, 0});
    capture.captureCamera->setEnabled(false);
    capture.captureArea = red.object();
    capture.useFixedTextureWidth = true;
    capture.fixedTextureWidth = 72;
    auto picture = capture.capture();
    EXPECT_EQ(picture.width, 72);
    EXPECT_EQ(picture.height, 36);
    // The area is 216 by 108, so a width of 72 gives a height of 36. That every pixel is red shows
    // that the crop meets the object's edges exactly.
    EXPECT_EQ(std::ranges::count(picture.pixels, red.colour), 72 * 36);
    EXPECT_EQ(Camera::main(), main);
    EXPECT_EQ(view::screen(), (Vec2{320, 180}));

    red.object().position = {};
    // The picture arrives in a later frame, after the call has returned, so the result is shared
    // with the running capture. Its width is not fixed: a view 180 high instead of 1080 shrinks
    // 216 to 36.
    auto later = std::make_shared<PixelsInfo>();
    capture.start(ScreenshotUtility::captureScreenshot(main, capture.getCropBounds(), later));
    frames();
    EXPECT_EQ(later->width, 36);
}
