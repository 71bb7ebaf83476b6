/*
 * Queues two visits to the gold screen, one as the world "classic" offers it and one without a
 * store.
 */
#include "device/PaymentExtension.h"
#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "models/store/PaymentService.h"
#include "playtest/Visit.h"

namespace korvadia {

void visitGold(Visits& visits) {
    visits.push_back({.name = "BuyGoldScreen.offer", .world = "classic"});
    visits.push_back({.name = "BuyGoldScreen.noStore", .world = "two-towns", .go = [](PracticeGame& game) {
                          // The factory is missing only while the service starts anew. It is put
                          // back before the screen opens, so later visits find it again.
                          const auto create = std::exchange(PaymentExtension::create, nullptr);
                          game.get<PaymentService>().reset();
                          game.get<PaymentService>().init();
                          PaymentExtension::create = create;
                          game.get<NavigationSignal>().to(ViewStates::BUY_GOLD_VIEW);
                      }});
}

}  // namespace korvadia
