/*
 * Pairs English texts of the settings with their German wording and hands them over as one table.
 * The English side repeats what the features write, as in Refusal("Type a number."), so a text
 * that is changed there has to be changed here, too.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

// A # stands for a number that varies and a * for other text, while a fixed number is written out,
// as in "14 days". Both sides of a pair have the same placeholders in the same order.
// Vacation.cpp, for example, writes a date as "on %d/%m/%Y at %H:%M": its five numbers are the
// five # of the pattern, and the German side keeps them as day, month, year, hour and minute.
constexpr German settingsTexts[] = {
    {"There is no such hint.", "Diesen Hinweis gibt es nicht."},
    {"There is no such notification.", "Diese Meldung gibt es nicht."},
    {"Type a number.", "Gib eine Zahl ein."},
    {"This number is too high.", "Diese Zahl ist zu hoch."},
    {"You have no account.", "Du hast kein Konto."},
    {"This is not your password.", "Das ist nicht dein Passwort."},
    {"You can change your address only once in 14 days.", "Du kannst deine Adresse nur einmal in 14 Tagen ändern."},
    {"Your activation code is #.", "Dein Aktivierungscode ist #."},
    {"This code is wrong. You can ask for it once more.",
     "Dieser Code ist falsch. Du kannst ihn noch einmal anfordern."},
    {"Your new password is *.", "Dein neues Passwort ist *."},
    {"Tick the box if you want to lose everything and start anew.",
     "Setze das Häkchen, wenn du alles verlieren und neu beginnen willst."},
    {"No email comes here: to confirm, enter your name as the password within 10 minutes.",
     "Hier kommt keine E-Mail: Gib zur Bestätigung innerhalb von 10 Minuten deinen Namen als Passwort ein."},
    {"At your next login you start anew.", "Bei deiner nächsten Anmeldung fängst du neu an."},
    {"At your login you can still cancel the deletion for 7 days.",
     "Bei der Anmeldung kannst du die Löschung noch 7 Tage lang zurücknehmen."},
    {"Your vacation has already been activated.", "Dein Urlaub ist schon aktiviert."},
    {"You have no vacation days left.", "Du hast keine Urlaubstage mehr."},
    {"Choose how many days you want to buy.", "Wähle, wie viele Tage du kaufen willst."},
    {"You cannot buy that many days.", "So viele Tage kannst du nicht kaufen."},
    {"on #/#/# at #:#", "#.#.#, #:#"},
    {"Your support requests", "Deine Anfragen an den Support"},
    {"Your support request #", "Deine Anfrage # an den Support"},
    {"Your data", "Deine Daten"},
};

extern const Feature settingsGerman{.german = settingsTexts};

}  // namespace korvadia::practice
