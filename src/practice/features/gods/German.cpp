/*
 * Gives German wording for messages about gods, temples, spells and fury, as pairs of an English
 * and a German text. The table goes out in a Feature that sets nothing but its texts. Code such as
 * castOnTown and changeGod throws the English sentence itself, so a sentence reworded there needs
 * the same new words in the left column here.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

// The first pair is the confirmation that ApiTownInfo.cast names in its entry of spellCalls;
// others, such as "The warehouse is full.", are texts of a Refusal.
constexpr German godsTexts[] = {
    {"The spell has been cast.", "Der Zauber ist gewirkt."},
    {"There is no temple to worship in.", "Es gibt keinen Tempel für die Verehrung."},
    {"This city worships this god already.", "Diese Stadt verehrt diese Gottheit bereits."},
    {"A city that is being conquered cannot change its god.",
     "Eine Stadt, die erobert wird, kann ihre Gottheit nicht wechseln."},
    {"There is no room for these units.", "Für diese Einheiten ist kein Platz."},
    {"Nothing in this city is high enough to be struck.",
     "Nichts in dieser Stadt ist hoch genug, um getroffen zu werden."},
    {"Athena shields this city.", "Athene beschirmt diese Stadt."},
    {"This city has no wall.", "Diese Stadt hat keine Mauer."},
    {"This spell lies on the city already.", "Dieser Zauber liegt schon auf der Stadt."},
    {"None of your gods has this power.", "Keiner deiner Götter hat diese Kraft."},
    {"No spell lies on this city.", "Auf dieser Stadt liegt kein Zauber."},
    {"The warehouse is full.", "Das Lager ist voll."},
    {"Your fury cannot grow any more.", "Dein Zorn kann nicht mehr wachsen."},
    {"This spell is for your own cities only.", "Dieser Zauber gilt nur für deine eigenen Städte."},
    {"This spell would strike your own city.", "Dieser Zauber träfe deine eigene Stadt."},
    {"This spell cannot be extended any more.", "Dieser Zauber kann nicht mehr verlängert werden."},
    {"Nobody knows this god.", "Diese Gottheit kennt niemand."},
    {"This power can do nothing for a city.", "Diese Kraft kann für eine Stadt nichts tun."},
    {"Nobody here knows this power.", "Diese Kraft kennt hier niemand."},
    {"This city worships no god.", "Diese Stadt verehrt keine Gottheit."},
};

// A const object is private to its file in C++ unless it is declared extern, so without that word
// no other file could link to it.
extern const Feature godsGerman{.german = godsTexts};

}  // namespace korvadia::practice
