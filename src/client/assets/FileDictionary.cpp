#include "assets/FileDictionary.h"

#include "assets/FileEnumerator.h"

namespace korvadia {

FileDictionary FileDictionary::of(const File& root, const std::string& folder) {
    FileDictionary files;
    FileEnumerator enumerator(files);
    enumerator.registerFileProvider(std::make_unique<DefaultFileProvider>(root, root.resolve(folder)), 1);
    enumerator.enumerate();
    return files;
}

void FileDictionary::addFile(const File& file, const File& root, bool overwrite) {
    const std::string path = root.path.empty() ? file.path : file.path.substr(root.resolve("x").path.size() - 1);
    if (!overwrite && fileExists(path)) return;
    _files[path] = file;
}

void FileDictionary::merge(const FileDictionary& other, bool overwrite) {
    for (const auto& [path, file] : other._files)
        if (overwrite || !fileExists(path)) _files[path] = file;
}

std::vector<File> FileDictionary::getAllFiles() const {
    std::vector<File> all;
    for (const auto& [path, file] : _files) all.push_back(file);
    return all;
}

std::vector<std::string> FileDictionary::getAllRelativePaths() const {
    std::vector<std::string> all;
    for (const auto& [path, file] : _files) all.push_back(path);
    return all;
}

}  // namespace korvadia
