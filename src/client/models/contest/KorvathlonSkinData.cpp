/*
 * Holds the fixed table of skins and picks the one that fits the contest. The factory takes the
 * skin's id from the latest happening of the contest's type and looks it up in the table; the skin
 * then turns discipline ids into picture names and translated names. Both go through the same
 * index lookup, so they agree on which disciplines exist. The results point into a static table,
 * so nobody has to free them.
 */
#include "models/contest/KorvathlonSkinData.h"

#include <algorithm>

#include "foundation/texts/Underscore.h"
#include "models/happenings/DataHappeningsFactory.h"
#include "models/happenings/HappeningModel.h"

namespace korvadia {

// clang-format off
static constexpr KorvathlonSkinData SKINS[] = {
    {"korvathlon_summer", _id("Summer Games"),
     _id("The stadium is open, %1s!<br/><br/>The <b>%2s</b> have begun under a burning sun. Train an athlete with the soldiers of your cities, and send him into four disciplines: the foot race, the discus, the bow and the javelin.<br/><br/>What his laurels are worth, you can read on the web site: %3s"),
     _id("The torch of the summer has gone out, and the judges have counted every point.<br/><br/>Whoever has won laurels can read what they are worth on the web site: %1s"),
     {_id("Foot race"), _id("Discus throw"), _id("Archery"), _id("Javelin throw")}},
    {"korvathlon_winter", _id("Winter Games"),
     _id("Put on a warm cloak, %1s!<br/><br/>The <b>%2s</b> have begun in the falling snow. Train an athlete with the soldiers of your cities, and send him into four disciplines: the torch race, the boxing match, the sling and the boulder.<br/><br/>What his laurels are worth, you can read on the web site: %3s"),
     _id("The snow covers the tracks of the runners, and the judges have counted every point.<br/><br/>Whoever has won laurels can read what they are worth on the web site: %1s"),
     {_id("Torch race"), _id("Boxing"), _id("Slingshot"), _id("Boulder lifting")}},
    {"korvathlon_worldcup", _id("Great Ball Games"),
     _id("The ball is in the air, %1s!<br/><br/>All of Greece has come to the <b>%2s</b>. Train an athlete with the soldiers of your cities, and send him into four disciplines: the long throw, the high throw, the balance on the thigh and the game on a friend's back.<br/><br/>What his laurels are worth, you can read on the web site: %3s"),
     _id("The last ball has been caught, and the judges have counted every point.<br/><br/>Whoever has won laurels can read what they are worth on the web site: %1s"),
     {_id("Long throw"), _id("High throw"), _id("Thigh balance"), _id("Piggyback game")}},
};
// clang-format on

static std::size_t indexOfDiscipline(std::string_view disciplineId) {
    // Ids count from 1 and the array from 0: "discipline_1" gives 0 and "discipline_4" gives 3,
    // while "discipline_5" gives npos. The names in each skin must therefore stand in the order of
    // the ids.
    for (std::size_t i = 0; i < std::size(SKINS[0].disciplines); ++i)
        if (disciplineId == "discipline_" + std::to_string(i + 1)) return i;
    return std::string::npos;
}

const KorvathlonSkinData* KorvathlonSkinData::find(std::string_view id) {
    const auto found = std::ranges::find(SKINS, id, &KorvathlonSkinData::id);
    // The search runs over a plain array, so the iterator it finds is already the pointer to
    // return. The end must become null, because it points behind the last skin.
    return found == std::end(SKINS) ? nullptr : found;
}

std::string KorvathlonSkinData::getDisciplineImage(std::string_view disciplineId) const {
    // The index serves only as a check here, since the picture's name is built from the id itself:
    // "discipline_2" in the winter skin gives "korvathlon_winter_discipline_2".
    return indexOfDiscipline(disciplineId) == std::string::npos ? "" : getTexture(disciplineId);
}

std::string KorvathlonSkinData::disciplineName(std::string_view disciplineId) const {
    const std::size_t index = indexOfDiscipline(disciplineId);
    // The table holds the English text, so it is translated here, at each call. "discipline_2" in
    // the winter skin gives the translation of "Boxing".
    return index == std::string::npos ? "" : _gettext(disciplines[index]);
}

const KorvathlonSkinData* KorvathlonSkinDataFactory::find() const {
    const auto contest = _happenings->getLatestHappening(DataHappeningsFactory::LARGE_ICON_BENEFIT_TYPE_KORVATHLON);
    return contest ? KorvathlonSkinData::find(contest->skin) : nullptr;
}

const KorvathlonSkinData& KorvathlonSkinDataFactory::get_skinData() const {
    const auto* const skin = find();
    // The fallback is the first entry of the table, so a new skin put in front would change what
    // screens show without a known contest.
    return skin ? *skin : SKINS[0];
}

}  // namespace korvadia
