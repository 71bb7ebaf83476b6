/*
 * Supplies the German wording for what the temple contest tells players. It pairs each English
 * text with its translation and hands the table to the program through a Feature. Some of the
 * English texts come straight from the code in this folder, such as the reasons that obstacleTo
 * returns and the refusal in targetTemple, so a change of wording there has to be repeated here.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

// The marks &, # and * stand for inserted values, and both halves of a pair carry the same marks
// in the same order: in the long text the first # is the days between moves, the second the days
// of holding. "This world has been won" is here with and without a full stop; obstacleTo uses the
// one with it.
constexpr German olympusTexts[] = {
    {"There is no such temple.", "Diesen Tempel gibt es nicht."},
    {"Olympus", "Olymp"},
    {"Temple of &", "Tempel von &"},
    {"Small temples open first, then large ones rise, and at last Olympus. Take them with your alliance and a colony "
     "ship. Olympus moves every # days. The alliance that has held it for # days in all wins this world.",
     "Zuerst öffnen die kleinen Tempel, dann erscheinen die großen und zuletzt der Olymp. Nimm sie mit deiner Allianz "
     "und einem Kolonieschiff ein. Der Olymp zieht alle # Tage weiter. Die Allianz, die ihn insgesamt # Tage gehalten "
     "hat, gewinnt diese Welt."},
    {"This world has been won.", "Diese Welt ist gewonnen."},
    {"The time of this temple has not come yet.", "Die Zeit dieses Tempels ist noch nicht gekommen."},
    {"Olympus moves on before these troops can arrive.",
     "Der Olymp zieht weiter, bevor diese Truppen ankommen können."},
    {"This temple does not belong to your alliance.", "Dieser Tempel gehört nicht deiner Allianz."},
    {"Your alliance holds this temple.", "Deine Allianz hält diesen Tempel."},
    {"This temple is under protection.", "Dieser Tempel steht unter Schutz."},
    {"Only an alliance can take a temple.", "Nur eine Allianz kann einen Tempel einnehmen."},
    {"No way leads through this temple.", "Durch diesen Tempel führt kein Weg."},
    {"The small temples are open", "Die kleinen Tempel sind offen"},
    {"Take them with your alliance, and their powers are yours.",
     "Nimm sie mit deiner Allianz ein, und ihre Kräfte gehören dir."},
    {"The large temples have risen", "Die großen Tempel sind erschienen"},
    {"They are well guarded, and their powers are greater.", "Sie sind gut bewacht, und ihre Kräfte sind größer."},
    {"Olympus has risen", "Der Olymp ist erschienen"},
    {"Whoever holds it for # days wins this world.", "Wer ihn # Tage lang hält, gewinnt diese Welt."},
    {"The temples are closed", "Die Tempel sind geschlossen"},
    {"The contest for Olympus is over.", "Der Kampf um den Olymp ist vorbei."},
    {"Olympus has moved", "Der Olymp ist weitergezogen"},
    {"It stands at another place, and belongs to nobody.", "Er steht an einem anderen Ort und gehört niemandem."},
    {"Olympus has been conquered", "Der Olymp ist erobert"},
    {"* holds Olympus now.", "Die Allianz * hält jetzt den Olymp."},
    {"This world has been won", "Diese Welt ist gewonnen"},
    {"* has held Olympus and rises among the gods.",
     "Die Allianz * hat den Olymp gehalten und steigt zu den Göttern auf."},
    {"This world has no Olympus.", "Diese Welt hat keinen Olymp."},
};

// A const object at namespace scope is visible in its own file alone unless it is declared extern,
// hence the word here.
extern const Feature olympusGerman{.german = olympusTexts};

}  // namespace korvadia::practice
