#include "../islandmap/MapTest.h"
#include "controls/Button.h"
#include "models/academy/ResearchesModel.h"
#include "models/buildings/BuildingsModel.h"
#include "models/gods/DataGods.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/units/UnitsModel.h"
#include "practice/Favor.h"
#include "practice/Town.h"
#include "practice/rules/Battle.h"
#include "practice/rules/Researches.h"
#include "server/api/JsonHttpService.h"
#include "ui/guidance/GuideViewNames.h"
#include "ui/notices/UIToast.h"
#include "widgets/movements/MovementsListItemRenderer.h"

namespace korvadia {
namespace {

using practice::Fault;
using practice::Record;

// A new guest's first day in the world of ./play. He has his fingers and his eyes, and nothing else. The guide leads
// him until he knows how to build; then he goes his own way.
class Road : public MapTest {
protected:
    using Facts = std::map<std::string, int>;  // of a town: "level main", "units sword" …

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

    int retries = 0;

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
            EXPECT_FALSE(shows("Demolish"));  // it would stand where "Upgrade" stood, and asks no question
            const auto canPay = [&] { return !shows("Not enough resources."); };
            waitFor("the goods", canPay, 20);
            press("#" + std::string(GuideViewNames::CONSTRUCT_SCREEN_CONSTRUCTION_BUTTON));
            waitFor(building, [&] { return told()[std::string("level ") + building] > before; });
            if (shows("Upgrade")) close(), enterBuilding("main");  // only the answer leads back, and it was lost
        }
        close();
    }

    void worship() {
        enterBuilding("temple");
        pressAll({"#athena", "#worship", "OK"});
        see("Worshipped in this city");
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
        int grown = 0;  // in the second of their return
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
        see("New Town");
        EXPECT_EQ(told(), before);
    }

    // His hands

    // Until the server has answered and its word has been read. What has failed he tries again.
    void outwait() {
        for (int time = 0; time < 10; ++time) {
            script().player.await([&] { return !get<JsonHttpService>().isBusy() && !find<UIToast>(); });
            rest();
            if (!shows("Retry")) return;
            ++retries;
            tap("Retry");
        }
    }
    void follow() {
        outwait();
        script().player.follow();
        outwait();
    }
    void press(const std::string& what, Line line = Line::current()) {
        outwait();
        tap(what, line);
        outwait();
    }
    void pressAll(std::initializer_list<const char*> all, Line line = Line::current()) {
        for (const char* what : all) press(what, line);
    }
    void waitFor(const char* what, std::function<bool()> hasCome, int glance = 1) {
        script().attempt(std::string("waiting for ") + what, [&] {
            for (int seconds = 0; !hasCome(); seconds += glance) {
                if (seconds >= 600) throw std::runtime_error("ten minutes are too long");
                pass(glance);
            }
        });
    }
    // By their crosses, all that is open.
    void close() {
        outwait();
        const Sight sight = script().player.look();
        for (const auto& thing : sight.get_things())
            if (auto* button = thing.as<Button>();
                button && button->hasStyle("headerclosebutton") && sight.isHit(thing, thing.place.center())) {
                tap(button);
                return close();
            }
    }

    // To the middle of the screen, where no part of the HUD covers it.
    Point dragIntoReach(const std::function<Point()>& place) {
        const Point middle = stage().localBounds().center();
        for (int time = 0; time < 8 && !Rect{120, 280, 400, 400}.contains(place()); ++time) {
            const Point way = middle - place();
            script().player.drag(middle,
                                 middle + Point{std::clamp(way.x, -300.0, 300.0), std::clamp(way.y, -300.0, 300.0)});
            rest();
        }
        return place();
    }
    void enterBuilding(const std::string& id) {
        dragIntoReach([&] { return named(id).boundsIn(nullptr).center(); });
        if (id != std::exchange(_selected, id) || !shows("Enter")) press("#" + id);
        press("Enter");
    }
    DisplayObject* search(DisplayObject& view, const std::string& name) {
        if (view.get_name() == name) return &view;
        for (DisplayObject* child : childrenOf(view))
            if (DisplayObject* found = search(*child, name)) return found;
        return nullptr;
    }
    DisplayObject& named(const std::string& name) {
        if (DisplayObject* view = search(stage(), name)) return *view;
        throw std::runtime_error("Nothing is named " + name);
    }
    Element nearestTown() {
        Element nearest;
        const auto away = [&](const Element& town) {
            return std::hypot(town->xAbsolute - home().x, town->yAbsolute - home().y);
        };
        for (const Element& element : elements())
            if (element->itemType == BaseTileElement::TOWN && element->id != town().id &&
                (!nearest || away(element) < away(nearest)))
                nearest = element;
        if (!nearest) throw std::runtime_error("The map shows no neighbour");
        return nearest;
    }

    // His town

    TownVo& town() { return *get<TownModel>().get_activeTown(); }

    Facts told() {
        Facts facts{{"worships " + town().godType, 1},
                    {"points", town().points},
                    {"free people", town().resources->population},
                    {"gold", get<PlayerLedgerModel>().get_gold()}};
        for (const auto& rule : practice::buildingRules())
            facts[std::string("level ") + rule.id] = get<BuildingsModel>().getBuildingLevelFor(town().id, rule.id);
        for (const auto& rule : practice::researchRules())
            facts["knows " + std::string(rule.id)] = get<ResearchesModel>().isResearchedInTown(rule.id, town().id);
        for (const auto& [unit, count] : get<UnitsModel>().getUnitsOfTownInTown(town().id).value_or(UnitCounts()))
            if (count > 0) facts["units " + unit] = count;
        return facts;
    }
    Facts stocks() {
        Facts facts{{"favor", DataGods::getById("athena")->get_favor()}};
        for (const auto resource : Resource::ALL)
            facts[std::string(resource)] = town().resources->getResourceAmount(resource);
        return facts;
    }

    void expectSameTown() {
        Facts facts, held;
        inWorld([&, id = town().id](practice::World& world) {
            using namespace practice;
            Record& town = *world.find("towns", id);
            Record& player = *world.find("players", whole(town, "player_id"));
            facts = {{"worships " + text(town, "god"), 1},
                     {"points", pointsOf(town)},
                     {"free people", populationOf(world, town).free()},
                     {"gold", whole(player, "gold")}};
            for (const auto& rule : buildingRules()) facts[std::string("level ") + rule.id] = levelOf(town, rule.id);
            for (const auto& rule : researchRules())
                facts["knows " + std::string(rule.id)] = flag(part(town, "researches"), rule.id);
            for (const auto& [unit, count] : troopsAmong(garrison(world, town)))
                facts["units " + std::string(unit)] = count.to_number<int>();
            held["favor"] = int(favorOf(world, player, "athena"));
            for (const auto resource : Resource::ALL)
                held[std::string(resource)] = int(number(countResources(world, town), resource));
        });
        EXPECT_EQ(told(), facts);
        for (const auto& [stock, amount] : held)  // the two clocks are up to two seconds apart
            EXPECT_NEAR(stocks()[stock], amount, stock == "favor" ? 1 : 13) << stock;
    }

    std::string _selected;  // in the town
};

TEST_F(Road, ANewGuestGoesAllOfIt) {
    walk();
    EXPECT_EQ(retries, 0);
}

TEST_F(Road, OverABadConnectionHeEndsWithTheTownThatTheServerHas) {
    settings.world = "quick";
    servers().add({.kind = Fault::Delay, .times = 100'000, .milliseconds = 700});
    servers().add({.kind = Fault::Double, .times = 100'000});
    servers().add({.kind = Fault::Wrong, .times = 100'000});
    const std::pair<Fault::Kind, const char*> mishaps[] = {
        {Fault::Cut, "ApiBuildingOrder.buildUp"},
        {Fault::Cut, "ApiNotifications.mobileDummyFetch"},
        {Fault::Html, "ApiBuildingBuildData.forceUpdate"},
        {Fault::Truncated, "ApiBuildingTemple.changeGod"},
        {Fault::Cut, "ApiMobileAcademy.researchAndReturnData"},
        {Fault::Truncated, "ApiUnitOrders.build"},
        {Fault::BadRequest, "ApiMap.getDynamicDataForChunks"},
        {Fault::Redirect, "ApiTownInfo.getDetailedAttackInfoWithResearches"},
        {Fault::Cut, "ApiTownInfo.sendUnits"},
        {Fault::Cut, "ApiTownInfo.cast"},
    };
    for (const auto& [kind, call] : mishaps) servers().add({.kind = kind, .call = call});
    walk();
    EXPECT_EQ(retries, std::ssize(mishaps));  // the fetch that is cut is that of his first "Retry"
}

}  // namespace
}  // namespace korvadia
