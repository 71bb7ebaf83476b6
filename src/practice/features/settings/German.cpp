#include "practice/Feature.h"

namespace korvadia::practice {

constexpr German settingsTexts[] = {
    {"There is no such hint.", "Diesen Hinweis gibt es nicht."},
    {"There is no such notification.", "Diese Benachrichtigung gibt es nicht."},
    {"Type a number.", "Gib eine Zahl ein."},
    {"This number is too high.", "Diese Zahl ist zu hoch."},
};

extern const Feature settingsGerman{.german = settingsTexts};

}  // namespace korvadia::practice
