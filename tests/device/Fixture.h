#pragma once

#include <stdlib.h>

#include <filesystem>
#include <string>

#include "core/Loop.h"
#include "device/DesktopFiles.h"

namespace korvadia::test {

// A folder that is deleted after the test.
struct Folder {
    std::string path = make();
    Folder() = default;
    Folder(const Folder&) = delete;
    ~Folder() {
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }

private:
    static std::string make() {
        std::string path = std::filesystem::temp_directory_path() / "korvadia-XXXXXX";
        return mkdtemp(path.data());
    }
};

struct Machine {
    Folder folder;
    Loop loop;
    DesktopFiles files{folder.path + "/application", folder.path + "/storage"};
};

}  // namespace korvadia::test
