#pragma once

#include "assets/download/ResourceFile.h"

namespace korvadia {

// The folder that the files are fetched into, with a list of those that have arrived.
struct Storage {
    static constexpr std::string_view RESOURCE_FILE_RELATIVE_PATH = "storage/resource_file.json";

    static File getStorageRoot() { return {File::Storage, ""}; }
    static File getStorageResourceFileHandle() { return getResourceHandle(RESOURCE_FILE_RELATIVE_PATH); }
    static File getResourceHandle(std::string_view relativePath) { return getStorageRoot().resolve(relativePath); }
    static double get_spaceAvailable() { return static_cast<double>(Files::current().freeSpace()); }

    static void initialize();                  // makes an empty list where there is none
    static ResourceFile load();                // an unreadable list counts as empty
    static void removeFile(const File& file);  // in the background
};

// Whether what a list names is there, as large as it says.
struct Integrity {
    static std::vector<std::string> getFileRelativePathsWithinPath(const std::string& relativePath);
    static bool isValid(const ResourceFile& resourceFile);
    static void restore(ResourceFile& resourceFile);  // drops the entries of which that is not true
};

// Files are told apart by their paths alone: another content comes under another name.
struct Comparator {
    using Entries = std::vector<ResourceSpecification>;
    static Entries getFilesToBeAdded(const ResourceFile& resourceFile, const ResourceFile& storeFile) {
        return getEntriesOfFirstWhichAreNotEqualToInTheSecond(resourceFile, storeFile);
    }
    static Entries getFilesToBeRemoved(const ResourceFile& resourceFile, const ResourceFile& storeFile) {
        return getEntriesOfFirstWhichAreNotEqualToInTheSecond(storeFile, resourceFile);
    }
    static Entries getEntriesOfFirstWhichAreNotEqualToInTheSecond(const ResourceFile& first,
                                                                  const ResourceFile& second);
};

}  // namespace korvadia
