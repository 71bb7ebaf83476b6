#pragma once

#include <memory>
#include <vector>

#include "assets/FileDictionary.h"

namespace korvadia {

// Says which files and folders are listed, and below which root.
class IFileProvider {
public:
    virtual ~IFileProvider() = default;
    virtual const File& getRoot() const = 0;
    virtual std::vector<File> getListing() const = 0;
};

class DefaultFileProvider final : public IFileProvider {
public:
    DefaultFileProvider(File root, File basePath);
    const File& getRoot() const override { return _root; }
    std::vector<File> getListing() const override;

private:
    File _root, _basePath;
};

// Fills a dictionary with the files of its providers. Of two files with one path, that of the provider with the higher
// priority counts.
class FileEnumerator {
public:
    explicit FileEnumerator(FileDictionary& files) : _files(files) {}

    void registerFileProvider(std::unique_ptr<IFileProvider> provider, int priority = 0);
    void enumerate();

private:
    void add(const std::vector<File>& listing, const File& root);

    struct Registered {
        int priority;
        std::unique_ptr<IFileProvider> provider;
    };
    FileDictionary& _files;
    std::vector<Registered> _providers;
};

}  // namespace korvadia
