#pragma once

#include <optional>
#include <string>

#include "core/JsonValue.h"
#include "device/Files.h"

namespace korvadia {

// What core and device lack: files that hold objects, and writes that wait for the player's permission. Paths lie in
// the app's storage.
struct FileHelper {
    static JsonValue readObjectFromJsonFile(const File& file);  // an error names the file
    static std::optional<JsonValue> readObjectFromAMFFile(const std::string& filePath);

    // At once, or as soon as the player permits it. `ended` is told whether it was written.
    static void writeBytesToFile(const std::string& bytes, const std::string& filePath, Callable<bool> ended = {});
    static void writeObjectToAMFFile(Json object, const std::string& filePath, Callable<bool> ended = {});
};

}  // namespace korvadia
