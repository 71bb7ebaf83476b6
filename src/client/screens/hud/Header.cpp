/*
 * Builds the header of town and map and lays out its parts. The resource bar is the anchor for the
 * height of everything below it, and the town selector stretches between the buttons at the two
 * sides. Taps on the buttons leave the header as bubbling events, and data comes in through
 * setters.
 */
#include "screens/hud/Header.h"

#include "screens/hud/HeaderButtons.h"
#include "stage/Stage.h"
#include "ui/WidgetTools.h"
#include "ui/navigation/OverlayFrameOffsets.h"
#include "widgets/header/CitySelector.h"
#include "widgets/resources/ResourceHeaderBar.h"
#include "widgets/rewards/RewardTweenFactory.h"

namespace korvadia {

template <class HeaderButton>
HeaderButton* Header::addButton(EventId<> trigger) {
    auto* const button = add<HeaderButton>();
    button->set_name(std::string(typeName<HeaderButton>()));
    button->anchor().top(scaledDown(-13), _resourceBar);
    // The button's own TRIGGERED doesn't say which button it was, so it is turned into the
    // header's event.
    button->on(TRIGGERED, this, [this, trigger] { bubble(trigger); });
    return button;
}

Header::Header() {
    _citySelector = add<CitySelector>(true, CitySelector::MAIN_HEADER_STYLE);
    _heroButton = addButton<HeroHeaderButton>(HERO_BUTTON_TRIGGERED);
    _rankButton = addButton<RankHeaderButton>(RANK_BUTTON_TRIGGERED);
    _godButton = addButton<GodHeaderButton>(GOD_BUTTON_TRIGGERED);
    // Hero and rank share the left place. The rank holds it until the setter is called with true.
    set_isHeroesFeatureActivated(false);

    // how far the selector's ends lie under the buttons; there the selector takes the taps
    const int tucked = scaledDown(34);
    for (BaseHeaderButton* button : std::initializer_list<BaseHeaderButton*>{_heroButton, _rankButton, _godButton}) {
        // Cuts the hit area on the side towards the selector. With a width of 200 and 34 tucked,
        // hero and rank take taps from 0 to 166, and the god from 34 to 200.
        const double end = button == _godButton ? tucked : 0;
        button->set_hitArea(Rect{end, 0, button->get_width() - tucked, button->get_height()});
    }
    _godButton->anchor().right(0);
    // The negative distances stretch the selector under both neighbours. The hero button serves as
    // its left anchor even while it is hidden.
    _citySelector->anchor().top(scaledDown(-5), _resourceBar).left(-tucked, _heroButton).right(-tucked, _godButton);
    _citySelector->enlargeSwitchButtonHitArea(scaled(65), scaled(65));
    set_width(Stage::current().get_stageWidth());
    anchor().top(scaled(OverlayFrameOffsets::getAdjustedTopOffset(0))).centerX();
}

void Header::set_isHeroesFeatureActivated(bool hasHeroes) {
    _heroButton->set_visible(hasHeroes);
    _rankButton->set_visible(!hasHeroes);
}

void Header::set_rank(int rank) { _rankButton->set_rank(rank); }
void Header::setGodData(const God* god) { _godButton->set_god(god); }

void Header::draw() {
    BaseHeader::draw();
    // Set again with each draw, because the target is a position on the stage and depends on the
    // current layout.
    RewardTweenFactory::TARGET_POSITIONS[RewardTweenFactory::REWARD_TWEEN_FAVOR] = _godButton->get_favorTarget();
}

}  // namespace korvadia
