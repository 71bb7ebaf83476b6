#pragma once

#include <map>
#include <string>
#include <vector>

#include "device/Files.h"

namespace korvadia {

// Files by their path below the root of their place, so that a shipped and a downloaded one of the same name meet.
class FileDictionary {
public:
    // All files below a folder of the root, at any depth. A missing folder holds none.
    static FileDictionary of(const File& root, const std::string& folder);

    void addFile(const File& file, const File& root, bool overwrite = false);
    void merge(const FileDictionary& other, bool overwrite = false);

    bool fileExists(const std::string& relativePath) const { return _files.contains(relativePath); }
    std::vector<File> getAllFiles() const;
    std::vector<std::string> getAllRelativePaths() const;

private:
    std::map<std::string, File> _files;
};

}  // namespace korvadia
