#pragma once

#include <string>

#include "server/api/ApiRequest.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

// Base of the models that send the player's orders about heroes. The news bring the changes.
class HeroOrders : public BaseModel {
protected:
    static ApiRequest heroCall(std::string_view method, const std::string& heroType = {}) {
        ApiRequest request("ApiMobileHeroes", method);
        return heroType.empty() ? request : request.with("type", heroType);
    }
};

}  // namespace korvadia
