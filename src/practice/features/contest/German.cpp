/*
 * Pairs the English texts of the contest with their German translations and offers them to the
 * program as one feature; there is no logic here.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

// English comes first in each pair, German second. Both are whole sentences with their own full
// stop.
constexpr German contestTexts[] = {
    {"Strength", "Kraft"},
    {"Speed", "Tempo"},
    {"Endurance", "Ausdauer"},
    {"There is no contest at the moment.", "Zurzeit gibt es keinen Wettkampf."},
    {"These units cannot train an athlete.", "Diese Einheiten können keinen Athleten trainieren."},
    {"All training slots are taken.", "Alle Trainingsplätze sind belegt."},
    {"The contest ends before this training.", "Der Wettkampf endet vor diesem Training."},
    {"The contest ends before this boost.", "Der Wettkampf endet vor diesem Trainingsbonus."},
    {"All training slots are open.", "Alle Trainingsplätze sind offen."},
    {"You have no skill points left.", "Du hast keine Fertigkeitspunkte mehr."},
    {"You have not spent any skill points.", "Du hast keine Fertigkeitspunkte verteilt."},
    {"Your next free attempt has to wait.", "Auf den nächsten kostenlosen Versuch musst du noch warten."},
    {"Your athlete trains with a boost already.", "Dein Athlet hat schon einen Trainingsbonus."},
};

// A const at namespace level is visible only in its own source file unless it is declared extern.
extern const Feature contestGerman{.german = contestTexts};

}  // namespace korvadia::practice
