#pragma once

#include <optional>
#include <string>
#include <string_view>

// The part of a server's picture that a decoder may see: a few hundred bytes can unpack to gigabytes.
// Nothing unless the bytes are a PNG or a JPEG of at most 2048 x 2048 pixels, as their own header says,
// and of no more pixels than the caller has room for.
std::optional<std::string> safeToDecode(std::string_view bytes, std::size_t mostPixels = 2048 * 2048);
