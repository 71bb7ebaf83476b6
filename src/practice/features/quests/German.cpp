/*
 * Pairs English texts with their German wording, and hands the table to the rest of the program
 * through one Feature. The left side of a row repeats a text from the quest code, such as the
 * refusals and messages in IslandQuests.cpp.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

// A row with # covers a text that ends in a number: taskText() in Quests.cpp writes a building's
// name, ": level " and the amount. Change the wording there and here together, or the two no
// longer match.
constexpr German questsTexts[] = {
    {"This quest is not fulfilled.", "Diese Quest ist nicht erfüllt."},
    {"There is no such quest.", "Diese Quest gibt es nicht."},
    {"This quest lies on another island.", "Diese Quest liegt auf einer anderen Insel."},
    {"This quest asks for nothing like that.", "Diese Quest verlangt nichts dergleichen."},
    {"You have decided already.", "Du hast dich schon entschieden."},
    {"You are waiting already.", "Du wartest schon."},
    {"They are on their way.", "Sie sind unterwegs."},
    {"They are on their way already.", "Sie sind schon unterwegs."},
    {"You have no city on this island any more.", "Auf dieser Insel hast du keine Stadt mehr."},
    {"Neither ships nor catapults can fight here.", "Weder Schiffe noch Katapulte können hier kämpfen."},
    {"Only land units can gather here.", "Nur Landeinheiten können sich hier sammeln."},
    {"You have chosen no resources.", "Du hast keine Rohstoffe gewählt."},
    {"Timber camp: level #", "Holzfäller: Stufe #"},
    {"Quarry: level #", "Steinbruch: Stufe #"},
    {"Farm: level #", "Bauernhof: Stufe #"},
    {"Warehouse: level #", "Lager: Stufe #"},
    {"Silver mine: level #", "Silbermine: Stufe #"},
    {"Senate: level #", "Senat: Stufe #"},
    {"Barracks: level #", "Kaserne: Stufe #"},
    {"Temple: level #", "Tempel: Stufe #"},
    {"Marketplace: level #", "Marktplatz: Stufe #"},
    {"Harbor: level #", "Hafen: Stufe #"},
    {"Academy: level #", "Akademie: Stufe #"},
    {"City wall: level #", "Stadtmauer: Stufe #"},
    {"Cave: level #", "Versteck: Stufe #"},
};

// Constants are local to their file by default, so extern makes this one visible to others.
extern const Feature questsGerman{.german = questsTexts};

}  // namespace korvadia::practice
