/*
 * Gives the German wording for the refusals that the town's requests answer with. It is pure data:
 * a table of sentence pairs, and one Feature that carries the table and leaves its other fields at
 * their defaults.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

// The English half has to match the text of a Refusal letter for letter. "The research queue is
// full." stands here exactly as study() throws it, and "This name is too long." as renameTown()
// does. Whoever rewords a refusal there has to change the pair here too, or the two no longer
// match.
constexpr German townTexts[] = {
    {"Not enough farm spaces.", "Nicht genug freie Bevölkerung."},
    {"You do not have enough battle points.", "Du hast nicht genug Kampfpunkte."},
    {"You do not have enough culture points.", "Du hast nicht genug Kulturpunkte."},
    {"The construction queue is full.", "Die Bauschleife ist voll."},
    {"This building cannot be built now.", "Dieses Gebäude kann jetzt nicht gebaut werden."},
    {"This building cannot be torn down now.", "Dieses Gebäude kann jetzt nicht abgerissen werden."},
    {"The old building on this site still has to be torn down.",
     "Erst muss das alte Gebäude an dieser Stelle abgerissen werden."},
    {"An earlier order of this building comes first.", "Ein früherer Auftrag für dieses Gebäude geht vor."},
    {"A building that this one needs is not finished yet.", "Ein dafür nötiges Gebäude ist noch nicht fertig."},
    {"The research queue is full.", "Die Forschungsschleife ist voll."},
    {"This cannot be researched now.", "Das kann jetzt nicht erforscht werden."},
    {"This was never researched.", "Das wurde nie erforscht."},
    {"The recruitment queue is full.", "Die Rekrutierungsschleife ist voll."},
    {"You cannot recruit that many.", "So viele kannst du nicht rekrutieren."},
    {"Your city needs a name.", "Deine Stadt braucht einen Namen."},
    {"This name is too long.", "Dieser Name ist zu lang."},
    {"Your militia serves already.", "Deine Miliz dient bereits."},
    {"That much silver does not fit into the cave.", "So viel Silber passt nicht ins Versteck."},
    {"Your academy is too small.", "Deine Akademie ist zu klein."},
    {"You need a theater.", "Du brauchst ein Theater."},
    {"This is being celebrated already.", "Das wird bereits gefeiert."},
    {"There are no such units here.", "Diese Einheiten gibt es hier nicht."},
    {"There is no such building.", "Dieses Gebäude gibt es nicht."},
    {"This is not your city.", "Das ist nicht deine Stadt."},
    {"There is no such celebration.", "Diese Feier gibt es nicht."},
    {"There is no such research.", "Diese Forschung gibt es nicht."},
};

// A const at namespace scope is visible only inside its own source file by default; `extern` lets
// other files refer to this one.
extern const Feature townGerman{.german = townTexts};

}  // namespace korvadia::practice
