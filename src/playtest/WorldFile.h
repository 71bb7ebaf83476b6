#pragma once

#include <optional>
#include <string>

namespace korvadia {

// The state that a practice world begins with.
struct WorldFile {
    // Each is the name of one in src/practice/worlds/, a file, or JSON (practice/Written.h); the changes are laid over
    // the world. The worlds move to the market that is played.
    WorldFile(const std::string& world, const std::string& changes, const std::string& market);

    struct Account {
        std::string name, password;
    };
    std::string state;
    std::optional<Account> player;  // the first account with a password
};

}  // namespace korvadia
