/*
 * Registers the store's service and models, and enters two of them in lists that other parts of
 * the program keep.
 */
#include "foundation/Wiring.h"
#include "messages/Announcements.h"
#include "models/store/CrmIconModel.h"
#include "models/store/PaymentService.h"
#include "models/store/ProductsModel.h"
#include "models/store/PurchaseBooking.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireStore(Wiring& wiring) {
    wiring.service<PaymentService>();
    wiring.model<CrmIconModel>();
    wiring.model<ProductsModel>();
    wiring.model<PurchaseBooking>();
    wiring.entry<Announcements>([](Announcements& all) { all.add<PaymentService>(Announcements::FROM_OUTSIDE); });
    // Ties the name "OneTimeBonus" to CrmIconModel. ProductsModel isn't entered here; it fetches
    // its list itself through loadData.
    wiring.entry<UpdatableModelHolder>(
        [](UpdatableModelHolder& models) { models.add("OneTimeBonus", classOf<CrmIconModel>); });
}

}  // namespace korvadia
