/*
 * Registers the four inventory models, then adds three of them to UpdatableModelHolder, each under
 * a name of its own. RewardsModel isn't added to the holder.
 */
#include "foundation/Wiring.h"
#include "models/inventory/InventoryModels.h"
#include "models/inventory/RewardsModel.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireInventory(Wiring& wiring) {
    wiring.model<InventoryItemModel>();
    wiring.model<InventoryModel>();
    wiring.model<PremiumInventoryItemModel>();
    wiring.model<RewardsModel>();

    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        models.add("Inventory", classOf<InventoryModel>);
        models.add("InventoryItem", classOf<InventoryItemModel>);
        models.add("PremiumInventoryItem", classOf<PremiumInventoryItemModel>);
    });
}

}  // namespace korvadia
