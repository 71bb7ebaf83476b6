#pragma once

#include <cmath>
#include <map>
#include <string>
#include <vector>

#include "core/JsonValue.h"
#include "device/Files.h"

namespace korvadia {

// A file that the game needs in addition to those it was shipped with.
struct ResourceSpecification {
    std::string relativePath;  // within the storage folder; it can't lead out of it
    std::string resourceUrl;
    double size = NAN;  // in bytes

    bool get_isValid() const;
    std::string toString() const;
    static double getTotalSize(const std::vector<ResourceSpecification>& all);
};

// A list of such files. If any part of it can't be read, the list is invalid and empty.
class ResourceFile {
public:
    ResourceFile() = default;
    explicit ResourceFile(Json json) { setFromJson(json); }

    void setFromJson(Json json);
    bool get_isValid() const { return _isValid; }

    const std::map<std::string, ResourceSpecification>& getAllEntries() const { return _entries; }
    void addEntry(const ResourceSpecification& specification);
    void removeEntryByRelativePath(const std::string& path) { _entries.erase(path); }
    void flush();
    JsonValue createJsonEncodableObject() const;

private:
    void parseData(Json json);

    std::map<std::string, ResourceSpecification> _entries;  // by path
    bool _isValid = false;
};

struct ResourceFileLoader {
    static ResourceFile load(const File& file);
};

struct ResourceFileSaver {
    static void save(const File& file, const ResourceFile& list);
};

}  // namespace korvadia
