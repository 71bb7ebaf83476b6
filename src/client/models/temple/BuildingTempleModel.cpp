#include "models/temple/BuildingTempleModel.h"

#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

void BuildingTempleModel::changeGod(const std::string& godType) {
    apiService->doApiCall(ApiRequest("ApiBuildingTemple", "changeGod")
                              .with("god_id", godType)
                              .onlyOnce()
                              .onSuccess(this, &BuildingTempleModel::onApiRequestSuccess)
                              .onFailure(this, &BuildingTempleModel::onApiRequestFail));
}

}  // namespace korvadia
