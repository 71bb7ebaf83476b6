#include "widgets/holder/ActionScreen.h"

#include "widgets/amounts/AmountFooter.h"
#include "widgets/holder/WayLine.h"

namespace korvadia {

ActionScreen::ActionScreen(std::string buttonLabel)
    : _parts(_contentContainer->add<LayoutGroup>(column({.gap = scaled(24), .across = Align::stretch}))),
      _way(_parts->add<WayLine>()),
      _bottom(add<LayoutGroup>(column({.across = Align::center}))),
      _footer(add<AmountFooter>()) {
    _contentContainer->set_layout(column({.padding = {scaled(20), scaled(30)}, .across = Align::stretch}));

    _ribbon = _bottom->add<ActionRibbon>(std::move(buttonLabel));
    _ribbon->set_height(scaledDown(100));
    _ribbon->anchor().percentWidth(100);
    _bottomButton = _ribbon->button;
    _bottomButton->set_name("action");
    _bottomButton->set_isEnabled(false);
    _bottomButton->on(TRIGGERED, this, &ActionScreen::onBottomButtonTriggered);
    _footer->set_steps(1);
}

void ActionScreen::set_navVo(Ref<NavigationVO> navVo) {
    BaseScreen::set_navVo(std::move(navVo));
    _way->target = get_deeplinkData().object<TargetElementVO>();
}

void ActionScreen::chooseAmount(AmountSelection& tile, std::string iconTextureId, int maxAmount) {
    _footer->set_selection(&tile);
    _footer->set_iconTextureId(std::move(iconTextureId));
    _footer->set_maxAmount(maxAmount);
    _footer->show();
}

bool ActionScreen::stepBack() {
    if (_footer->get_isClosingOrClosed()) return false;
    _footer->hide();
    return true;
}

void ActionScreen::refreshLayout() {
    _bottom->set_width(get_width());
    setContentContainerDimensionsWithEditbar(*_bottom);
    _bottom->set_y(_contentContainer->get_bottomEdgePosition());
    _footer->set_x(centredIn(get_width(), _footer->get_width()));
}

void ActionScreen::childLayoutChanged(DisplayObject& child) {
    if (&child == _bottom && !_isPlacing) invalidate(SIZE);
    BaseScreen::childLayoutChanged(child);
}

}  // namespace korvadia
