#include "Traveller.h"
#include "ui/guidance/GuideViewNames.h"
#include "widgets/movements/MovementsListItemRenderer.h"

namespace korvadia {
namespace {

using practice::Fault;

// The first day of a new guest in the world of ./play. The guide leads the player until the first buildings are done;
// after that the player goes on alone.
class Road : public Traveller {
protected:
    void walk() {
        settings.world = "quick";
        arrive();
        beLed();
        buildUp();
        worship();
        research();
        recruit();
        raid();
        castSpell();
        expectSameTown();
        comeBack();
        expectSameTown();
    }

private:
    void arrive() {
        see("New player");
        press("New player");
        see("Greetings, mortal!");
    }

    void beLed() {
        while (told()["level farm"] < 2) follow();
        while (!shows("Now take a look at your island.")) follow();
        leaveGuide();
    }

    void buildUp() {
        enterBuilding("main");
        for (const char* building : {"storage", "storage", "main", "barracks", "main", "temple", "main", "main", "main",
                                     "docks", "farm", "main", "main", "academy"}) {
            const int before = told()[std::string("level ") + building];
            press(std::string("#TechTree.") + building);
            EXPECT_FALSE(shows("Demolish"));  // this button would be in the place of "Upgrade", and it asks no question
            const auto canPay = [&] { return !shows("Not enough resources."); };
            waitFor("the goods", canPay, 20);
            press("#" + std::string(GuideViewNames::CONSTRUCT_SCREEN_CONSTRUCTION_BUTTON));
            waitFor(building, [&] { return told()[std::string("level ") + building] > before; });
            if (shows("Upgrade")) close(), enterBuilding("main");  // the answer that should lead back was lost
        }
        close();
    }

    void worship() {
        enterBuilding("temple");
        pressAll({"#athena", "#worship", "OK"});
        see("Worshiped in this city");
        close();
    }

    void research() {
        waitFor("wood for a research", [&] { return stocks()["wood"] > 200; });
        enterBuilding("academy");
        pressAll({"#slinger", "Research"});
        waitFor("the research", [&] { return told()["knows slinger"]; });
        close();
    }

    void recruit() {
        waitFor("the goods for an army", [&] { return std::min(stocks()["wood"], stocks()["stone"]) > 1400; });
        enterBuilding("barracks");
        pressAll({"#sword", "Train"});
        waitFor("the soldiers", [&] { return told()["units sword"] >= 12; });
        close();
    }

    void raid() {
        press("Map");
        const Element neighbour = nearestTown();
        tap(dragIntoReach([&] { return onStage(neighbour); }));
        pressAll({"Attack", "#selectAll"});
        const int army = told()["units sword"];
        press("#action");
        EXPECT_LT(told()["units sword"], army);
        close();

        press("#activities");
        ASSERT_TRUE(find<MovementsListItemRenderer>());
        int booty = 0;
        waitFor("the battle", [&] {
            inWorld([&](practice::World& world) {
                for (auto& [id, movement] : world.table("movements"))
                    booty = int(practice::whole(practice::part(movement, "booty"), "wood"));
            });
            return booty > 0;
        });
        int grown = 0;  // how much the stocks grow in the second when the troops return
        waitFor("the army", [&, wood = stocks()["wood"]]() mutable {
            grown = stocks()["wood"] - std::exchange(wood, stocks()["wood"]);
            return told()["units sword"] > army / 2;
        });
        EXPECT_GE(grown, booty);
        waitFor("an empty list", [&] { return !find<MovementsListItemRenderer>(); });
        close();
    }

    void castSpell() {
        waitFor("favor", [&] { return stocks()["favor"] > 60; });
        pressAll({"#GodHeaderButton", "#patroness", "Cast"});
        waitFor("Athena's guard", [&] { return told()["units archer"] == 4; });
        close();
    }

    void comeBack() {
        const Facts before = told();
        press("Menu");
        play("drag 320,850 320,250\n drag 320,850 320,250");
        press("Leave world");
        game().restart();
        see("Play");
        press("Play");
        see("New City");
        EXPECT_EQ(told(), before);
    }
};

TEST_F(Road, ANewGuestGoesTheWholeWay) {
    walk();
    EXPECT_EQ(retries, 0);
}

TEST_F(Road, OverABadConnectionTheClientEndsWithTheServersTown) {
    settings.world = "quick";
    settings.lag = 400;
    servers().add({.kind = Fault::Double, .times = 100'000});
    servers().add({.kind = Fault::Wrong, .times = 100'000});
    const std::pair<Fault::Kind, const char*> mishaps[] = {
        {Fault::Cut, "ApiBuildingOrder.buildUp"},
        {Fault::Truncated, "ApiBuildingTemple.changeGod"},
        {Fault::Cut, "ApiMobileAcademy.researchAndReturnData"},
        {Fault::Truncated, "ApiUnitOrders.build"},
        {Fault::Redirect, "ApiTownInfo.getDetailedAttackInfoWithResearches"},
        {Fault::Cut, "ApiTownInfo.sendUnits"},
        {Fault::Cut, "ApiTownInfo.cast"},
    };
    for (const auto& [kind, call] : mishaps) servers().add({.kind = kind, .call = call});
    for (const char* const unheard :
         {"ApiBuildingBuildData.forceUpdate", "ApiNotifications.mobileDummyFetch", "ApiMap.getDynamicDataForChunks"})
        servers().add({.kind = Fault::Html, .call = unheard});
    walk();
    EXPECT_EQ(retries, std::ssize(mishaps));
}

}  // namespace
}  // namespace korvadia
