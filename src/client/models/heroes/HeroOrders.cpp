#include "models/heroes/HeroOrders.h"

#include "server/api/APIService.h"

namespace korvadia {

void HeroOrders::order(ApiRequest request) {
    apiService->doApiCall(request.onlyOnce()
                              .onSuccess(this, &HeroOrders::onApiRequestSuccess)
                              .onFailure(this, &HeroOrders::onApiRequestFail));
}

}  // namespace korvadia
