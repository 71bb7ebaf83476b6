#include "foundation/Wiring.h"
#include "models/inventory/RewardsModel.h"

namespace korvadia {

void wireInventory(Wiring& wiring) { wiring.model<RewardsModel>(); }

}  // namespace korvadia
