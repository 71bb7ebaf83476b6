#include "practice/Powers.h"
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfDailyGifts) {
    ask("ApiDailyLoginGift.read");
    change([](World& world, Record&) { world.settings()["is_mystery_box_active"] = true; });
    ask("ApiDailyLoginBonus.forceUpdate");
}

TEST_F(EveryCall, OfTheInventory) {
    const Record power{{"power_id", "instant_resources_package"}};
    for (const auto& [inventory, table, api] :
         {std::tuple(Inventory::Standard, "inventory_items", "ApiInventoryItem"),
          std::tuple(Inventory::Extended, "premium_inventory_items", "ApiPremiumInventoryItem")})
        for (const char* order : {".utilize", ".trash"}) {
            change([&](World& world, Record&) { storePower(world, me, power, inventory); });
            ask(std::string(api) + order, {{"inventory_item_id", firstOf(table)}});
        }
    change([](World&, Record& player) { player["gold"] = 50; });
    ask("ApiInventory.extend");
}

TEST_F(EveryCall, OfRewardsThatWait) {
    for (const char* order : {"execute", "stash", "trash"}) {
        change([&](World& world, Record&) {
            offerPower(world, me, {{"reward_id", 7}, {"giver", "mermaid"}, {"power_id", "happiness"}});
        });
        ask("ApiRewardItem." + std::string(order), {{"reward_id", 7}, {"event_id", "mermaid"}});
    }
}

}  // namespace
}  // namespace korvadia::practice
