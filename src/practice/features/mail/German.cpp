/*
 * Supplies the German for texts that the mail and the alliances' recruitment show to players. Each
 * pair holds the English sentence and its translation, with "*" where a name or another changing
 * part stands. The table does nothing by itself: it is handed over as the "german" part of a
 * Feature.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

// The English side has to stay the same as the sentence in the code that uses it, as with the
// refusals in Mail.cpp; whoever rewords one must reword the other. Both sides of a pair have
// equally many stars in the same order.
constexpr German mailTexts[] = {
    {"This conversation no longer exists.", "Diese Unterhaltung gibt es nicht mehr."},
    {"Only letters of players can be answered or forwarded.",
     "Nur Nachrichten von Spielern können beantwortet oder weitergeleitet werden."},
    {"Your message needs a recipient.", "Deine Nachricht braucht einen Empfänger."},
    {"Your message needs a subject.", "Deine Nachricht braucht einen Betreff."},
    {"Your message needs a text.", "Deine Nachricht braucht einen Text."},
    {"There is no player called *.", "Es gibt keinen Spieler namens *."},
    {"You cannot write to yourself.", "Du kannst dir nicht selbst schreiben."},

    {"News from the agora", "Neues von der Agora"},
    {"* has left * for the *.\nThe alliance * has outlived the *.\n*, * and * are worth a journey.\n"
     "The herald knows more: *",
     "* hat * verlassen. Ziel: *.\nDie Allianz * hat * überlebt.\n*, * und * sind eine Reise wert.\n"
     "Der Herold weiß mehr: *"},

    {"* invites you", "* lädt dich ein"},
    {"The alliance * invites you to join.", "Die Allianz * lädt dich ein, ihr beizutreten."},
    {"* is invited", "* ist eingeladen"},
    {"Your alliance has invited *.", "Deine Allianz hat * eingeladen."},
    {"Your application to *", "Deine Bewerbung bei *"},
    {"You have applied to the alliance *.", "Du hast dich bei der Allianz * beworben."},
    {"* applies", "* bewirbt sich"},
    {"* wants to join your alliance.", "* möchte deiner Allianz beitreten."},
    {"* joins your alliance!", "* tritt deiner Allianz bei!"},
    {"The alliance * accepts your application!", "Die Allianz * nimmt deine Bewerbung an!"},
    {"The alliance * accepts your pact!", "Die Allianz * nimmt euren Pakt an!"},
    {"The alliance * declines your pact.", "Die Allianz * lehnt euren Pakt ab."},
};

// Needs "extern" to be visible outside this file, as constants at namespace scope are otherwise
// private to it.
extern const Feature mailGerman{.german = mailTexts};

}  // namespace korvadia::practice
