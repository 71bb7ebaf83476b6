#pragma once

#include <string>

#include "server/api/ApiRequest.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

// A model that sends the player's orders about his heroes. What they change comes with the news.
class HeroOrders : public BaseModel {
protected:
    static ApiRequest heroCall(std::string_view method, const std::string& heroType = {}) {
        ApiRequest request("ApiMobileHeroes", method);
        return heroType.empty() ? request : request.with("type", heroType);
    }
};

}  // namespace korvadia
