#include "practice/Feature.h"

namespace korvadia::practice {

constexpr German rewardsTexts[] = {
    {"This world has other gifts.", "Diese Welt hat andere Geschenke."},
    {"Come back every day, and the gifts grow.", "Komm jeden Tag wieder, und die Geschenke wachsen."},
    {"Day #", "Tag #"},
};

extern const Feature rewardsGerman{.german = rewardsTexts};

}  // namespace korvadia::practice
