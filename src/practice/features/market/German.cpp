#include "practice/Feature.h"

namespace korvadia::practice {

constexpr German marketTexts[] = {
    {"The goods are on their way.", "Die Waren sind unterwegs."},
    {"Your marketplace is too small to trade with other islands.",
     "Dein Marktplatz ist zu klein für den Handel mit anderen Inseln."},
    {"You have not chosen any resources.", "Du hast keine Rohstoffe gewählt."},
    {"Your traders cannot carry that much.", "So viel können deine Händler nicht tragen."},
    {"These goods can no longer be called back.", "Diese Waren können nicht mehr zurückgerufen werden."},
};

extern const Feature marketGerman{.german = marketTexts};

}  // namespace korvadia::practice
