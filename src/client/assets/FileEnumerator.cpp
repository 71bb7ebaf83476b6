#include "assets/FileEnumerator.h"

#include <algorithm>

namespace korvadia {

DefaultFileProvider::DefaultFileProvider(File root, File basePath)
    : _root(std::move(root)), _basePath(std::move(basePath)) {
    if (!Files::current().isFolder(_root)) throw FileError("Must be directory (" + _root.url() + ")");
}

std::vector<File> DefaultFileProvider::getListing() const { return Files::current().list(_basePath); }

void FileEnumerator::registerFileProvider(std::unique_ptr<IFileProvider> provider, int priority) {
    _providers.push_back({priority, std::move(provider)});
}

void FileEnumerator::enumerate() {
    std::ranges::stable_sort(_providers, {}, &Registered::priority);
    for (const auto& [priority, provider] : _providers) add(provider->getListing(), provider->getRoot());
}

void FileEnumerator::add(const std::vector<File>& listing, const File& root) {
    const Files& files = Files::current();
    for (const File& file : listing)
        if (files.isFolder(file))
            add(files.list(file), root);
        else
            _files.addFile(file, root, true);
}

}  // namespace korvadia
