#pragma once

#include "account/Credentials.h"
#include "server/BaseModel.h"

namespace korvadia {

// The player in the current world.
class PlayerModel : public BaseModel {
public:
    // None until a login into a world has completed, and after the logout.
    Ref<Credentials> get_playerCredentials() const { return _credentials; }
    void set_playerCredentials(Ref<Credentials> credentials) { _credentials = std::move(credentials); }

private:
    Ref<Credentials> _credentials;
};

}  // namespace korvadia
