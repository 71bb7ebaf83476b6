/*
 * Pairs the English texts of the reward calls, the gifts and the inventory with their German
 * wording and registers them as a feature. Each left side repeats the wording in the code, so
 * whoever changes a message there has to change it here too.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

// The "#" takes the place of a number: the gift ladder builds its titles as "Day 1" to "Day 8".
constexpr German rewardsTexts[] = {
    {"This world has other gifts.", "Diese Welt hat andere Geschenke."},
    {"Come back every day, and the gifts grow.", "Komm jeden Tag wieder, und die Geschenke wachsen."},
    {"Day #", "Tag #"},
    {"This gift is gone.", "Dieses Geschenk gibt es nicht mehr."},
    {"You have taken today's gift already.", "Das heutige Geschenk hast du schon abgeholt."},
    {"This is no gift of today.", "Das ist kein Geschenk von heute."},
    {"The box is open: take what was in it.", "Die Kiste ist offen: Nimm, was darin war."},
    {"The box is closed.", "Die Kiste ist geschlossen."},
    {"Your inventory is full.", "Dein Inventar ist voll."},
    {"All slots are open.", "Alle Plätze sind offen."},
    {"You do not have this item any more.", "Diesen Gegenstand hast du nicht mehr."},
    {"None of your cities worships a god.", "Keine deiner Städte verehrt eine Gottheit."},
    {"The last settlers still need their room, and keep it.",
     "Die letzten Siedler brauchen ihren Platz noch und behalten ihn."},
    {"This reward has been claimed already.", "Diese Belohnung hast du schon erhalten."},
};

extern const Feature rewardsGerman{.german = rewardsTexts};

}  // namespace korvadia::practice
