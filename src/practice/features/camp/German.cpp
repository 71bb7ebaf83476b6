/*
 * Gives the German wording for the texts of the bandit camp. The English side repeats the wording
 * in the camp's code, so a text that changes there has to change here too, and a "*" must stand on
 * both sides.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

constexpr German campTexts[] = {
    {"Bandit camp", "Banditenlager"},
    {"* attacks the bandits", "* greift die Banditen an"},
    {"This world has no bandits.", "Auf dieser Welt gibt es keine Banditen."},
    {"The bandit camp is deserted at the moment.", "Das Banditenlager ist zurzeit verlassen."},
    {"The bandit camp lies on another island.", "Das Banditenlager liegt auf einer anderen Insel."},
    {"Neither ships nor catapults can attack the bandits.",
     "Weder Schiffe noch Katapulte können die Banditen angreifen."},
    {"You have taken this prize already.", "Diesen Preis hast du schon abgeholt."},
    {"Troops can't be stored.", "Truppen passen nicht ins Inventar."},
};

extern const Feature campGerman{.german = campTexts};

}  // namespace korvadia::practice
