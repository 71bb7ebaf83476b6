#pragma once

#include "server/sync/BaseUpdateData.h"

namespace korvadia {

// Which properties of a town have changed. For a deleted town all count as changed.
struct TownUpdateData : BaseUpdateData {
    enum { POPULATION = 1, RESOURCES = 2, GOD = 4, NAME = 8, TRADE_CAPACITY = 16, STORAGE = 32, PRODUCTION = 64 };

    bool get_hasPopulationUpdated() const { return updatedProperties & POPULATION; }
    bool get_hasResourcesUpdated() const { return updatedProperties & RESOURCES; }
    bool get_hasGodUpdated() const { return updatedProperties & GOD; }
    bool get_hasNameUpdated() const { return updatedProperties & NAME; }
    bool get_hasTradeCapacityUpdated() const { return updatedProperties & TRADE_CAPACITY; }
    bool get_hasStorageUpdated() const { return updatedProperties & STORAGE; }
    bool get_hasProductionUpdated() const { return updatedProperties & PRODUCTION; }
};

// Which of a town's researches have changed.
struct ResearchUpdateData : BaseUpdateData {
    enum { ARCHITECTURE = 1, CRANE = 2 };

    bool get_hasArchitectureUpdated() const { return updatedProperties & ARCHITECTURE; }
    bool get_hasCraneUpdated() const { return updatedProperties & CRANE; }
};

}  // namespace korvadia
