#pragma once

#include "device/Files.h"

namespace korvadia {

// Files in two folders of the machine.
class DesktopFiles : public Files {
public:
    DesktopFiles(std::string applicationFolder, std::string storageFolder);

    bool exists(const File& file) const override;
    bool isFolder(const File& file) const override;
    std::uint64_t size(const File& file) const override;
    std::vector<File> list(const File& folder) const override;
    std::uint64_t freeSpace() const override;

    std::string path(const File& file) const override;
    std::string readRaw(const File& file) const override;
    void remove(const File& fileOrFolder) override;
    std::unique_ptr<Writer> writer(const File& file) override;
    FileBytes openRaw(const File& file) const override;

private:
    std::string _folders[2];
};

}  // namespace korvadia
