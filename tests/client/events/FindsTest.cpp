#include "messages/LogoutSignals.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/happenings/CollectedItems.h"
#include "practice/Powers.h"
#include "practice/Town.h"
#include "support/GameTest.h"
#include "support/ToldWorld.h"

namespace korvadia {
namespace {

TEST_F(ToldWorld, FindsAreToldWhenThereAreAny) {
    enter("{}");
    std::vector<std::string> told;
    get<ItemsCollectedSignal>().add(&ear, [&](const Ref<CollectedItems>& items) {
        told.push_back(std::string(items->eventType));
        for (const auto& [kind, amount] : items->amounts)
            told.back() += " " + std::to_string(kind) + ":" + std::to_string(amount);
    });
    const auto find = [this](const char* item, int amount) {
        change("CollectedItem",
               R"({"id": 1, "item_id": ")" + std::string(item) + R"(", "delta": )" + std::to_string(amount) + "}");
    };
    change("EasterDroppedIngredient", R"({"id": 1, "ingredients": {"ingredient3": 0}})");
    change("EasterDroppedIngredient", R"({"id": 1, "ingredients": {"ingredient3": 0, "ingredient12": 2}})");
    change("CollectedItem", R"({"item_id": "grid", "delta": 2})");
    find("grid", 0);
    find("rota_tyche_coins", 4);
    for (const char* unit : {"unit_1", "unit_2", "unit_3", "unit_4"}) find(unit, 1);
    find("unit_5", 0);
    EXPECT_EQ(told.size(), 2U) << "the sixth unit is still to come";
    find("unit_6", 3);
    EXPECT_THAT(told, testing::ElementsAre("easter 3:0 12:2", "rota 1:4", "missions 1:1 2:1 3:1 4:1 5:0 6:3"));
}

struct FindsStory : GameTest {
    void enterWith(const char* type) {
        inWorld(
            [type](practice::World& world) { practice::part(world.table("benefits").at(1), "params")["type"] = type; });
        play("logout");
        enter();
        pass(3);
        play("back");  // the welcome
        rest();
    }
    void order() {
        pass(3000);  // the one before has ended
        inWorld([](practice::World& world) {
            for (auto& [id, town] : world.table("towns")) practice::setLevel(town, "lumber", 1);
        });
        game().inTurn([this] { get<BuildingOrderModel>().build("lumber", false); });
        pass(3);
        rest();
    }
    std::string read() {
        std::string all;
        for (const std::string& text : texts()) all += text + " ";
        return all;
    }
};

TEST_F(FindsStory, AnOrderTellsWhatItHasBroughtUntilHeWantsNoMoreOfThat) {
    enter("events", R"({"worlds": {"de1": {"events": null}}})");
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

TEST_F(FindsStory, AnOpenWindowShowsTheNextFindsAndNoneFollowsHimOutOfTheWorld) {
    enter("events", R"({"worlds": {"de1": {"events": null}}})");
    enterWith("easter");
    order();
    inWorld([](practice::World& world) {
        for (auto& [id, town] : world.table("towns"))
            if (practice::text(town, "name") == "Tainaron")
                practice::usePower(world, town, {{"power_id", "crafting_ingredients_boost"}});
    });
    order();
    EXPECT_THAT(read(), testing::HasSubstr(" 0 3 0 0 0 0 0 0 "));
    play("back");
    order();
    see("Gatherer's Luck active");
    shot("finds-boosted");
    play("back");
    game().inTurn([this] { get<ItemsCollectedSignal>().dispatch(make<CollectedItems>("rota")); });
    pass(1);
    EXPECT_FALSE(shows("Coins of Tyche")) << "there is no such event now";

    Listener ear;
    get<ItemsCollectedSignal>().addOnce(&ear, [this] { get<WorldLogoutSignal>().dispatch(); });
    order();
    EXPECT_FALSE(shows("Event materials"));
}

}  // namespace
}  // namespace korvadia
