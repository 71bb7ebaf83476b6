/*
 * Pairs the English sentences of the event features with their German wording and hands the table
 * over in a Feature that sets nothing but its `german` field.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

constexpr German eventTexts[] = {
    {"There is no such mission.", "Diese Mission gibt es nicht."},
    {"The gate is closed.", "Das Tor ist geschlossen."},
    {"The reward of the last mission waits.", "Die Belohnung der letzten Mission wartet noch."},
    {"Your troops are behind the gate already.", "Deine Truppen sind schon hinter dem Tor."},
    {"You do not have these troops here.", "Diese Truppen hast du hier nicht."},
    {"No reward of this mission waits.", "Von dieser Mission wartet keine Belohnung."},
    {"Only six stones close the gate.", "Erst sechs Steine schließen das Tor."},
};

// Without `extern` a const object at namespace scope would have internal linkage, and no other
// source file could refer to it.
extern const Feature eventsGerman{.german = eventTexts};

}  // namespace korvadia::practice
