#pragma once

#include "engine/data/type.h"

#include <filesystem>
#include <optional>

// Described records as XML that is no asset: a server's answer, a tool's output. The root has the name of the type.

bool fromXml(std::string_view text, const TypeInfo& type, void* record);
bool writeXml(const TypeInfo& type, const void* record, const std::filesystem::path& file);

// Nothing, and a line in the log, if the text is broken, longer than a megabyte, or of another type.
template <class T>
std::optional<T> deserializeXml(std::string_view text) {
    T record;
    if (!fromXml(text, typeOf<T>(), &record)) return std::nullopt;
    return record;
}

// References to objects are left out.
template <class T>
bool serializeXmlToFile(const T& record, const std::filesystem::path& file) {
    return writeXml(typeOf<T>(), &record, file);
}
