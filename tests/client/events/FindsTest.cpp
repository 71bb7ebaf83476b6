/*
 * Checks that finds of a happening add up per kind until somebody takes them, and that a finished
 * order then shows them in a window. The first test feeds server changes straight into the model
 * and reads it back with take(), which also empties what it hands over. The FindsStory tests play
 * the whole game: enterWith() sets the kind of event in the practice world and logs in afresh,
 * order() runs one building order to its end, and read() collects the texts in sight. An order
 * must therefore come after enterWith(), or the client still knows the former event.
 */
#include "models/buildings/BuildingOrderModel.h"
#include "models/happenings/CollectedItems.h"
#include "practice/Powers.h"
#include "practice/Town.h"
#include "support/GameTest.h"
#include "support/ToldWorld.h"

namespace korvadia {
namespace {

TEST_F(ToldWorld, FindsAddUpUntilThePlayerIsTold) {
    enter("{}");
    // The amount goes out as a delta, so two finds of one item are meant to add up and not to
    // replace each other.
    const auto find = [this](const std::string& item, int amount) {
        change("CollectedItem", R"({"id": 1, "item_id": ")" + item + R"(", "delta": )" + std::to_string(amount) + "}");
    };
    // Null from take() reads as an empty string, the same as nothing to tell. The kinds come out
    // in ascending order, which the expected strings rely on.
    const auto told = [this](const char* event) {
        const auto items = get<CollectedItemsModel>().take(event);
        std::string all;
        for (const auto& [kind, amount] : items ? items->amounts : std::map<int, int>())
            all += std::to_string(kind) + ":" + std::to_string(amount) + " ";
        return all;
    };
    for (int unit = 1; unit <= 6; ++unit) find("unit_" + std::to_string(unit), 3);
    EXPECT_EQ(told("missions"), "1:3 2:3 3:3 4:3 5:3 6:3 ");
    // Four single units are held back and the fifth releases them all: 4 + 1 gives "2:5". What is
    // held back must not be lost by the take() in between.
    for (int slinger = 1; slinger < 5; ++slinger) find("unit_2", 1);
    EXPECT_EQ(told("missions"), "") << "units of one kind come one by one";
    find("unit_2", 1);
    EXPECT_EQ(told("missions"), "2:5 ");

    change("EasterDroppedIngredient", R"({"id": 1, "ingredients": {"ingredient3": 0}})");
    EXPECT_EQ(told("easter"), "");
    // Kind 3 comes from two records, 1 + 1 = 2, and kind 12 from one.
    change("EasterDroppedIngredient", R"({"id": 1, "ingredients": {"ingredient3": 1, "ingredient12": 2}})");
    change("EasterDroppedIngredient", R"({"id": 2, "ingredients": {"ingredient3": 1}})");
    find("rota_tyche_coins", 4);
    // A negative delta takes nothing off: 4 and then -3 is still told as 4.
    find("rota_tyche_coins", -3);
    EXPECT_EQ(told("easter") + told("rota"), "3:2 12:2 1:4 ");
    // These two pieces are not taken before the player leaves, so they must vanish with the world.
    find("grid", 2);
    leave();
    EXPECT_EQ(told("gridevent"), "");
}

struct FindsStory : GameTest {
    void enterWith(const char* type) {
        // The type is changed on the server's side only; the client learns of it through the new
        // login.
        inWorld(
            [type](practice::World& world) { practice::part(world.table("benefits").at(1), "params")["type"] = type; });
        play("logout");
        enter();
        pass(3);
        if (shows("Event has started")) back();
    }
    void order() {
        pass(3000);  // until the last order has ended
        inWorld([](practice::World& world) {
            // Putting the level back to 1 in all towns makes each order the same building step, so
            // the amounts found can be compared with fixed texts.
            for (auto& [id, town] : world.table("towns")) practice::setLevel(town, "lumber", 1);
        });
        game().inTurn([this] { get<BuildingOrderModel>().build("lumber", false); });
        pass(3);
        rest();
    }
    std::string read() {
        std::string all;
        // Each text ends with a space, so an expected " 1 x " only matches whole texts that follow
        // each other.
        for (const std::string& text : texts()) all += text + " ";
        return all;
    }
};

TEST_F(FindsStory, AnOrderTellsWhatItHasBroughtUntilThePlayerSwitchesThatOff) {
    enter("events", R"({"worlds": {"de1": {"events": null}}})");
    // Only the first row spells out std::tuple. The list's element type is deduced from it, and
    // the other rows convert to it.
    for (const auto& [type, title, found] : {std::tuple("easter", "Event materials", " 1 0 0 0 0 0 0 0 "),
                                             {"missions", "Volunteers", " 1 2 3 1 2 3 "},
                                             {"gridevent", "Pieces of the map", " 1 x "},
                                             {"rota", "Coins of Tyche", " 1 x "}}) {
        enterWith(type);
        order();
        see(title);
        EXPECT_THAT(read(), testing::HasSubstr(found));
        shot(std::string("finds-") + type);
        tap("Do not show this window anymore");
        play("back");
        order();
        EXPECT_FALSE(shows(title));
        play("logout");
        enter();
        order();
        EXPECT_FALSE(shows(title)) << "also after a restart";
    }
}

TEST_F(FindsStory, LaterFindsHaveAWindowOfTheirOwnAndNoWindowOutlastsItsWorld) {
    enter("events", R"({"worlds": {"de1": {"events": null}}})");
    enterWith("easter");
    order();
    see("Event materials");
    // The first window is still open here. The boosted finds of the next order must not change its
    // numbers but wait for a window of their own.
    inWorld([](practice::World& world) {
        for (auto& [id, town] : world.table("towns"))
            if (practice::text(town, "name") == "Tainaron")
                practice::usePower(world, town, {{"power_id", "crafting_ingredients_boost"}});
    });
    order();
    EXPECT_THAT(read(), testing::HasSubstr(" 1 0 0 0 0 0 0 0 "));
    play("back");
    see("Gatherer's Luck active");
    EXPECT_THAT(read(), testing::HasSubstr(" 0 3 0 0 0 0 0 0 "));
    shot("finds-boosted");
    play("back\n rest");

    get<CollectedItemsModel>().add("rota", 1, 4);
    pass(2);
    EXPECT_FALSE(shows("Coins of Tyche")) << "there is no such event now";
    // The logout follows at once, before a window for these finds could open, and the next login
    // must not bring it up.
    get<CollectedItemsModel>().add("easter", 1, 4);
    play("logout");
    enter();
    pass(3);
    EXPECT_FALSE(shows("Event materials"));
}

}  // namespace
}  // namespace korvadia
