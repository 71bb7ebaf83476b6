#include "practice/Feature.h"

namespace korvadia::practice {

constexpr German settingsTexts[] = {
    {"There is no such hint.", "Diesen Hinweis gibt es nicht."},
};

extern const Feature settingsGerman{.german = settingsTexts};

}  // namespace korvadia::practice
