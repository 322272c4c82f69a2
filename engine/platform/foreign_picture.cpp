#include "engine/platform/foreign_picture.h"

namespace {

constexpr std::string_view pngStart = "\x89PNG\r\n\x1A\n", jpegStart = "\xFF\xD8";

// The highest byte comes first. What lies beyond the end counts as 0.
std::size_t numberAt(std::string_view bytes, std::size_t place, std::size_t length) {
    std::size_t number = 0;
    for (std::size_t i = place; i < place + length; ++i)
        number = number << 8 | (i < bytes.size() ? static_cast<unsigned char>(bytes[i]) : 0);
    return number;
}

bool fits(std::size_t width, std::size_t height, std::size_t mostPixels) {
    constexpr std::size_t longestSide = 2048;
    return width > 0 && height > 0 && width <= longestSide && height <= longestSide && width * height <= mostPixels;
}

// Only the chunks that hold pixels are kept: texts and colour profiles are packed too.
std::optional<std::string> safePng(std::string_view bytes, std::size_t mostPixels) {
    std::string kept(pngStart);
    bytes.remove_prefix(pngStart.size());
    if (bytes.size() < 16 || bytes.substr(4, 4) != "IHDR") return std::nullopt;
    if (!fits(numberAt(bytes, 8, 4), numberAt(bytes, 12, 4), mostPixels)) return std::nullopt;

    constexpr std::size_t frame = 12;  // length, kind and checksum of a chunk
    while (bytes.size() >= frame) {
        const std::string_view chunk = bytes.substr(0, frame + numberAt(bytes, 0, 4)), kind = bytes.substr(4, 4);
        if (kind == "IHDR" || kind == "PLTE" || kind == "tRNS" || kind == "IDAT" || kind == "IEND") kept += chunk;
        bytes.remove_prefix(chunk.size());
    }
    return kept;
}

// Each scan goes over all pixels again, however few bytes it has. Cameras and editors write a dozen at most.
bool hasFewScans(std::string_view jpeg) {
    int scans = 0;
    for (std::size_t at = 0; (at = jpeg.find("\xFF\xDA", at)) != jpeg.npos; ++at) ++scans;
    return scans <= 32;
}

bool isSafeJpeg(std::string_view bytes, std::size_t mostPixels) {
    for (std::size_t at = jpegStart.size(); numberAt(bytes, at, 1) == 0xFF;) {
        const std::size_t kind = numberAt(bytes, at + 1, 1);
        const bool tellsSize = kind >= 0xC0 && kind <= 0xC2;
        if (tellsSize)
            return fits(numberAt(bytes, at + 7, 2), numberAt(bytes, at + 5, 2), mostPixels) && hasFewScans(bytes);
        const bool isTable = kind == 0xC4 || kind == 0xDB || kind == 0xDD;
        const bool isRemark = (kind >= 0xE0 && kind <= 0xEF) || kind == 0xFE;
        if (!isTable && !isRemark) return false;
        at += 2 + numberAt(bytes, at + 2, 2);
    }
    return false;
}

}  // namespace

std::optional<std::string> safeToDecode(std::string_view bytes, std::size_t mostPixels) {
    if (bytes.starts_with(pngStart)) return safePng(bytes, mostPixels);
    if (bytes.starts_with(jpegStart) && isSafeJpeg(bytes, mostPixels)) return std::string(bytes);
    return std::nullopt;
}
