/*
 * Gives the German for five refusals of the wheel, each beside its English sentence, which has to
 * stay the same as the one thrown in Wheel.cpp.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

constexpr German wheelTexts[] = {
    {"The wheel of fortune is not here at the moment.", "Das Glücksrad ist zurzeit nicht hier."},
    {"This door is closed.", "Dieses Türchen ist noch geschlossen."},
    {"Take what you have won first.", "Nimm zuerst, was du gewonnen hast."},
    {"This wheel is empty.", "Dieses Rad ist leer."},
    {"This wheel is full.", "Dieses Rad ist voll."},
};

extern const Feature wheelGerman{.german = wheelTexts};

}  // namespace korvadia::practice
