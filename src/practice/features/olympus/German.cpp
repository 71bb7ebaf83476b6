#include "practice/Feature.h"

namespace korvadia::practice {

constexpr German olympusTexts[] = {
    {"There is no such temple.", "Diesen Tempel gibt es nicht."},
    {"This world has no Olympus.", "Diese Welt hat keinen Olymp."},
};

extern const Feature olympusGerman{.german = olympusTexts};

}  // namespace korvadia::practice
