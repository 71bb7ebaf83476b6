/*
 * Lays out what the camp screens share: a scrolling column that opens with the challenge plate,
 * and below it an ornamental line over a fixed column. Derived screens fill the scrolling part
 * through addUnits and addReward, and can put what must stay in view into _bottom.
 */
#include "screens/villages/BanditsCampScreen.h"

#include "widgets/powers/PowerInfoDisplay.h"

namespace korvadia {

BaseBanditsCampScreen::BaseBanditsCampScreen() {
    set_title(_gettext("Bandits camp"));
    _scrollContainer->set_layout(column({.gap = scaled(20), .padding = scaled(20), .across = Align::stretch}));
    auto* const plate = _scrollContainer->add<LayoutGroup>(column({.padding = scaled(10), .across = Align::stretch}));
    plate->set_background(ground("queue_title_bg"));
    _challenge = plate->add<Label>("", "TRAJAN MEDIUM_TEXT YELLOW_TEXT ALIGN_CENTER");

    _bottom = add<LayoutGroup>(
        column({.padding = {scaled(6), scaled(20), scaled(20), scaled(20)}, .across = Align::stretch}));
    _bottom->anchor().bottom(0).sides(0);
    auto* const line = add<AssetLoadedScale3Image>("ornament_scale_double3");
    line->anchor().bottom(0, _bottom).sides(0);
    // The anchors form a chain from the lower edge up: _bottom, then the line on it, then the end
    // of the scrolling part. Content added to _bottom later thus takes room from the scrolling
    // part.
    _scrollContainer->anchor().bottom(0, line);
}

void BaseBanditsCampScreen::setTitleText(int level, int maxLevel) {
    // Both numbers are raised by one, so level 0 with a maxLevel of 9 reads as 1 / 10.
    _challenge->set_text(_gettext("Challenge ( %1s / %2s )", level + 1.0, maxLevel + 1.0));
}

PowerInfoDisplay* BaseBanditsCampScreen::addReward(const std::string& introduction) {
    _scrollContainer->add<Label>(introduction, "ALIGN_CENTER MULTILINE");
    auto* const reward = _scrollContainer->add<PowerInfoDisplay>();
    reward->set_touchable(false);
    return reward;
}

CampHint::CampHint(const std::string& textureName, const std::string& text)
    : LayoutGroup(row({.gap = scaled(20), .across = Align::center})) {
    _plate->set_background(ground("attack_spot_hint_bg"));
    _plate->add<AssetLoadedImage>(textureName)->anchor().fill(scaled(14));
    add<Label>(text, "RED_TEXT MULTILINE")->anchor().percentWidth(100);
}

}  // namespace korvadia
