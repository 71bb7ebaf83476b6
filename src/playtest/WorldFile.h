#pragma once

#include <optional>
#include <string>

namespace korvadia {

// The state with which a practice world begins.
struct WorldFile {
    // `world` and `changes` are the name of a world in src/practice/worlds/, the path of a file, or JSON
    // (practice/Written.h). The changes are merged into the world, and worlds of the market "de" are moved to the given
    // one.
    WorldFile(const std::string& world, const std::string& changes, const std::string& market);

    struct Account {
        std::string name, password;
    };
    std::string state;
    std::optional<Account> player;  // the first account with a password
};

}  // namespace korvadia
