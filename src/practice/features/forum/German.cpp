/*
 * Pairs the forum's English titles and refusals with their German wording and hands them over in a
 * Feature. Forum.cpp writes the same English out itself, so a sentence changed there must be
 * changed here too.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

// The row with "*" is for the title that Forum.cpp joins from "Conquest of " and a town's name.
constexpr German forumTexts[] = {
    {"General", "Allgemeines"},
    {"Conquest of *", "Eroberung von *"},
    {"(This report is no longer shown.)", "(Dieser Bericht wird nicht mehr gezeigt.)"},
    {"(This siege is no longer shown.)", "(Diese Belagerung wird nicht mehr gezeigt.)"},
    {"You have no access to this sub-forum.", "Du hast keinen Zugang zu diesem Unterforum."},
    {"This thread no longer exists.", "Dieses Thema gibt es nicht mehr."},
    {"This thread is closed.", "Dieses Thema ist geschlossen."},
    {"This post no longer exists.", "Diesen Beitrag gibt es nicht mehr."},
    {"You may only change your own posts.", "Du darfst nur deine eigenen Beiträge ändern."},
    {"Your thread needs a title.", "Dein Thema braucht einen Titel."},
    {"Your post needs a text.", "Dein Beitrag braucht einen Text."},
};

extern const Feature forumGerman{.german = forumTexts};

}  // namespace korvadia::practice
