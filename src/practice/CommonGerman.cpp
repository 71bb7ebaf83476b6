/*
 * Offers German wordings for short game texts, such as movement names and reasons why an order is
 * refused. The table pairs each English text with its German one, and the feature at the end hands
 * the whole table on; there is no other logic here.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

// English stands first, German second. The table has static storage, so it lasts as long as the
// feature that refers to it.
constexpr German commonTexts[] = {
    {"Attack", "Angriff"},
    {"Support", "Unterstützung"},
    {"Espionage", "Spionage"},
    {"Colonization", "Gründung"},
    {"Return", "Rückkehr"},
    {"Revolt", "Revolte"},
    {"This world has closed its gates for good.", "Diese Welt hat ihre Tore für immer geschlossen."},
    {"Your vacation has begun.", "Dein Urlaub hat begonnen."},
    {"You have no city.", "Du hast keine Stadt."},
    {"The gods are against it.", "Die Götter sind dagegen."},
    {"Not enough resources.", "Nicht genug Rohstoffe."},
    {"You do not have enough favor.", "Du hast nicht genug Gunst."},
    {"You do not have enough gold.", "Du hast nicht genug Gold."},
    {"The price has changed.", "Der Preis hat sich geändert."},
    {"You do not have enough coins.", "Du hast nicht genug Münzen."},
    {"An attack is imminent.", "Ein Angriff steht bevor."},
    {"There is nothing to cancel.", "Es gibt nichts zu stoppen."},
    {"This order is finished already.", "Dieser Auftrag ist schon fertig."},
    {"There is no such city.", "Diese Stadt gibt es nicht."},
    {"There are not that many units.", "So viele Einheiten gibt es nicht."},
    {"You have not chosen any units.", "Du hast keine Einheiten gewählt."},
    {"There is not enough room on your transport ships.", "Auf deinen Transportschiffen ist nicht genug Platz."},
    {"The world is at peace.", "Auf der Welt herrscht Frieden."},
    {"This city is under protection.", "Diese Stadt steht unter Schutz."},
    {"Your culture level is too low for another city.", "Deine Kulturstufe ist zu niedrig für eine weitere Stadt."},
    {"Nothing leaves a besieged city.", "Nichts verlässt eine belagerte Stadt."},
    {"Your own troops hold this city.", "Deine eigenen Truppen halten diese Stadt."},
    {"A city cannot be its own target.", "Eine Stadt kann nicht ihr eigenes Ziel sein."},
    {"A hero stays in no other city.", "Helden können keine Stadt unterstützen."},
};

// A const object at namespace scope is normally visible in its own source file only; extern lets
// others link to it. Members of Feature that are not named here keep their defaults.
extern const Feature commonGerman{.german = commonTexts};

}  // namespace korvadia::practice
