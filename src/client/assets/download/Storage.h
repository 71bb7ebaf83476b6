#pragma once

#include "assets/download/ResourceFile.h"

namespace korvadia {

// The folder of fetched files, with a list of those that have arrived.
struct Storage {
    static constexpr std::string_view RESOURCE_FILE_RELATIVE_PATH = "storage/resource_file.json";

    static File getStorageRoot() { return {File::Storage, ""}; }
    static File getStorageResourceFileHandle() { return getResourceHandle(RESOURCE_FILE_RELATIVE_PATH); }
    static File getResourceHandle(std::string_view relativePath) { return getStorageRoot().resolve(relativePath); }
    static double get_spaceAvailable() { return static_cast<double>(Files::current().freeSpace()); }

    static void initialize();                  // makes an empty list if there is none
    static ResourceFile load();                // an unreadable list counts as empty
    static void removeFile(const File& file);  // in the background
};

// Checks whether the files of a list exist and have the right size.
struct Integrity {
    static std::vector<std::string> getFileRelativePathsWithinPath(const std::string& relativePath);
    static bool isValid(const ResourceFile& resourceFile);
    // removes the entries of files that are missing or have another size
    static void restore(ResourceFile& resourceFile);
};

// Compares two lists by the files' paths alone, as other content has another name.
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
