/*
 * Supplies the German wording for the texts that a player meets around entering a world: account
 * errors, world descriptions, beginners' help and the labels of the world's rules. The table is
 * plain constant data, and the feature at the end hands it over through its "german" member. Some
 * sources stand in WorldEntry.cpp, such as "World speed" in rulesOf and "A world for one machine."
 * in playedWorlds, so a change of wording there needs the same change here.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

// Each pair holds the English source first and the German text second. Neighbouring string
// literals without a comma between them are joined by the compiler, so a long pair may span many
// lines and still has two members; a comma lost between source and translation would join the two.
// The bold and line-break tags appear in both halves. Entries with # are patterns: "#.#" becomes
// "#,#" because German writes a decimal comma.
constexpr German entryTexts[] = {
    {"A world for one machine.", "Eine Welt für einen Rechner."},
    {"The name or the password is wrong.", "Name oder Passwort ist falsch."},
    {"The name needs at least 4 characters.", "Der Name braucht mindestens 4 Zeichen."},
    {"This name is taken.", "Dieser Name ist vergeben."},
    {"This is no email address.", "Das ist keine E-Mail-Adresse."},
    {"The password needs at least 4 characters.", "Das Passwort braucht mindestens 4 Zeichen."},
    {"The passwords are not the same.", "Die Passwörter stimmen nicht überein."},
    {"This name and this address do not belong together.", "Dieser Name und diese Adresse gehören nicht zusammen."},
    {"Choose a name.", "Wähle einen Namen."},
    {"The world rests at noon, for about half an hour.", "Mittags ruht die Welt für etwa eine halbe Stunde."},
    {"The oldest of all worlds.", "Die älteste aller Welten."},
    {"A world for <b>warriors</b>: the alliance that holds the most islands wins.",
     "Eine Welt für <b>Krieger</b>: Es gewinnt die Allianz, die die meisten Inseln hält."},
    {"First steps", "Erste Schritte"},
    {"Follow the quests: they show you one building after the other, and each brings a reward. Upgrade the timber "
     "camp, the quarry and the silver mine early, and the warehouse before it is full. The farming villages on your "
     "island have resources for you, several times a day. For a second city you need culture: celebrate in the agora, "
     "then send a colony ship.",
     "Folge den Quests: Sie zeigen dir ein Gebäude nach dem anderen, und jede bringt eine Belohnung. Baue Holzfäller, "
     "Steinbruch und Silbermine früh aus, und das Lager, bevor es voll ist. Die Bauerndörfer auf deiner Insel haben "
     "mehrmals am Tag Rohstoffe für dich. Für eine zweite Stadt brauchst du Kultur: Feiere auf der Agora, und schicke "
     "dann ein Kolonieschiff los."},
    {"Frequently asked questions", "Häufige Fragen"},
    {"<b>Why can't I build any more?</b> Every building and every soldier needs people. Upgrade your farm.<br><br>"
     "<b>Where does favor come from?</b> Choose a god in your temple, and favor comes every hour.<br><br>"
     "<b>Where do I meet other players?</b> Join an alliance: it has a forum of its own.",
     "<b>Warum kann ich nichts mehr bauen?</b> Jedes Gebäude und jeder Soldat braucht Leute. Baue deinen Bauernhof "
     "aus.<br><br><b>Woher kommt Gunst?</b> Wähle in deinem Tempel einen Gott, und jede Stunde kommt Gunst dazu."
     "<br><br><b>Wo treffe ich andere Spieler?</b> Tritt einer Allianz bei: Sie hat ein eigenes Forum."},
    {"Laurels", "Lorbeeren"},
    {"Every attempt in the contest of the athletes wins laurels, a tenth of its score. They are for honor alone: "
     "nothing can be bought with them. Your best score decides your rank.",
     "Jeder Versuch im Wettkampf der Athleten bringt Lorbeeren, ein Zehntel seiner Punkte. Sie sind nur für die Ehre: "
     "Kaufen kannst du damit nichts. Über deinen Rang entscheidet dein bestes Ergebnis."},
    {"World speed", "Tempo der Welt"},
    {"Night bonus", "Nachtbonus"},
    {"Heroes", "Helden"},
    {"Active", "Aktiv"},
    {"#.#", "#,#"},
    {"#:# to #:#", "#:# bis #:# Uhr"},
    {"Resource production", "Rohstoffproduktion"},
    {"Warehouse capacity", "Lagerkapazität"},
};

// Sets nothing but the texts, so this feature brings no calls and no initial data of its own.
extern const Feature entryGerman{.german = entryTexts};

}  // namespace korvadia::practice
