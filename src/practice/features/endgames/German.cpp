/*
 * Pairs the English texts about the end of a world with their German wording and offers the pairs
 * as a feature that sets nothing but texts. They cover the names and effects of the wonders, the
 * refusals and notices of the age of wonders, and the texts on domination. The game code writes
 * its messages in English, as Wonders.cpp does in its refusals, so the English wording is what
 * ties a message to its pair here.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

// The English text comes first and has to stay letter for letter what the game code writes:
// whoever rewords "The workers still rest." in startStage must reword it here, too. The signs #
// and * hold the places of changing parts, such as a number or the link to an alliance. Both sides
// of a pair have equally many of them in the same order; only the decimal point in "#.#%" turns
// into the German comma. Literals without a comma between them are one text, so the long rule
// about domination is still a single pair.
constexpr German endgamesTexts[] = {
    {"Great Pyramid of Giza", "Große Pyramide von Gizeh"},
    {"A mountain made by men.", "Ein Berg von Menschenhand."},
    {"Your towns produce more stone.", "Deine Städte erzeugen mehr Stein."},
    {"Hanging Gardens of Babylon", "Hängende Gärten von Babylon"},
    {"A forest on terraces.", "Ein Wald auf Terrassen."},
    {"Your towns feed more people.", "Deine Städte ernähren mehr Menschen."},
    {"Statue of Zeus at Olympia", "Zeusstatue in Olympia"},
    {"Gold and ivory, seated.", "Gold und Elfenbein, im Sitzen."},
    {"The gods grant more favor.", "Die Götter gewähren mehr Gunst."},
    {"Temple of Artemis at Ephesus", "Tempel der Artemis in Ephesos"},
    {"A wood of columns.", "Ein Wald aus Säulen."},
    {"Powers cost less favor.", "Zauber kosten weniger Gunst."},
    {"Mausoleum of Halicarnassus", "Mausoleum von Halikarnassos"},
    {"A tomb for a king.", "Ein Grab für einen König."},
    {"You lose fewer units.", "Du verlierst weniger Einheiten."},
    {"Colossus of Rhodes", "Koloss von Rhodos"},
    {"He stands above the harbor.", "Er steht über dem Hafen."},
    {"Your towns are better defended.", "Deine Städte sind besser verteidigt."},
    {"Lighthouse of Alexandria", "Leuchtturm von Alexandria"},
    {"Seen from far out at sea.", "Von weit draußen auf dem Meer zu sehen."},
    {"Your ships are faster.", "Deine Schiffe sind schneller."},
    {"Towns are founded #.#% faster.", "Städte werden #,#% schneller gegründet."},
    {"The gods keep # more favor.", "Die Götter bewahren # Gunst mehr."},
    {"There is no place for a wonder on this island.", "Auf dieser Insel ist kein Platz für ein Weltwunder."},
    {"This place does not belong to your alliance.", "Dieser Platz gehört nicht deiner Allianz."},
    {"No wonder has been founded here.", "Hier wurde noch kein Weltwunder gegründet."},
    {"The time of the wonders has not come yet.", "Die Zeit der Weltwunder ist noch nicht gekommen."},
    {"A wonder stands here already.", "Hier steht schon ein Weltwunder."},
    {"Your alliance cannot build this wonder.", "Deine Allianz kann dieses Weltwunder nicht bauen."},
    {"The wonder does not need that much.", "Das Weltwunder braucht nicht so viel."},
    {"This wonder cannot grow now.", "Dieses Weltwunder kann jetzt nicht wachsen."},
    {"The wonder still lacks resources.", "Dem Weltwunder fehlen noch Rohstoffe."},
    {"The workers still rest.", "Die Arbeiter ruhen noch."},
    {"Nobody works on this wonder now.", "An diesem Weltwunder wird gerade nicht gebaut."},
    {"The gods have done enough for this stage.", "Die Götter haben für diese Stufe genug getan."},
    {"The age of wonders", "Das Zeitalter der Weltwunder"},
    {"Islands have sites now on which alliances can build the wonders of the world.",
     "Auf Inseln gibt es nun Bauplätze, auf denen Allianzen die Weltwunder bauen können."},
    {"A wonder grows", "Ein Weltwunder wächst"},
    {"* has reached level *.", "* hat Stufe * erreicht."},
    {"A wonder is finished", "Ein Weltwunder ist vollendet"},
    {"* has finished a wonder of the world.", "* hat ein Weltwunder vollendet."},
    {"A wonder is damaged", "Ein Weltwunder ist beschädigt"},
    {"* has lost a level of it.", "* hat davon eine Stufe verloren."},
    {"The wonders have a master", "Die Weltwunder haben einen Herrn"},
    {"* has finished four wonders before all others.", "* hat vor allen anderen vier Weltwunder vollendet."},
    {"All wonders are built", "Alle Weltwunder sind gebaut"},
    {"The seven wonders of the world stand.", "Die sieben Weltwunder stehen."},
    {"The age of wonders is over", "Das Zeitalter ist vorbei"},
    {"This world closes in 14 days.", "Diese Welt schließt in 14 Tagen."},
    {"Domination", "Herrschaft"},
    {"Each day the valid cities are counted. The first alliance that rules enough of them and then holds its last "
     "stand "
     "for a week has won this world.",
     "Jeden Tag werden die gewerteten Städte gezählt. Die erste Allianz, die genug davon beherrscht und dann ihr "
     "Letztes Gefecht eine Woche lang durchhält, hat diese Welt gewonnen."},
    {"Nobody can dominate this world.", "Diese Welt kann niemand beherrschen."},
    {"Your alliance has not reached the goal.", "Deine Allianz hat das Ziel nicht erreicht."},
    {"Your last stand has already begun.", "Das Letzte Gefecht deiner Allianz hat schon begonnen."},
};

// A const object in a namespace is visible only in its own source file unless it is declared
// `extern`, so without that word no other file could link to this feature. The table of texts
// needs no such word, as it is reached through the feature alone, and it lives as long as the
// program.
extern const Feature endgamesGerman{.german = endgamesTexts};

}  // namespace korvadia::practice
