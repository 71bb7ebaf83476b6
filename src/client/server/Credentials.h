#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/Ref.h"

namespace korvadia {

class Json;
class JsonValue;

// Who the player is, and the hash that logs him in again. All who use it share one record.
struct Credentials : Counted {
    static Ref<Credentials> parse(Json stored);
    JsonValue toJson() const;
    bool isValid() const;                               // complete enough for a login
    bool isSameLogin(const Credentials& other) const;   // whichever world they name
    bool isSamePlayer(const Credentials& other) const;  // whatever the player's name and password were then
    void takeName(const std::string& name);             // the server has told that this is the player's name

    std::string marketId;
    std::string worldId;            // empty until a world is chosen
    bool hasSeveralWorlds = false;  // of a guest
    bool hasPassword = false;       // of a guest who has registered, or tried to: he can log in as everybody does
    int playerId = 0;
    std::string playerName;
    // What a guest has asked to be called since the server last confirmed a name: one of these may be his by now.
    std::vector<std::string> namesInDoubt;
    std::string passwordHash;  // never shown, logged or reported; empty after an administrator's login
};

// What the player has typed to register, and what the server says about it.
struct RegisterIntentData : Counted {
    using Errors = std::optional<std::vector<std::string>>;  // none: the entry is valid
    bool get_isValid() const { return !userNameErrors && !emailErrors && !passwordErrors; }

    std::string userName;
    std::string email;
    std::string password;  // sent, never stored
    Errors userNameErrors;
    Errors emailErrors;
    Errors passwordErrors;
};

}  // namespace korvadia
