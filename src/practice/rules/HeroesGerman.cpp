/*
 * Pairs the English names, skills and descriptions of the heroes with German ones and offers the
 * pairs through a Feature object.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

// The English side repeats the hero table letter for letter, with %1 kept in both languages, so a
// text changed there must change here.
constexpr German heroNames[] = {
    {"Travel speed", "Truppentempo"},
    {"Units travel %1% faster.", "Einheiten sind %1% schneller."},
    {"Construction", "Bau"},
    {"Buildings rise %1% faster.", "Gebäude entstehen %1% schneller."},
    {"Favor", "Gunst"},
    {"Mythical units cost %1% less favor.", "Mythische Einheiten kosten %1% weniger Gunst."},
    {"Defense", "Verteidigung"},
    {"Units defend %1% better.", "Einheiten verteidigen %1% besser."},
    {"Trade", "Handel"},
    {"Traders travel %1% faster.", "Händler sind %1% schneller."},
    {"Atalanta", "Atalante"},
    {"Odysseus", "Odysseus"},
    {"Anysia", "Anysia"},
    {"Leonidas", "Leonidas"},
    {"Helena", "Helena"},
};

extern const Feature heroNamesGerman{.german = heroNames};

}  // namespace korvadia::practice
