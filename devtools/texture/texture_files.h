#pragma once

#include "devtools/texture/pixels.h"

#include <map>

namespace texture {

enum class TextureFormat { Alpha8, RGB24, RGBA32, PVRTC_2, PVRTC_4, ETC_RGB4 };

// Data as a graphics card takes them, not unpacked.
struct RawTexture {
    int width = 0, height = 0;
    TextureFormat format{};
    bool mipmap = false, linear = false;
    std::string data;
};

// All of these take bytes from outside, and give nothing for bytes that are not what they claim to be.
struct TextureUtility {
    static std::optional<RawTexture> loadPVRTexture(std::string_view bytes, TextureFormat format, bool mipmap,
                                                    bool linear);
    static std::optional<PixelsInfo> createTextureFromBase64String(std::string_view text);  // of a PNG or JPEG
    // A failed download leaves no picture, or a stand-in of 8 x 8.
    static bool isInvalidWWWTexture(const PixelsInfo* texture) {
        return !texture || (texture->width == 8 && texture->height == 8);
    }
};

struct TextureMetadata {
    std::string name;
    int width = 0, height = 0;

    // From a file below assets/. Of two records with one name the later one holds.
    static std::map<std::string, TextureMetadata> loadTextureMetadataset(const std::string& path);
};

}  // namespace texture
