/*
 * Registers visits to quest screens with quests that are put together here and not taken from a
 * server. `openQuest` makes a quest from its key, lays a state, texts and one reward over it as
 * JSON, and passes it along with the navigation. `visitQuests` goes through the kinds of reward on
 * one screen and then opens the screens for the name, the registration and the welcome, the last
 * of which gets its navigation from a creator instead.
 */
#include "messages/ViewStates.h"
#include "models/quests/DataQuests.h"
#include "models/quests/TutorialQuest.h"
#include "models/quests/WelcomeQuest.h"
#include "playtest/Visit.h"

namespace korvadia {

namespace {

// Opens a quest that exists only in the client.
auto openQuest(std::string_view viewState, std::string_view key, const std::string& state, const std::string& reward) {
    // The state and the reward are copied as strings, but `viewState` and `key` are copied only as
    // views. Their text must live until the visit runs, as that of the constants passed below
    // does.
    return [=](PracticeGame& game) {
        const auto quest = make<TutorialQuest>(DataQuests::getQuestByQuestKey(key));
        // The pieces are joined without escaping, so the key and the state must not contain
        // quotes. `reward` is placed inside the brackets of a list and has to be one complete JSON
        // object.
        quest->set_dynamicData(JsonValue::parse(R"({"progressable_id": ")" + std::string(key) + R"(", "state": ")" +
                                                state + R"(",
            "progress_new": {"state": [0, 1, 0]}, "static_data": {
                "name": "Handel und Wandel auf dem großen Marktplatz",
                "short_description": "Ein Händler aus Milet hat nach dem Preis unserer Oliven gefragt, und niemand wusste ihn.",
                "tasks": [{"description": "Marktplatz: Stufe 5"}, {"description": "Lager: Stufe 10"},
                          {"description": "Handle mit einem Spieler, der auf einer anderen Insel als du seine Stadt gegründet hat, und bringe ihm mindestens <b>tausend</b> Einheiten Holz"}],
                "rewards": [)" + reward + "]}}"));
        // The quest travels with the navigation, so its data must be set before this call.
        game.get<NavigationSignal>().to(viewState, quest);
    };
}

}  // namespace

void visitQuests(Visits& visits) {
    // `name` becomes the ending of the visit's name and `reward` goes into the quest unchanged. A
    // new row is enough to add another visit.
    const struct {
        const char *name, *reward;
    } rewards[]{
        {"resources", R"({"type": "resources", "data": {"wood": 500, "iron": 12000}})"},
        {"units",
         R"({"type": "units", "data": {"sword": 20, "slinger": 5, "archer": 8, "hoplite": 120, "rider": 3, "catapult": 1}})"},
        {"power",
         R"({"type": "power", "data": {"resource_boost": 1}, "configuration": {"type": "wood", "percent": 20}})"},
        {"favor", R"({"type": "favor", "data": {"favor": 150, "god": "athena"}})"},
        {"culture", R"({"type": "culture", "data": {"culture": 2}})"},
        {"gold", R"({"type": "gold", "data": {"gold": 50}})"},
        {"coinsOfWar", R"({"type": "coins_of_war", "data": {"coins_of_war": 15}})"},
        {"coinsOfWisdom", R"({"type": "coins_of_wisdom", "data": {"coins_of_wisdom": 15}})"},
        {"unknown", R"({"type": "glory", "data": {"glory": 1}})"},
    };
    // The two plain texts become strings in the call of `openQuest`, so the stored function
    // doesn't depend on the pointers.
    const auto add = [&](const std::string& name, std::string_view view, std::string_view key, const char* state,
                         const char* reward) {
        visits.push_back({.name = name, .world = "empire", .go = openQuest(view, key, state, reward)});
    };
    // The first row also serves the visits that aren't about rewards, so moving another row to the
    // front changes their reward too.
    const char* const usual = rewards[0].reward;
    add("QuestScreen", ViewStates::QUEST_SCREEN, DataQuests::BUILD_MARKET_QUEST, "running", usual);
    // The quest is the same as in the visit before, but its state is "satisfied" instead of
    // "running". The first row gives "QuestScreen.resources".
    for (const auto& [name, reward] : rewards)
        add(std::string("QuestScreen.") + name, ViewStates::QUEST_SCREEN, DataQuests::BUILD_MARKET_QUEST, "satisfied",
            reward);
    add("SetNameQuestScreen", ViewStates::SET_NAME_QUEST_SCREEN, DataQuests::SET_NAME_DP_QUEST, "running", usual);
    add("FinishRegistrationQuestScreen", ViewStates::FINISH_REGISTRATION_QUEST_SCREEN, DataQuests::REGISTER_DP_QUEST,
        "running", usual);
    visits.push_back({.name = "QuestWelcomeScreen", .go = [](PracticeGame& game) {
                          game.get<NavigationSignal>().dispatch(
                              WelcomeInterstitialNavigationCreator::createWelcomeInterstitialNavigationObject());
                      }});
}

}  // namespace korvadia
