#include "assets/FileDictionary.h"

#include "assets/FileEnumerator.h"

namespace korvadia {

namespace {

[[noreturn]] void notListed(const std::string& what) {
    throw FileError("File(" + what + ") is not listed in dictionary!");
}

}  // namespace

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
    _paths[file.url()] = path;
}

void FileDictionary::merge(const FileDictionary& other, bool overwrite) {
    for (const auto& [path, file] : other._files)
        if (overwrite || !fileExists(path)) _files[path] = file;
    for (const auto& [url, path] : other._paths)
        if (overwrite || !_paths.contains(url)) _paths[url] = path;
}

void FileDictionary::flush() {
    _files.clear();
    _paths.clear();
}

std::string FileDictionary::getUrl(const std::string& relativePath) const {
    const auto found = _files.find(relativePath);
    return found == _files.end() ? std::string() : found->second.url();
}

const File& FileDictionary::getFile(const std::string& relativePath) const {
    const auto found = _files.find(relativePath);
    if (found == _files.end()) notListed(relativePath);
    return found->second;
}

const std::string& FileDictionary::getRelativePathFromDictionary(const File& file) const {
    const auto found = _paths.find(file.url());
    if (found == _paths.end()) notListed(file.url());
    return found->second;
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

std::string FileDictionary::toString() const {
    std::string lines;
    for (const auto& [path, file] : _files) lines += path + " " + file.url() + "\n";
    return lines;
}

}  // namespace korvadia
