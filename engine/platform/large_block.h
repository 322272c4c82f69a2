#pragma once

#include <sys/mman.h>
#include <cstdint>
#include <vector>

// All zero. Asks the system for its large pages: getting small ones takes longer than unpacking a picture into them.
template <class T>
std::vector<T> largeBlock(std::size_t count) {
    std::vector<T> block;
    block.reserve(count);
#ifdef MADV_HUGEPAGE
    constexpr std::uintptr_t largePage = 2 << 20;
    const auto start = reinterpret_cast<std::uintptr_t>(block.data());
    const auto first = (start + largePage - 1) / largePage * largePage, end = start + count * sizeof(T);
    if (first + largePage <= end) madvise(reinterpret_cast<void*>(first), end - first, MADV_HUGEPAGE);
#endif
    block.resize(count);
    return block;
}
