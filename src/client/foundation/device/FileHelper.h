#pragma once

#include <optional>
#include <string>

#include "core/JsonValue.h"
#include "device/Files.h"

namespace korvadia {

// Files that hold objects, and writes that wait for the player's permission. Paths begin at the app's storage.
struct FileHelper {
    static JsonValue readObjectFromJsonFile(const File& file);  // an error names the file
    static std::optional<JsonValue> readObjectFromAMFFile(const std::string& filePath);

    // Writes at once, or as soon as the player permits it. `ended` hears whether the file was written. Only a write at
    // once throws a FileError instead if it fails.
    static void writeBytesToFile(const std::string& bytes, const std::string& filePath, Callable<bool> ended = {});
    static void writeObjectToAMFFile(Json object, const std::string& filePath, Callable<bool> ended = {});
};

}  // namespace korvadia
