#include "practice/Feature.h"

namespace korvadia::practice {

constexpr German godsTexts[] = {
    {"The spell has been cast.", "Der Zauber ist gewirkt."},
    {"There is no temple to worship in.", "Es gibt keinen Tempel für die Verehrung."},
    {"This city worships this god already.", "Diese Stadt verehrt diese Gottheit bereits."},
    {"A city that is being conquered cannot change its god.",
     "Eine Stadt, die erobert wird, kann ihre Gottheit nicht wechseln."},
    {"There is no room for these units.", "Für diese Einheiten ist kein Platz."},
    {"Nothing in this town is high enough to be struck.",
     "Nichts in dieser Stadt ist hoch genug, um getroffen zu werden."},
    {"Athena shields this town.", "Athene beschirmt diese Stadt."},
    {"This town has no wall.", "Diese Stadt hat keine Mauer."},
    {"This spell lies on the town already.", "Dieser Zauber liegt schon auf der Stadt."},
    {"None of your gods has this power.", "Keiner deiner Götter hat diese Kraft."},
    {"This spell is for your own towns only.", "Dieser Zauber gilt nur für deine eigenen Städte."},
    {"This spell would strike your own town.", "Dieser Zauber träfe deine eigene Stadt."},
    {"This spell cannot be extended any more.", "Dieser Zauber kann nicht mehr verlängert werden."},
    {"Nobody knows this god.", "Diese Gottheit kennt niemand."},
    {"This power can do nothing for a town.", "Diese Kraft kann für eine Stadt nichts tun."},
    {"Nobody here knows this power.", "Diese Kraft kennt hier niemand."},
    {"This city worships no god.", "Diese Stadt verehrt keine Gottheit."},
};

extern const Feature godsGerman{.german = godsTexts};

}  // namespace korvadia::practice
