#include "practice/Feature.h"

namespace korvadia::practice {

constexpr German olympusTexts[] = {
    {"This world has no Olympus.", "Diese Welt hat keinen Olymp."},
};

extern const Feature olympusGerman{.german = olympusTexts};

}  // namespace korvadia::practice
