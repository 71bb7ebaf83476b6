/*
 * Pairs the English names and descriptions of the researches with their German texts and offers
 * them to the rest of the program as part of a Feature. Both descriptions of diplomacy have their
 * own pair, because worlds with moods use a longer text.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

// The English half must repeat the text from Researches.cpp exactly, including the full stop. A
// new research needs a pair for its name and one for its description. Words that are the same in
// both languages, such as "Bireme", are listed as well.
constexpr German researchNames[] = {
    {"Slinger", "Schleuderer"},
    {"Your barracks can train slingers.", "Deine Kaserne kann Schleuderer ausbilden."},
    {"Archer", "Bogenschütze"},
    {"Your barracks can train archers.", "Deine Kaserne kann Bogenschützen ausbilden."},
    {"Hoplite", "Hoplit"},
    {"Your barracks can train hoplites.", "Deine Kaserne kann Hopliten ausbilden."},
    {"Spoils", "Beute"},
    {"The villages give more at a time, but then rest longer.",
     "Die Dörfer geben mehr auf einmal, ruhen danach aber länger."},
    {"Diplomacy", "Diplomatie"},
    {"Each level of the farm brings 15 militia, not 10.", "Jede Stufe des Bauernhofs bringt 15 statt 10 Milizionäre."},
    {"Each level of the farm brings 15 militia, not 10, and the villages give 15% more resources.",
     "Jede Stufe des Bauernhofs bringt 15 statt 10 Milizionäre, und die Dörfer geben 15% mehr Rohstoffe."},
    {"Bireme", "Bireme"},
    {"Your harbor can build biremes.", "Dein Hafen kann Biremen bauen."},
    {"Light ship", "Leichtes Schiff"},
    {"Your harbor can build light ships.", "Dein Hafen kann leichte Schiffe bauen."},
    {"Horseman", "Reiter"},
    {"Your barracks can train horsemen.", "Deine Kaserne kann Reiter ausbilden."},
    {"Colony ship", "Kolonieschiff"},
    {"Your harbor can build colony ships.", "Dein Hafen kann Kolonieschiffe bauen."},
    {"Crane", "Kran"},
    {"Buildings rise faster.", "Gebäude entstehen schneller."},
    {"Architecture", "Architektur"},
    {"Buildings cost less.", "Gebäude kosten weniger."},
    {"Chariot", "Streitwagen"},
    {"Your barracks can train chariots.", "Deine Kaserne kann Streitwagen ausbilden."},
    {"Berths", "Kojen"},
    {"Transport ships carry more soldiers.", "Transportschiffe fassen mehr Soldaten."},
    {"Trireme", "Trireme"},
    {"Your harbor can build triremes.", "Dein Hafen kann Triremen bauen."},
    {"Catapult", "Katapult"},
    {"Your barracks can build catapults.", "Deine Kaserne kann Katapulte bauen."},
    {"Conquest", "Eroberung"},
    {"Your soldiers can conquer cities.", "Deine Soldaten können Städte erobern."},
};

// A const object would normally be visible in this file alone; `extern` lets other files refer to
// it by name. The table can stay private, as it exists for the whole run.
extern const Feature researchNamesGerman{.german = researchNames};

}  // namespace korvadia::practice
