#include "practice/Feature.h"

namespace korvadia::practice {

constexpr German entryTexts[] = {
    {"A world for one machine.", "Eine Welt für einen Rechner."},
    {"The name or the password is wrong.", "Name oder Passwort ist falsch."},
    {"The name needs at least 4 characters.", "Der Name braucht mindestens 4 Zeichen."},
    {"This name is taken.", "Dieser Name ist vergeben."},
    {"This is no email address.", "Das ist keine E-Mail-Adresse."},
    {"The password needs at least 4 characters.", "Das Passwort braucht mindestens 4 Zeichen."},
    {"The passwords are not the same.", "Die Passwörter stimmen nicht überein."},
    {"This name and this address do not belong together.", "Dieser Name und diese Adresse gehören nicht zusammen."},
    {"We have sent you an email.", "Wir haben dir eine E-Mail geschickt."},
    {"Choose a name.", "Wähle einen Namen."},
    {"The world rests at noon, for about half an hour.", "Mittags ruht die Welt für etwa eine halbe Stunde."},
    {"The oldest of all worlds.", "Die älteste aller Welten."},
    {"A world for <b>warriors</b>: the alliance that holds the most islands wins.",
     "Eine Welt für <b>Krieger</b>: Es gewinnt die Allianz, die die meisten Inseln hält."},
    {"World speed", "Tempo der Welt"},
    {"Night bonus", "Nachtbonus"},
    {"Heroes", "Helden"},
    {"Active", "Aktiv"},
    {"#.#", "#,#"},
    {"#:# to #:#", "#:# bis #:# Uhr"},
    {"Resource production", "Rohstoffproduktion"},
    {"Warehouse capacity", "Lagerkapazität"},
};

extern const Feature entryGerman{.german = entryTexts};

}  // namespace korvadia::practice
