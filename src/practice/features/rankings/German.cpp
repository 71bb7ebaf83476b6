/*
 * Pairs the refusal of an overlong profile text with the German wording for it.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

constexpr German rankingsTexts[] = {
    {"Your text is too long. It may have 1000 characters.", "Dein Text ist zu lang. Er darf 1000 Zeichen haben."},
};

extern const Feature rankingsGerman{.german = rankingsTexts};

}  // namespace korvadia::practice
