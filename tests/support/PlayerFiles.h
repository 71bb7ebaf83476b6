#pragma once

#include <filesystem>
#include <stdexcept>

#include "device/DesktopFiles.h"
#include "device/ObjectStore.h"

namespace korvadia {

// The files of a device, which are deleted after the test.
struct PlayerFiles {
    ~PlayerFiles() { std::filesystem::remove_all(folder); }

    static std::string newFolder() {
        std::string name = std::filesystem::temp_directory_path() / "korvadia-XXXXXX";
        if (!mkdtemp(name.data())) throw std::runtime_error("No folder for the player's files");
        return name;
    }

    const std::string folder = newFolder();
    DesktopFiles files{folder, folder};
    ObjectStore objects{files};
};

}  // namespace korvadia
