/*
 * Takes rewards from their three sources: the daily gift, the inventory and offers that wait for
 * an answer. Each of them is used up by an order, so the tests put it back before the next one.
 */
#include "practice/Powers.h"
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfDailyGifts) {
    // Without accepted_at the gift counts as not yet taken, so one day's gift serves for all
    // rounds.
    const auto takeBack = [&] { change([](World&, Record& player) { part(player, "gift").erase("accepted_at"); }); };
    json::value today;
    change([&](World& world, Record& player) {
        // The gift is already there, because entering the world in SetUp has loaded the game.
        today = part(player, "gift").at("id");
        (*world.find("towns", town))["god"] = "zeus";
    });
    ask("ApiDailyLoginGift.read");
    ask("ApiGifts.accept", {{"gift_id", today}, {"option", 0}});
    takeBack();
    // Switched on only after the plain gift, as the bonus calls below open a box.
    change([](World& world, Record&) { world.settings()["is_mystery_box_active"] = true; });
    ask("ApiDailyLoginBonus.forceUpdate");
    ask("ApiDailyLoginBonus.accept", {{"gift_id", today}, {"option", 1}});
    for (const char* claim : {"useReward", "stashReward", "trashReward"}) {
        takeBack();
        ask("ApiDailyLoginBonus.openBox", {{"gift_id", today}});
        ask("ApiDailyLoginBonus." + std::string(claim));
    }
}

TEST_F(EveryCall, OfTheInventory) {
    const Record power{{"power_id", "instant_resources_package"}};
    // Two inventories with two orders each make four rounds. A round stores one power and spends
    // it, so the first row of the table is the one just stored.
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
            // Offered anew in each round, because each order settles it. The calls name the giver
            // "mermaid" as their event_id.
            offerPower(world, me, {{"reward_id", 7}, {"giver", "mermaid"}, {"power_id", "happiness"}});
        });
        ask("ApiRewardItem." + std::string(order), {{"reward_id", 7}, {"event_id", "mermaid"}});
    }
}

}  // namespace
}  // namespace korvadia::practice
