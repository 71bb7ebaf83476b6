/*
 * Gives hero requests to the server with onApiRequestSuccess attached as their success handler.
 */
#include "models/heroes/HeroOrders.h"

#include "server/api/ApiRequest.h"

namespace korvadia {

void HeroOrders::order(ApiRequest request) { give(request.onSuccess(this, &HeroOrders::onApiRequestSuccess)); }

}  // namespace korvadia
