/*
 * Pairs English texts of the war features with their German wording and offers the table as a
 * feature of its own. The English side is the text as the code throws or sends it, for instance in
 * the refusals of Founding.cpp and Movements.cpp, so the wording here and there must stay the same
 * to the letter. The feature holds texts alone and has no calls.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

// In the text about troops that turn back, the stars stand where sendBack puts the names of the
// two places, and the & where it puts the reason. Both languages have these marks in the same
// order. A reason such as "The siege is over." has its own row.
constexpr German warTexts[] = {
    {"The attack is on its way.", "Der Angriff ist unterwegs."},
    {"The support is on its way.", "Die Unterstützung ist unterwegs."},
    {"The spy is on his way.", "Der Spion ist unterwegs."},
    {"The colony ship is on its way.", "Das Kolonieschiff ist unterwegs."},
    {"You do not worship this god.", "Du verehrst diese Gottheit nicht."},
    {"This spell cannot go along.", "Dieser Zauber kann nicht mitziehen."},
    {"This spell can't be cast on this command.", "Auf diese Truppen wirkt der Zauber nicht."},
    {"These troops support nobody.", "Diese Truppen unterstützen niemanden."},
    {"These troops have joined the besiegers.", "Diese Truppen haben sich den Belagerern angeschlossen."},
    {"You need the administrator for this overview.", "Für diese Übersicht brauchst du den Verwalter."},
    {"This command no longer exists.", "Diesen Befehl gibt es nicht mehr."},
    {"This command can't be called back any more.", "Dieser Befehl kann nicht mehr zurückgerufen werden."},
    {"This conquest is over.", "Diese Eroberung ist vorbei."},
    {"You are not conquering this city.", "Du eroberst diese Stadt nicht."},
    {"This conquest is not published.", "Diese Eroberung ist nicht veröffentlicht."},
    {"Uninhabited place", "Unbewohnter Ort"},
    {"No city can be founded there.", "Dort kann keine Stadt gegründet werden."},
    {"This place has been taken.", "Dieser Platz ist vergeben."},
    {"Your colony ship is already on its way there.", "Dein Kolonieschiff ist schon dorthin unterwegs."},
    {"It takes exactly one colony ship to found a city.", "Eine Gründung braucht genau ein Kolonieschiff."},
    {"It takes a colony ship to conquer a city.", "Eine Eroberung braucht ein Kolonieschiff."},
    {"A colony ship goes along only with a Conquest. Research and choose it, or leave the ship at home.",
     "Ein Kolonieschiff zieht nur bei einer Eroberung mit. Erforsche und wähle sie, oder lass das Schiff zu Hause."},
    {"Enemies hold this city. Only an attack can free it.",
     "Feinde halten diese Stadt. Nur ein Angriff kann sie befreien."},
    {"The siege is over.", "Die Belagerung ist vorbei."},
    {"The troops from * turn back at *. &", "Die Truppen aus * kehren vor * um. &"},
    {"No spy goes without silver.", "Kein Spion geht ohne Silber."},
    {"There is not enough silver in the cave.", "Im Versteck liegt nicht genug Silber."},
    {"These troops do not obey you.", "Diese Truppen gehorchen dir nicht."},
    {"Your city does not know this kind of attack.", "Deine Stadt kennt diese Art von Angriff nicht."},
    {"Your city does not know this strategy.", "Deine Stadt kennt diese Strategie nicht."},
};

// A const at namespace level is visible only in its own file unless it is declared extern, so the
// word must stay for other files to reach the feature.
extern const Feature warGerman{.german = warTexts};

}  // namespace korvadia::practice
