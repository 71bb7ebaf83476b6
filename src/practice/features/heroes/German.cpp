/*
 * Gives German wording for messages about heroes, their slots, healing and coins, handed on as a
 * Feature that sets only its texts. Refusals in HeroRecruitment.cpp use the English sentences of
 * the left column, so both places must keep the same words.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

// The sentences have no gaps for a name or a number, so one pair serves whichever hero is meant.
constexpr German heroesTexts[] = {
    {"You do not have this hero.", "Diesen Helden hast du nicht."},
    {"This hero has a city already.", "Dieser Held hat schon eine Stadt."},
    {"Another hero lives in this city.", "In dieser Stadt wohnt ein anderer Held."},
    {"This hero does not live in that city.", "Dieser Held wohnt nicht in jener Stadt."},
    {"This hero marches with an army.", "Dieser Held zieht mit einem Heer."},
    {"This hero has arrived already.", "Dieser Held ist schon angekommen."},
    {"This hero cannot learn that much.", "So viel kann dieser Held nicht lernen."},
    {"This hero is in good health.", "Dieser Held ist gesund."},
    {"This hero is nearly healed.", "Dieser Held ist fast geheilt."},
    {"Nobody is healed at once in this world.", "Auf dieser Welt wird niemand sofort geheilt."},
    {"Only pairs of coins can be exchanged.", "Münzen werden nur paarweise getauscht."},
    {"This hero is not on offer.", "Dieser Held ist nicht im Angebot."},
    {"You have no free slot for a hero.", "Du hast keinen freien Heldenplatz."},
    {"No other heroes can come now.", "Andere Helden können gerade nicht kommen."},
    {"You have a slot for every hero.", "Du hast für jeden Helden einen Platz."},
};

// Needs extern, as a const object would otherwise stay private to this file.
extern const Feature heroesGerman{.german = heroesTexts};

}  // namespace korvadia::practice
