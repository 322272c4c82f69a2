#pragma once

#include <bit>
#include <cstdint>

// The numbers of the published MS-NRBF format that say what comes next in a file.
namespace nrbf {

static_assert(std::endian::native == std::endian::little, "numbers are read and written as they lie in memory");

enum class Record : std::uint8_t {
    Header = 0,
    ObjectOfKnownClass = 1,
    ObjectOfSystemClass = 4,
    ObjectOfClass = 5,
    Text = 6,
    AnyArray = 7,
    Primitive = 8,
    Reference = 9,
    Null = 10,
    End = 11,
    Library = 12,
    FewNulls = 13,
    ManyNulls = 14,
    PrimitiveArray = 15,
    ObjectArray = 16,
    TextArray = 17,
};

// What a member, or an item of an array, is declared as.
enum class Declared : std::uint8_t {
    Primitive,
    Text,
    Object,
    SystemClass,
    Class,
    ObjectArray,
    TextArray,
    PrimitiveArray
};

enum class Primitive : std::uint8_t {
    None = 0,
    Bool = 1,
    Byte = 2,
    Char = 3,
    Decimal = 5,
    Double = 6,
    Int16 = 7,
    Int32 = 8,
    Int64 = 9,
    SByte = 10,
    Float = 11,
    TimeSpan = 12,
    DateTime = 13,
    UInt16 = 14,
    UInt32 = 15,
    UInt64 = 16,
};

}  // namespace nrbf
