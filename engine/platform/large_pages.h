#pragma once

#include <sys/mman.h>
#include <cstdint>

// For a block that is not written yet. Getting it in small pages takes longer than unpacking a picture into it.
inline void askForLargePages([[maybe_unused]] void* block, [[maybe_unused]] std::size_t bytes) {
#ifdef MADV_HUGEPAGE
    constexpr std::uintptr_t largePage = 2 << 20;
    const auto start = reinterpret_cast<std::uintptr_t>(block), end = start + bytes;
    const auto first = (start + largePage - 1) / largePage * largePage;
    if (first + largePage <= end) madvise(reinterpret_cast<void*>(first), end - first, MADV_HUGEPAGE);
#endif
}
