#include "practice/Feature.h"

namespace korvadia::practice {

constexpr German mapTexts[] = {
    {"The blessing cannot be moved yet.", "Der Segen kann noch nicht verlegt werden."},
    {"There is no such town.", "Diese Stadt gibt es nicht."},
    {"Only members of an alliance can reserve a town.", "Nur Mitglieder einer Allianz können eine Stadt reservieren."},
    {"You cannot reserve your own town.", "Deine eigene Stadt kannst du nicht reservieren."},
    {"This town is already reserved.", "Diese Stadt ist bereits reserviert."},
    {"You can delete only your own reservations.", "Du kannst nur deine eigenen Reservierungen löschen."},
    {"There is no such island.", "Diese Insel gibt es nicht."},
    {"There is no such skin.", "Dieses Stadtbild gibt es nicht."},
    {"You do not own this skin.", "Dieses Stadtbild besitzt du nicht."},
    {"You can reserve a town only for yourself.", "Du kannst eine Stadt nur für dich selbst reservieren."},
    {"There is no such reservation.", "Diese Reservierung gibt es nicht."},
    {"There is no blessing in this world.", "Auf dieser Welt gibt es keinen Segen."},
};

extern const Feature mapGerman{.german = mapTexts};

}  // namespace korvadia::practice
