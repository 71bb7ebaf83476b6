#include "practice/Feature.h"

namespace korvadia::practice {
namespace {

void inventoryData(const Visit& visit, Record& data) {
    data["inventory"] = {{"id", visit.playerId()}, {"accessible_slots", 8}, {"total_amount_of_slots", 12}};
}

}  // namespace

extern const Feature inventoryFeature{.initialData = inventoryData, .fixedData = R"json({
"inventory_costs": {"1": 0, "9": 50, "10": 100},
"inventory_items": [],
"premium_inventory_items": []
})json"};

}  // namespace korvadia::practice
