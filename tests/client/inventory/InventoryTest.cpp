/*
 * Follows one player through the inventory: buying slots, using supplies in a full and in a roomy
 * town, and throwing items away. It is a single long scenario, so the steps depend on each other:
 * the supplies go from 3 to 2 to 1, and the wood noted after the change of town is the base of two
 * later comparisons. The screen shows what the client believes, while pieces() and the world's
 * tables show what the server holds.
 */
#include "client/units/UnitsFixture.h"
#include "models/inventory/InventoryModels.h"
#include "models/player/PlayerModel.h"
#include "practice/Powers.h"
#include "practice/rules/Buildings.h"

namespace korvadia {
namespace {

using testing::IsEmpty;

class Inventory : public InABuilding {
protected:
    static constexpr const char* USE = "ApiInventoryItem.utilize";

    // Reads the server's side, not the client's. It keeps the count of the last matching row and
    // doesn't add rows up, so it suits a world with one stack of supplies; without such a row it
    // gives 0.
    int pieces() {  // the number of supplies
        int count = 0;
        inWorld([&](practice::World& world) {
            for (const auto& [id, item] : world.table("inventory_items"))
                if (practice::text(item, "power_id") == "instant_resources")
                    count = int(practice::whole(item, "count"));
        });
        return count;
    }
};

TEST_F(Inventory, APlayerBuysRoomAndUsesSuppliesWhereTheyFit) {
    // Leaves room for 200 of each resource in the first town, so that supplies of 500 would waste
    // 500 - 200 = 300 of each.
    const std::string stock = std::to_string(practice::storageOf(1) - 200);
    enter("two-towns", R"({"towns": [{"buildings": {"storage": 1, "lumber": 0, "stoner": 0, "ironer": 0},
        "resources": {"wood": )" +
                           stock + R"(, "stone": )" + stock + R"(, "iron": )" + stock + R"(}},
        {"buildings": {"storage": 9, "lumber": 0, "stoner": 0, "ironer": 0}}], "records": {"inventory_items": [
        {"power_id": "instant_resources", "configuration": {"amount": 500}, "count": 3},
        {"power_id": "chariot_of_the_sun"}]}})");
    play("open MainMenuScreen\n tap \"Inventory\"\n rest");
    see("Your items");
    EXPECT_FALSE(shows("Extended inventory"));

    EXPECT_THROW(script().player.placeOfText("100"), std::exception) << "only the next slot is for sale";

    const int gold = this->gold();
    // The second number is the total spent since the start, not the price: 50 after the first
    // slot, 50 + 100 = 150 after the second.
    for (const auto& [price, left] : {std::pair{"50", 50}, std::pair{"100", 150}}) {
        tap(price), see("Purchase another slot"), rest(), tap("OK"), rest();
        EXPECT_EQ(this->gold(), gold - left);
    }
    see("×3"), tap("500"), see("The city receives"), rest();
    tap("#trash"), see("remove all 3 of these items"), rest(), tap("Cancel"), rest();
    takeCalls();
    tap("Use"), see("Waste resources?"), rest();
    seeExactly({"300", "300", "300"});
    tap("No"), rest();
    EXPECT_THAT(takeCalls(), IsEmpty());
    see("Detailed view");

    // The second town has a storage of level 9, so the 500 fit and the question about waste must
    // not come.
    play("town 1\n rest");
    const int wood = stocks().get_wood();
    EXPECT_EQ(callsOfTwo(USE, "tap \"Use\""), 1);
    EXPECT_EQ(stocks().get_wood(), wood + 500);
    seeNo("Detailed view");
    EXPECT_EQ(pieces(), 2);

    // The server carries out the order, but its answer is cut off. The player declines to try
    // again, and still the supplies fall from 2 to 1 and the wood stands at 1000 above the base,
    // so the client must catch up with what really happened.
    servers().add({.kind = practice::Fault::Cut, .call = USE});
    rest(), tap("500"), see("Detailed view"), rest(), tap("Use");
    see("Would you like to try again?"), tap("Cancel");
    seeNo("Detailed view");
    EXPECT_FALSE(isKeptWaiting());
    EXPECT_EQ(pieces(), 1);
    EXPECT_EQ(stocks().get_wood(), wood + 1000);

    // If news arrive while the pop-up is closing, the inventory must stay open.
    rest(), tap("500"), see("Detailed view"), rest(), back();
    get<InventoryItemModel>().get_updateSignal().dispatch();
    rest(), see("Your items");

    tap("#unknown"), see("Sorry, but this item is unknown"), rest(), tap("#trash");
    see("Remove item"), rest(), tap("OK"), seeNo("Detailed view");
    // Two kinds of items were there at the start; the single row left is the stack of supplies.
    inWorld([&](practice::World& world) {
        EXPECT_EQ(world.table("inventory_items").size(), 1u);
        const int id = get<PlayerModel>().playerId;
        // Written straight into the world, behind the client's back, so the screen is left and
        // opened again before the item is looked for.
        practice::storePower(world, id, {{"power_id", "favor_boost"}}, practice::Inventory::Extended);
    });
    back(), open("InventoryScreen"), see("Extended inventory"), rest();
    tap("#favor_boost"), see("Detailed view"), rest(), tap("#trash"), see("Remove item"), rest(), tap("OK");
    // The extended part is shown only while it holds something, and the last item has just been
    // removed.
    seeNo("Extended inventory");
    inWorld([&](practice::World& world) { EXPECT_THAT(world.table("premium_inventory_items"), IsEmpty()); });
}

}  // namespace
}  // namespace korvadia
