#pragma once

#include "../islandmap/MapTest.h"
#include "controls/Button.h"
#include "models/academy/ResearchesModel.h"
#include "models/alliance/AllianceModel.h"
#include "models/buildings/BuildingsModel.h"
#include "models/gods/DataGods.h"
#include "models/heroes/PlayerHeroesModel.h"
#include "models/olympus/AllianceCommands.h"
#include "models/olympus/OlympusTemples.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/reports/ReportStatusModel.h"
#include "models/villages/BattlepointsModel.h"
#include "models/villages/FarmtownRelationsModel.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/features/gods/Favor.h"
#include "practice/rules/Battle.h"
#include "practice/rules/Researches.h"
#include "server/api/JsonHttpService.h"
#include "ui/notices/UIToast.h"

namespace korvadia {

// A player who only looks and taps, without any help from the game's code.
class Traveller : public MapTest {
protected:
    using Facts = std::map<std::string, int>;  // about a town: "level main", "units sword" …

    int retries = 0;

    // Hands

    // Waits until the server has answered, and the player has read the notices. Tries again what has failed.
    void outwait() {
        for (int time = 0; time < 10; ++time) {
            script().player.await([&] {
                return !get<JsonHttpService>().isBusy() && !find<UIToast>() &&
                       (shows("Retry") || !script().player.isKeptWaiting());
            });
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
    // Closes everything that is open, by the crosses.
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

    // Drags the place to the middle of the screen, where no part of the HUD covers it.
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

    // Runs the lines of a Script, each as soon as possible. There are four additional commands: "building barracks"
    // enters that building of the town, "place 811" taps a town or village on the map, "close" closes everything that
    // is open, and "restart" restarts the game.
    void live(const std::string& lines, Line line = Line::current()) {
        std::istringstream all(lines);
        for (std::string step; std::getline(all >> std::ws, step);) {
            outwait();
            const std::string word = step.substr(0, step.find(' ')),
                              rest = step.substr(std::min(step.size(), word.size() + 1));
            if (word == "building")
                enterBuilding(rest);
            else if (word == "place")
                tapPlace(std::stoi(rest));
            else if (word == "close")
                close();
            else if (word == "restart")
                game().restart();
            else
                play(step, line);
        }
        outwait();
    }
    void tapPlace(int id) {
        const auto all = elements();
        const auto found = std::ranges::find(all, id, [](auto& element) { return element->id; });
        if (found == all.end()) throw std::runtime_error("The map shows no " + std::to_string(id));
        tap(dragIntoReach([&, element = *found] { return onStage(element); }));
    }

    // The town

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

    // The other facts that the client knows about the world.
    Facts affairs() {
        const auto& unread = get<ReportStatusModel>().get_reportStatusData();
        Facts facts{{"alliance", get<AllianceModel>().get_allianceId()},
                    {"unread mails", unread.numberOfNewMessages},
                    {"unread reports", unread.numberOfNewReports},
                    {"unread posts", unread.numberOfNewForumPosts},
                    {"battle points", get<BattlepointsModel>().get_battlepointsForActivePlayer()},
                    {"villages", get<FarmtownRelationsModel>().get_unlockedFarmtownsCount()},
                    {"heroes", get<PlayerHeroesModel>().getCurrentElementNumber()},
                    {"movements", int(get<AllianceCommands>().getDataForView().size())}};
        for (const auto& temple : get<OlympusTemples>().getTemplesOfSize())
            if (temple->alliance_id > 0) facts["holder of " + temple->get_name()] = temple->alliance_id;
        return facts;
    }

    // The server's facts. The stocks are separate, as they grow.
    struct Held {
        Facts facts, stocks;
    };
    Held heldOf(int town) {
        Held held;
        inWorld([&](practice::World& world) {
            using namespace practice;
            Record& record = *world.find("towns", town);
            Record& player = *world.find("players", whole(record, "player_id"));
            held.facts = {{"worships " + text(record, "god"), 1},
                          {"points", pointsOf(record)},
                          {"free people", populationOf(world, record).free()},
                          {"gold", whole(player, "gold")}};
            for (const auto& rule : buildingRules())
                held.facts[std::string("level ") + rule.id] = levelOf(record, rule.id);
            for (const auto& rule : researchRules())
                held.facts["knows " + std::string(rule.id)] = flag(part(record, "researches"), rule.id);
            for (const auto& [unit, count] : troopsAmong(garrison(world, record)))
                held.facts["units " + std::string(unit)] = count.to_number<int>();
            held.stocks["favor"] = int(favorOf(world, player, "athena"));
            for (const auto resource : Resource::ALL)
                held.stocks[std::string(resource)] = int(number(countResources(world, record), resource));
        });
        return held;
    }
    static void expectSame(const Facts& told, Facts stocks, const Held& held) {
        EXPECT_EQ(told, held.facts);
        for (const auto& [stock, amount] : held.stocks)  // the clocks of client and server may differ by two seconds
            EXPECT_NEAR(stocks[stock], amount, stock == "favor" ? 1 : 13) << stock;
    }
    void expectSameTown() { expectSame(told(), stocks(), heldOf(town().id)); }

private:
    std::string _selected;  // the selected building of the town
};

}  // namespace korvadia
