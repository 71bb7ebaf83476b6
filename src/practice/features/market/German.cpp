/*
 * Gives the German wording of the messages that players get from the market, the gold exchange and
 * the merchant. The table pairs English texts with German ones and is handed on through the
 * feature at the end. The code elsewhere in this folder knows only the English texts, which
 * therefore serve as keys: a text that is reworded there must be reworded here too.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

// A # takes the place of a number. "An offer needs # to # on either side." belongs to the refusal
// in createOffer that names 100 and 10000, so a change of those limits needs no change here. Both
// languages have the same count of #, in the same order. Besides refusals, the table has
// confirmations of calls and the merchant's description.
constexpr German marketTexts[] = {
    {"The goods are on their way.", "Die Waren sind unterwegs."},
    {"Your marketplace is too small to trade with other islands.",
     "Dein Marktplatz ist zu klein für den Handel mit anderen Inseln."},
    {"You have not chosen any resources.", "Du hast keine Rohstoffe gewählt."},
    {"Your traders cannot carry that much.", "So viel können deine Händler nicht tragen."},
    {"These goods can no longer be called back.", "Diese Waren können nicht mehr zurückgerufen werden."},
    {"Your warehouse has no room for these goods.", "Dein Lager hat keinen Platz für diese Waren."},
    {"Your offer is on the market.", "Dein Angebot steht auf dem Markt."},
    {"An offer needs # to # on either side.", "Ein Angebot braucht auf jeder Seite # bis #."},
    {"The ratio must be between #:# and #:#.", "Das Verhältnis muss zwischen #:# und #:# liegen."},
    {"An offer needs two different resources.", "Ein Angebot braucht zwei verschiedene Rohstoffe."},
    {"Nobody would see this offer.", "Dieses Angebot würde niemand sehen."},
    {"Somebody else has taken this offer.", "Dieses Angebot hat schon jemand angenommen."},
    {"So little of this offer cannot be taken.", "So wenig kannst du von diesem Angebot nicht annehmen."},
    {"Your marketplace is too small for the gold exchange.", "Dein Marktplatz ist zu klein für die Goldbörse."},
    {"The gold exchange pays nothing for so little.", "Für so wenig zahlt die Goldbörse nichts."},
    {"The gold exchange does not trade this resource at the moment.",
     "Mit diesem Rohstoff handelt die Goldbörse zurzeit nicht."},
    {"The Phoenician merchant only visits cities that have a harbor.",
     "Der phönizische Händler besucht nur Städte, die einen Hafen haben."},
    {"The merchant avoids a besieged city.", "Der Händler meidet eine belagerte Stadt."},
    {"The merchant is no longer here.", "Der Händler ist nicht mehr hier."},
    {"The merchant is already here.", "Der Händler ist schon hier."},
    {"This city has no harbor.", "Diese Stadt hat keinen Hafen."},
    {"The merchant does not have that many.", "So viel hat der Händler nicht."},
    {"Not enough free population.", "Nicht genug freie Bevölkerung."},
};

extern const Feature marketGerman{.german = marketTexts};

}  // namespace korvadia::practice
