#pragma once

#include <map>
#include <string>
#include <vector>

#include "device/Files.h"

namespace korvadia {

// Files by their path below their root folder, so that a shipped and a downloaded file of one name count as the same.
class FileDictionary {
public:
    // All files below a folder of the root, at any depth. A missing folder holds none.
    static FileDictionary of(const File& root, const std::string& folder);

    void addFile(const File& file, const File& root, bool overwrite = false);
    void merge(const FileDictionary& other, bool overwrite = false);
    void flush();

    std::string getUrl(const std::string& relativePath) const;  // empty: not listed
    bool fileExists(const std::string& relativePath) const { return _files.contains(relativePath); }
    const File& getFile(const std::string& relativePath) const;
    const std::string& getRelativePathFromDictionary(const File& file) const;
    std::vector<File> getAllFiles() const;
    std::vector<std::string> getAllRelativePaths() const;
    std::string toString() const;

private:
    std::map<std::string, File> _files;
    std::map<std::string, std::string> _paths;  // by address
};

}  // namespace korvadia
