/*
 * Lists visits to the world "wonders" in two ways. Some jump by NavigationSignal to the wonder
 * view of an island, with changes that vary the player or the world; others follow a written way
 * of opening a screen and tapping an element.
 */
#include "messages/ViewStates.h"
#include "playtest/Visit.h"

namespace korvadia {

void visitWonders(Visits& visits) {
    // The jump keeps its own copy of islandId, as it runs after this function has returned.
    const auto site = [&](const char* name, int islandId, std::string changes = {}) {
        visits.push_back(
            {.name = name, .world = "wonders", .changes = std::move(changes), .go = [=](PracticeGame& game) {
                 game.get<NavigationSignal>().to(ViewStates::WONDERS, islandId);
             }});
    };
    constexpr int FREE_SITE = 3565, OF_OTHERS = 3566;
    site("WondersHolder", FREE_SITE);
    site("WonderSingleScreen", FREE_SITE);
    site("WonderSingleScreen.others", OF_OTHERS);
    site("WonderSingleScreen.member", FREE_SITE, R"({"newcomer": {"alliance_rights": null}})");
    // Unlike ".member", which loses only the rights, this player has no alliance either.
    site("WonderSingleScreen.alone", FREE_SITE, R"({"newcomer": {"alliance_id": null, "alliance_rights": null}})");
    site("WonderSingleScreen.early", FREE_SITE,
         R"({"worlds": {"de1": {"started_in": -8000000, "age_of_wonder_started_in": null}}})");
    // Differs from ".early" only in the world_wonder_new_endgame flag, so keep their other values
    // equal.
    site("WonderSingleScreen.announced", FREE_SITE,
         R"({"worlds": {"de1": {"started_in": -8000000, "age_of_wonder_started_in": null,
                                "world_wonder_new_endgame": true}}})");
    site("WonderSingleScreen.grace", FREE_SITE, R"({"worlds": {"de1": {"age_of_wonder_started_in": -90000}}})");
    visits.push_back({.name = "WonderListScreen", .world = "wonders", .way = "open WonderSingleScreen\n tap #action"});

    // The wonder's name becomes the id of the tapped element, as in "tap #colossus_of_rhodes".
    const auto ofAlliance = [&](const char* name, const std::string& wonder) {
        visits.push_back({.name = name, .world = "wonders", .way = "open AllianceWonderListScreen\n tap #" + wonder});
    };
    visits.push_back({.name = "AllianceWonderListScreen", .world = "wonders"});
    ofAlliance("AllianceWonderDetailScreen", "colossus_of_rhodes");
    ofAlliance("AllianceWonderDetailScreen.ready", "statue_of_zeus_at_olympia");
    ofAlliance("AllianceWonderDetailScreen.growing", "lighthouse_of_alexandria");
    ofAlliance("AllianceWonderDetailScreen.resting", "great_pyramid_of_giza");
    ofAlliance("AllianceWonderDetailScreen.finished", "temple_of_artemis_at_ephesus");
}

}  // namespace korvadia
