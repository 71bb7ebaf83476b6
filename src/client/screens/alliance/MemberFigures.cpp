/*
 * Fills a row with a member's points and towns and looks up the coloured word for the activity
 * state in a fixed table.
 */
#include "screens/alliance/MemberFigures.h"

#include <algorithm>

#include "foundation/texts/StringHelper.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

namespace {

// The words are only marked for translation here; show translates them when it displays them.
constexpr struct {
    std::string_view state;
    Color color;
    std::string_view word;
} ACTIVITIES[] = {{"online", 0x78BE4A, _id("Online")},
                  {"active", TextFormatPool::YELLOW, _id("Active today")},
                  {"away", 0xB0A080, _id("Away")},
                  {MemberVO::STATUS_BANNED, TextFormatPool::RED, _id("Banned")}};

}  // namespace

MemberFigures::MemberFigures() : LayoutGroup(row({.gap = scaled(22), .across = Align::center})) {}

void MemberFigures::show(const MemberVO& member) {
    _points->set_number(member.points);
    _towns->set_number(member.villages);
    const auto* const activity =
        std::ranges::find_if(ACTIVITIES, [&](auto& known) { return known.state == member.get_activityState(); });
    // A state that isn't in the table hides the label. The entry is read only if this is true, so
    // the end of the table is never dereferenced.
    const bool isShown = member.can_see_idle_status && activity != std::end(ACTIVITIES);
    setShown(*_activity, isShown);
    if (isShown) _activity->set_markup(StringHelper::toFontColor("● ", activity->color) + _gettext(activity->word));
}

}  // namespace korvadia
