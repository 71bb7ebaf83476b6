#include "models/inventory/StashablePower.h"

#include "models/gods/DataPowers.h"

namespace korvadia {

// Without a configuration, the reward has the usual values of its power.
Ref<StashablePower> StashablePower::parse(Json reward) {
    if (!reward) return nullptr;
    JsonValue data(reward);
    if (!Power::getConfiguration(reward)) data.set("configuration", JsonValue::object());
    const auto power = DataPowers::getNewInstance(reward["power_id"].text(), data);
    return power ? make<StashablePower>(power) : nullptr;
}

}  // namespace korvadia
