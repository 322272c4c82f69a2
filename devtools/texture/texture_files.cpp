/*
 * Reads textures, and records about them, out of bytes and files. The PVR reader checks the
 * header, the sides and the length of the data before it copies the pixels, still packed, into a
 * `RawTexture`. Base64 text is turned into bytes, read as a picture and converted to `PixelsInfo`.
 * The metadata come from an XML file and are kept by name.
 */
#include "devtools/texture/texture_files.h"

#include "engine/data/xml.h"

namespace texture {

static std::uint32_t numberAt(std::string_view bytes, std::size_t place) {
    std::uint32_t number = 0;
    // The lowest byte comes first in the file: 34 12 00 00 in hex gives 0x1234. Without the cast,
    // a negative char would spread its sign over the higher bits.
    for (int i = 3; i >= 0; --i) number = number << 8 | static_cast<std::uint8_t>(bytes[place + i]);
    return number;
}

static std::uint64_t bytesOf(TextureFormat format, std::uint64_t width, std::uint64_t height) {
    // The packed formats count whole blocks or a least size: 5 x 4 pixels in ETC_RGB4 take 2
    // blocks of 8 bytes, and 8 x 8 in PVRTC_2 count as 16 x 8, which makes 32 bytes.
    switch (format) {
    case TextureFormat::Alpha8: return width * height;
    case TextureFormat::RGB24: return width * height * 3;
    case TextureFormat::RGBA32: return width * height * 4;
    case TextureFormat::PVRTC_2: return std::max<std::uint64_t>(width, 16) * std::max<std::uint64_t>(height, 8) / 4;
    case TextureFormat::PVRTC_4: return std::max<std::uint64_t>(width, 8) * std::max<std::uint64_t>(height, 8) / 2;
    case TextureFormat::ETC_RGB4: return (width + 3) / 4 * ((height + 3) / 4) * 8;
    }
    return 0;
}

// A file of version 3: a header, metadata of a length that the header gives, then the pixels.
std::optional<RawTexture> TextureUtility::loadPVRTexture(std::string_view bytes, TextureFormat format, bool mipmap,
                                                         bool linear) {
    constexpr std::size_t header = 52, largestSide = 16384;
    if (bytes.size() < header || !bytes.starts_with("PVR\3")) return std::nullopt;
    std::uint32_t height = numberAt(bytes, 24), width = numberAt(bytes, 28), metadata = numberAt(bytes, 48);
    // The subtraction can't wrap round, since the length was compared with the header first.
    if (width < 1 || height < 1 || width > largestSide || height > largestSide || metadata > bytes.size() - header)
        return std::nullopt;
    std::uint64_t needed = bytesOf(format, width, height);
    // Each level halves both sides, down to 1 x 1: 8 x 4 in RGBA32 needs 128 + 32 + 8 + 4 = 172
    // bytes.
    for (int level = 1; mipmap && std::max(width, height) >> level; ++level)
        needed += bytesOf(format, std::max(width >> level, 1u), std::max(height >> level, 1u));
    std::string_view data = bytes.substr(header + metadata);
    if (data.size() < needed) return std::nullopt;
    return RawTexture{int(width), int(height), format, mipmap, linear, std::string(data)};
}

static std::optional<std::string> decodeBase64(std::string_view text) {
    constexpr std::string_view digits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    std::string bytes;
    unsigned held = 0, bits = 0;
    for (char letter : text.substr(0, text.find_last_not_of("= \t\r\n") + 1)) {
        if (std::isspace(static_cast<unsigned char>(letter))) continue;
        std::size_t digit = digits.find(letter);
        if (digit == digits.npos) return std::nullopt;
        // A letter brings 6 bits, and a byte leaves once 8 are held: TWE brings 18 bits, which
        // give Ma, and the last 2 are dropped. Bits already used are cut off by the cast.
        held = held << 6 | digit;
        bits += 6;
        if (bits < 8) continue;
        bits -= 8;
        bytes += static_cast<char>(held >> bits);
    }
    return bytes;
}

std::optional<PixelsInfo> TextureUtility::createTextureFromBase64String(std::string_view text) {
    auto bytes = decodeBase64(text);
    auto picture = bytes ? Picture::read(*bytes) : std::nullopt;
    return picture ? std::optional(PixelsInfo::of(*picture)) : std::nullopt;
}

std::map<std::string, TextureMetadata> TextureMetadata::loadTextureMetadataset(const std::string& path) {
    std::map<std::string, TextureMetadata> all;
    XmlFile file(path);
    for (auto record : file.root().children("TextureMetadata")) {
        std::string name = record.child_value("name");
        // Assigning overwrites a record of the same name, where inserting would keep the first.
        all[name] = {name, record.child("width").text().as_int(), record.child("height").text().as_int()};
    }
    return all;
}

}  // namespace texture
