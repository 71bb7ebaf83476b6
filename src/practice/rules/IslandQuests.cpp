/*
 * Holds the island quests as a constant table and collects their bilingual texts for the
 * translations. A quest offers two sides, and a side joins a deed to a challenge, the JSON that
 * configures it and the power given as a reward. The table is the single source: the quests are
 * read through islandQuestRules(), and the list of texts is built from the same rows when the
 * program starts, so a new quest brings its translations along. The order of the definitions
 * matters, because the Feature object at the end takes its texts from the list above it.
 */
#include "practice/rules/IslandQuests.h"

#include <vector>

#include "practice/Feature.h"

namespace korvadia::practice {

// The challenge decides which keys its JSON has: spend_resources has "resources", wait_time
// "time_to_wait", collect_units "count_to_rally", attack_npc and provoke_attack "units", and
// bear_effect "time_to_wait" with the id of an "effect". Nothing here checks this, nor that the
// ids of effects and rewards exist among the powers in Gods.cpp, so a typing error compiles.
// Within a quest the two sides differ in both challenge and reward. The array is static because
// the span merely points to it, and constexpr so that it is ready even while other objects are
// still being initialized.
std::span<const IslandQuestRule> islandQuestRules() {
    // clang-format off
    static constexpr IslandQuestRule quests[] = {
        {"AllJustAnExploit", {"Muscles and stones", "Muskeln und Steine"},
         {{{"Invest in the quarry.", "Investiere in den Steinbruch."},
           "spend_resources", R"({"resources": {"wood": 400, "stone": 200, "iron": 400}})", "resource_boost"},
          {{"Take the workers into your army, and drill them.", "Nimm die Arbeiter in dein Heer auf und drille sie."},
           "wait_time", R"({"time_to_wait": 2700})", "unit_training_boost"}}},
        {"CampOfTheDesperate", {"Too few wagons", "Zu wenige Wagen"},
         {{{"Send men who carry the weakest.", "Schicke Männer, die die Schwächsten tragen."},
           "collect_units", R"({"count_to_rally": 25})", "population_boost"},
          {{"Save only those who can fight, though the sick curse you.",
            "Rette nur, wer kämpfen kann, auch wenn dich die Kranken verfluchen."},
           "bear_effect", R"({"time_to_wait": 2700, "effect": {"id": "pest"}})", "unit_training_boost"}}},
        {"CaravanWithoutProtection", {"The unguarded caravan", "Die schutzlose Karawane"},
         {{{"Escort it to the harbor.", "Geleite sie zum Hafen."},
           "collect_units", R"({"count_to_rally": 30})", "instant_resources"},
          {{"Take its horses by force.", "Nimm ihr die Pferde mit Gewalt."},
           "attack_npc", R"({"units": {"sword": 8, "slinger": 12}})", "unit_training_boost"}}},
        {"CelebrationsOfARuler", {"A feast for the ruler", "Ein Fest für den Herrscher"},
         {{{"Hold the celebrations, and let the guards drink too.",
            "Richte die Feier aus und lass auch die Wachen trinken."},
           "bear_effect", R"({"time_to_wait": 3600, "effect": {"id": "defense_penalty"}})", "favor_boost"},
          {{"Cancel them, and lure your opponent out of hiding.",
            "Sage sie ab und locke deinen Gegner aus der Deckung."},
           "provoke_attack", R"({"units": {"sword": 12, "archer": 6}})", "resource_boost"}}},
        {"ChildOfTheGods", {"A child of the gods", "Ein Götterkind"},
         {{{"Help the couple to bring it up.", "Hilf dem Paar, es großzuziehen."},
           "spend_resources", R"({"resources": {"wood": 300, "stone": 200, "iron": 500}})", "favor_boost"},
          {{"Raise it in your barracks.", "Ziehe es in deiner Kaserne auf."},
           "wait_time", R"({"time_to_wait": 7200})", "unit_training_boost"}}},
        {"Crusade", {"Crusade", "Kreuzzug"},
         {{{"Win them back with gifts.", "Gewinne sie mit Geschenken zurück."},
           "spend_resources", R"({"resources": {"wood": 300, "stone": 300, "iron": 300}})", "favor_boost"},
          {{"Drive them out of the city.", "Vertreibe sie aus der Stadt."},
           "attack_npc", R"({"units": {"sword": 10, "slinger": 5}})", "resource_boost"}}},
        {"HeroOfThePopulace", {"The hero of the people", "Der Held des Volkes"},
         {{{"Believe him, and send him honest guards.", "Glaube ihm und schicke ihm ehrliche Wachen."},
           "collect_units", R"({"count_to_rally": 15})", "population_boost"},
          {{"Lock him up, and wait for the people's anger.", "Sperre ihn ein und erwarte die Wut des Volkes."},
           "provoke_attack", R"({"units": {"sword": 10, "slinger": 20}})", "unit_training_boost"}}},
        {"HolyHauntedForest", {"The haunted forest", "Der Spukwald"},
         {{{"Calm the dryads with offerings.", "Besänftige die Dryaden mit Opfergaben."},
           "spend_resources", R"({"resources": {"wood": 100, "stone": 300, "iron": 600}})", "favor_boost"},
          {{"Drive the dryads out of their forest.", "Vertreibe die Dryaden aus ihrem Wald."},
           "attack_npc", R"({"units": {"archer": 15}})", "instant_resources"}}},
        {"IntrigueOfMerchants", {"Two ruined merchants", "Zwei ruinierte Händler"},
         {{{"Lend the coin minter your silver.", "Leihe dem Münzpräger dein Silber."},
           "spend_resources", R"({"resources": {"wood": 100, "stone": 100, "iron": 800}})", "instant_currency"},
          {{"Let the weapons dealer forge for you.", "Lass den Waffenhändler für dich schmieden."},
           "wait_time", R"({"time_to_wait": 3600})", "unit_training_boost"}}},
        {"QuestionOfMathematics", {"A question of mathematics", "Eine Frage der Mathematik"},
         {{{"Strengthen the walls.", "Verstärke die Mauern."},
           "spend_resources", R"({"resources": {"wood": 200, "stone": 700, "iron": 100}})", "population_boost"},
          {{"Build your residence, whatever he reckons.", "Baue deine Residenz, was er auch rechnet."},
           "wait_time", R"({"time_to_wait": 5400})", "resource_boost"}}},
        {"RefugeesOrPrey", {"Refugees or prey", "Flüchtlinge oder Beute"},
         {{{"Let them go, and wait for their silver.", "Lass sie ziehen und warte auf ihr Silber."},
           "wait_time", R"({"time_to_wait": 3600})", "instant_resources"},
          {{"Attack their camp.", "Greife ihr Lager an."},
           "attack_npc", R"({"units": {"sword": 15, "archer": 10, "hoplite": 5}})", "unit_training_boost"}}},
        {"RiddanceOfThePoor", {"Unrest in the slums", "Unruhe in den Elendsvierteln"},
         {{{"Build the poor better houses.", "Baue den Armen bessere Häuser."},
           "spend_resources", R"({"resources": {"wood": 600, "stone": 400, "iron": 100}})", "population_boost"},
          {{"Raze the slums, and bear what creeps out of them.",
            "Reiße die Viertel ab und ertrage, was aus ihnen kriecht."},
           "bear_effect", R"({"time_to_wait": 3600, "effect": {"id": "pest"}})", "resource_boost"}}},
        {"TearOffThePast", {"The old barracks", "Die alte Kaserne"},
         {{{"Build a shrine in its place.", "Baue an ihrer Stelle einen Schrein."},
           "spend_resources", R"({"resources": {"wood": 200, "stone": 700, "iron": 200}})", "favor_boost"},
          {{"Renovate it, and go on training.", "Setze sie instand und bilde weiter aus."},
           "wait_time", R"({"time_to_wait": 5400})", "unit_training_boost"}}},
        {"TheBrothel", {"Silver to spare", "Silber im Überfluss"},
         {{{"Lay out gardens for everybody.", "Lege Gärten für alle an."},
           "spend_resources", R"({"resources": {"wood": 300, "stone": 300, "iron": 700}})", "population_boost"},
          {{"Open a tavern, though the guards will find it.",
            "Eröffne eine Taverne, auch wenn die Wachen sie finden."},
           "bear_effect", R"({"time_to_wait": 1800, "effect": {"id": "defense_penalty"}})", "resource_boost"}}},
        {"TheDesperateVillage", {"The desperate village", "Das verzweifelte Dorf"},
         {{{"Send troops to guard the village.", "Schicke Truppen, die das Dorf bewachen."},
           "collect_units", R"({"count_to_rally": 20})", "resource_boost"},
          {{"Lure the bandits to your own walls.", "Locke die Banditen vor deine eigenen Mauern."},
           "provoke_attack", R"({"units": {"sword": 15}})", "favor_boost"}}},
        {"TheDestroyedShrine", {"The desecrated shrine", "Der geschändete Schrein"},
         {{{"Build it up again.", "Baue ihn wieder auf."},
           "spend_resources", R"({"resources": {"wood": 300, "stone": 500, "iron": 200}})", "favor_boost"},
          {{"Follow the footprints into the forest.", "Folge den Fußspuren in den Wald."},
           "attack_npc", R"({"units": {"sword": 6, "archer": 12}})", "unit_training_boost"}}},
        {"TheEpidemicPlague", {"The plague", "Die Seuche"},
         {{{"Bury the dead as custom demands.", "Bestatte die Toten, wie es Brauch ist."},
           "wait_time", R"({"time_to_wait": 7200})", "favor_boost"},
          {{"Burn them, and live with the smoke.", "Verbrenne sie und lebe mit dem Rauch."},
           "bear_effect", R"({"time_to_wait": 1800, "effect": {"id": "pest"}})", "population_boost"}}},
        {"TheLonePilgrim", {"The lone pilgrim", "Der einsame Pilger"},
         {{{"Let him rest until he has recovered.", "Lass ihn ruhen, bis er sich erholt hat."},
           "wait_time", R"({"time_to_wait": 3600})", "population_boost"},
          {{"Take his banner, and bear his curse.", "Nimm sein Banner und trage seinen Fluch."},
           "bear_effect", R"({"time_to_wait": 1800, "effect": {"id": "pest"}})", "unit_training_boost"}}},
        {"TheStrandedCaptain", {"The stranded captain", "Der gestrandete Kapitän"},
         {{{"Hunt down the witch.", "Mach Jagd auf die Hexe."},
           "attack_npc", R"({"units": {"slinger": 20, "hoplite": 5}})", "resource_boost"},
          {{"Hire him, and bear his curse.", "Heuere ihn an und trage seinen Fluch."},
           "bear_effect", R"({"time_to_wait": 2700, "effect": {"id": "narcissism"}})", "unit_training_boost"}}},
        {"TheTournamentOfTheChariots", {"The chariot race", "Das Wagenrennen"},
         {{{"Sponsor the next race.", "Bezahle das nächste Rennen."},
           "spend_resources", R"({"resources": {"wood": 500, "stone": 100, "iron": 500}})", "favor_boost"},
          {{"Let your troops parade through the village.", "Lass deine Truppen im Dorf aufmarschieren."},
           "collect_units", R"({"count_to_rally": 40})", "unit_training_boost"}}},
        {"ThreatFromOutside", {"Threat from outside", "Gefahr von außen"},
         {{{"Hold out behind your walls.", "Halte hinter deinen Mauern stand."},
           "provoke_attack", R"({"units": {"sword": 20, "slinger": 10}})", "population_boost"},
          {{"Strike first.", "Schlage zuerst zu."},
           "attack_npc", R"({"units": {"sword": 20, "slinger": 10}})", "resource_boost"}}},
    };
    // clang-format on
    return quests;
}

// The texts in these rows, for the translations.
const std::vector<German> islandQuestGerman = [] {
    // Filled once, by a lambda that is called on the spot, so that the finished list can be const.
    // With one name and two deeds for each of the 21 quests it ends up with 63 entries.
    std::vector<German> texts;
    // Calling the function here is sound although this runs before main: its table is a
    // compile-time constant and doesn't depend on the order in which files are initialized. The
    // loop follows the order of the rows, so the texts of a quest stay together.
    for (const IslandQuestRule& quest : islandQuestRules()) {
        // The name comes before the deeds, so the list begins with "Muscles and stones", then
        // "Invest in the quarry." and then the text about drilling the workers. The quest's id is
        // left out, as it has no German counterpart.
        texts.push_back(quest.name);
        // Of a side just the deed is taken, since the challenge, the configuration and the reward
        // are identifiers and JSON rather than texts in two languages. A further bilingual member
        // in Side or in the rule would have to be added to these loops by hand, or its German text
        // would be missing from the list. Equal texts would be entered twice, as nothing is
        // compared.
        for (const IslandQuestRule::Side& side : quest.sides) texts.push_back(side.deed);
    }
    // Returning the local vector by name needs no copy of its elements: it is moved or built in
    // place.
    return texts;
}();

// Must stay below islandQuestGerman, because objects in one file are initialized from top to
// bottom and this one would otherwise read a vector that isn't constructed yet. The word extern is
// needed as well: a const object at namespace scope is otherwise visible in its own file alone,
// and no other could refer to it. Between files the order isn't fixed, so the initializer of a
// global elsewhere can't count on these texts being there.
extern const Feature islandQuestTexts{.german = islandQuestGerman};

}  // namespace korvadia::practice
