/*
 * Queues the inventory screen empty and full, and then the detail screen of single items.
 */
#include "playtest/Visit.h"

namespace korvadia {

void visitInventory(Visits& visits) {
    visits.push_back({.name = "InventoryScreen.empty", .world = "two-towns"});
    // Holds nine different powers, and the resources package alone has a level in its
    // configuration.
    visits.push_back(
        {.name = "InventoryScreen.full", .world = "two-towns", .changes = R"({"records": {"inventory_items": [
                          {"power_id": "instant_gold"}, {"power_id": "instant_favor"}, {"power_id": "happiness"},
                          {"power_id": "instant_resources"}, {"power_id": "resource_boost"}, {"power_id": "favor_boost"},
                          {"power_id": "population_boost"}, {"power_id": "instant_unit_package"},
                          {"power_id": "instant_resources_package", "configuration": {"level": 3}}]}})"});

    // The name is only the ending of the visit's name, so "" gives the plain
    // InventoryItemDetailScreen. The tapped power has to lie in the inventory of the world
    // "empire", since no changes are made here.
    const auto item = [&](const std::string& name, const std::string& tapped) {
        visits.push_back({.name = "InventoryItemDetailScreen" + name,
                          .world = "empire",
                          .way = "open InventoryScreen\n tap #" + tapped + "\n wait 1"});
    };
    item("", "instant_resources");
    item(".level", "instant_resources_package");
    item(".troops", "instant_unit_package");
    item(".lasting", "favor_boost");
}

}  // namespace korvadia
