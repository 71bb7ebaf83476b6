#pragma once

#include <string>

#include "server/BaseModel.h"

namespace korvadia {

// The player's session with the master server.
class MasterLoginModel : public BaseModel {
public:
    const std::string& get_sessionId() const { return _sessionId; }
    bool get_isAuthenticated() const { return !_sessionId.empty(); }

private:
    std::string _sessionId;
};

}  // namespace korvadia
