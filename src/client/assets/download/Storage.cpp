/*
 * Keeps the stored list and the files on disk in agreement and finds the differences between two
 * lists. An entry is trusted only if its file exists with the listed size; restore() drops the
 * others, and the comparison with the game's list then makes them due for download again. Contents
 * are not compared, only paths and sizes.
 */
#include "assets/download/Storage.h"

#include <algorithm>

#include "assets/FileDictionary.h"
#include "foundation/CtraceHelper.h"

namespace korvadia {

namespace {

bool isWhole(const ResourceSpecification& listed) {
    const File file = Storage::getResourceHandle(listed.relativePath);
    return static_cast<double>(Files::current().size(file)) == listed.size;
}

std::vector<std::string> missingPaths(const ResourceFile& list) {
    // The folder is read once for the whole list. The binary search needs these paths in ascending
    // order.
    const auto present = Integrity::getFileRelativePathsWithinPath("");
    std::vector<std::string> missing;
    // The size is asked only of files that were found. A file of 300 bytes listed with 500 counts
    // as missing.
    for (const auto& [path, entry] : list.getAllEntries())
        if (!std::ranges::binary_search(present, path) || !isWhole(entry)) missing.push_back(path);
    return missing;
}

}  // namespace

void Storage::initialize() {
    if (!Files::current().exists(getStorageResourceFileHandle()))
        Files::current().write(getStorageResourceFileHandle(), R"({"files": []})");
}

ResourceFile Storage::load() {
    try {
        return ResourceFileLoader::load(getStorageResourceFileHandle());
    } catch (const FileError& error) {
        CtraceHelper::addTrace(std::string("[Downloader] ") + error.what());
        // The result is empty and invalid, so the caller goes on as if nothing had been fetched
        // yet.
        return {};
    }
}

void Storage::removeFile(const File& file) {
    if (Files::current().exists(file) && !Files::current().isFolder(file)) Files::current().removeLater(file);
}

std::vector<std::string> Integrity::getFileRelativePathsWithinPath(const std::string& relativePath) {
    const File root = Storage::getStorageRoot();
    if (!Files::current().isFolder(root)) return {};  // the folder could not be made
    return FileDictionary::of(root, relativePath).getAllRelativePaths();
}

bool Integrity::isValid(const ResourceFile& resourceFile) { return missingPaths(resourceFile).empty(); }

void Integrity::restore(ResourceFile& resourceFile) {
    // The paths are gathered before the first removal, so the map isn't changed while it is
    // walked.
    for (const auto& path : missingPaths(resourceFile)) resourceFile.removeEntryByRelativePath(path);
}

Comparator::Entries Comparator::getEntriesOfFirstWhichAreNotEqualToInTheSecond(const ResourceFile& first,
                                                                               const ResourceFile& second) {
    Entries entries;
    // With a and b in the first list and b and c in the second, this gives a; swapped, it gives c.
    // A new size or address under the same path makes no difference.
    for (const auto& [path, entry] : first.getAllEntries())
        if (!second.getAllEntries().contains(path)) entries.push_back(entry);
    return entries;
}

}  // namespace korvadia
