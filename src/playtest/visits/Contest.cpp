/*
 * Lists visits to the contest's screens in the world "contest". Most come from `look`, which puts
 * the athlete's state into the changes, so that one screen can be seen in several states. The
 * skinned visits write their own changes, and the info pages get a navigation of their own.
 */
#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "playtest/Visit.h"
#include "widgets/events/BaseInfoScreen.h"

namespace korvadia {

void visitContest(Visits& visits) {
    // The athlete is pasted into the changes as it is, so it must be a complete JSON object; "{}"
    // changes nothing about him.
    const auto look = [&](std::string name, std::string then = {}, const std::string& athlete = "{}") {
        visits.push_back({.name = std::move(name),
                          .world = "contest",
                          .changes = R"({"worlds": {"de1": {"players": {"1001": {
                              "hints": {"korvathlon_tutorial_mobile": true}, "athlete": )" +
                                     athlete + "}}}}}",
                          .then = std::move(then)});
    };
    // Makes six visits, such as "KorvathlonWelcomeScreen.summer" with the skin
    // "korvathlon_summer".
    for (const std::string skin : {"summer", "winter"})
        for (const char* screen : {"KorvathlonWelcomeScreen.", "KorvathlonEndScreen.", "KorvathlonTrainingScreen."})
            visits.push_back(
                {.name = screen + skin,
                 .world = "contest",
                 .changes = R"({"worlds": {"de1": {"benefits": {"1": {"params": {"skin": "korvathlon_)" + skin +
                            R"("}}}, "players": {"1001": {"hints": {"korvathlon_tutorial_mobile": true}}}}}})"});
    for (const char* screen : {"KorvathlonWelcomeScreen", "KorvathlonEndScreen", "KorvathlonTabScreen",
                               "KorvathlonTrainingScreen", "KorvathlonSkillsScreen", "KorvathlonCompetitionScreen"})
        look(screen);
    for (int page = 0; page < 7; ++page) {
        // Page 0 has no suffix; the others are ".1" to ".6".
        look("KorvathlonInfoScreen" + (page ? "." + std::to_string(page) : ""));
        // Completes the visit that `look` has just added, so nothing may be added in between.
        visits.back().go = [page](PracticeGame& game) {
            game.get<NavigationSignal>().dispatch(
                make<NavigationChain>(ViewStates::KORVATHLON_INFO_POPUP, make<InfoPageNavigationTarget>(page)));
        };
    }
    // Ends with a line break, so that further commands can be appended, as the last visit does.
    const std::string down = "wheel 320,600 -30\n throw 200,400 200,60\n rest\n ";
    look("KorvathlonTrainingScreen.boost", down,
         R"({"training_bonus_starts_in": -600, "training_bonus_ends_in": 3000, "extra_slot_count": 2})");
    look("KorvathlonTrainingScreen.units", "wheel 320,600 -5\n rest\n tap #addUnits\n rest");
    look("KorvathlonSkillsScreen.more", down);
    look("KorvathlonSkillsScreen.none", down, R"({"training_points": 30})");
    look("KorvathlonCompetitionScreen.paid", down, R"({"next_free_participation_in": 1200})");
    look("KorvathlonCompetitionScreen.result", down + "try tap #participate\n rest");
}

}  // namespace korvadia
