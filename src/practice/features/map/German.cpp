/*
 * Pairs English refusals of the map, blessing and reservation calls with their German wording, and
 * hands the table over through a Feature that has nothing but these texts.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

// The left side repeats the sentences thrown as Refusal in the blessing, map and town code letter
// by letter. Whoever rewords one there must reword it here too, or the pair no longer matches.
constexpr German mapTexts[] = {
    {"The blessing cannot be moved yet.", "Der Segen kann noch nicht verlegt werden."},
    {"A besieged city cannot be blessed.", "Eine belagerte Stadt kann nicht gesegnet werden."},
    {"A city in revolt cannot be blessed.", "Eine Stadt in Revolte kann nicht gesegnet werden."},
    {"Only members of an alliance can reserve a city.", "Nur Mitglieder einer Allianz können eine Stadt reservieren."},
    {"You cannot reserve your own city.", "Deine eigene Stadt kannst du nicht reservieren."},
    {"This city is already reserved.", "Diese Stadt ist bereits reserviert."},
    {"You can delete only your own reservations.", "Du kannst nur deine eigenen Reservierungen löschen."},
    {"There is no such island.", "Diese Insel gibt es nicht."},
    {"There is no such skin.", "Dieses Stadtbild gibt es nicht."},
    {"You do not own this skin.", "Dieses Stadtbild besitzt du nicht."},
    {"You can reserve a city only for yourself.", "Du kannst eine Stadt nur für dich selbst reservieren."},
    {"There is no such reservation.", "Diese Reservierung gibt es nicht."},
    {"There is no blessing in this world.", "Auf dieser Welt gibt es keinen Segen."},
};

extern const Feature mapGerman{.german = mapTexts};

}  // namespace korvadia::practice
