#include "practice/Feature.h"

namespace korvadia::practice {

constexpr German contestTexts[] = {
    {"Strength", "Kraft"},
    {"Speed", "Tempo"},
    {"Focus", "Konzentration"},
};

extern const Feature contestGerman{.german = contestTexts};

}  // namespace korvadia::practice
