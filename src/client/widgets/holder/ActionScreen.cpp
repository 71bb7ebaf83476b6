/*
 * Builds a screen with a scrolling column of parts and a foot that holds a notice and the main
 * button. Subclasses steer it through set_obstacle(), showInstead() and chooseAmount(). The amount
 * footer is separate from the foot, and refreshLayout() makes room for whichever of the two is
 * taller.
 */
#include "widgets/holder/ActionScreen.h"

#include "widgets/amounts/AmountFooter.h"
#include "widgets/holder/WayLine.h"

namespace korvadia {

// Members are initialized in the order of their declaration in the header, and some need earlier
// ones: _way needs _parts, _notice needs _bottom, and _line needs _notice. Keep that order when
// adding a member.
template <class Base>
ActionScreenOf<Base>::ActionScreenOf(std::string buttonLabel)
    : ScreenWithFoot<LayoutGroup, Base>(column({.across = Align::center})),
      _parts(this->_contentContainer->template add<LayoutGroup>(column({.gap = scaled(24), .across = Align::stretch}))),
      _way(_parts->add<WayLine>()),
      _bottom(this->_foot),
      _footer(this->template add<AmountFooter>()),
      _notice(_bottom->add<LayoutGroup>(
          column({.padding = {scaled(8), scaled(20), 0, scaled(20)}, .across = Align::stretch}))),
      _line(_notice->add<Label>("", "LIGHT_RED_TEXT MULTILINE ALIGN_CENTER")),
      _reason(
          this->_contentContainer->template add<Label>("", "YELLOW_TEXT TRAJAN MULTILINE ALIGN_CENTER MEDIUM_GLOW")) {
    this->_contentContainer->set_layout(column({.padding = {scaled(20), scaled(30)}, .across = Align::stretch}));

    _notice->anchor().percentWidth(100);
    setShown(*_notice, false);
    setShown(*_reason, false);
    // Added to the foot after _notice, which puts the line of text above the ribbon.
    _ribbon = _bottom->add<ActionRibbon>(std::move(buttonLabel));
    _ribbon->set_height(scaledDown(100));
    _ribbon->anchor().percentWidth(100);
    _bottomButton = _ribbon->button;
    _bottomButton->set_name("action");
    _bottomButton->set_isEnabled(false);
    _bottomButton->on(TRIGGERED, this, &ActionScreenOf::onBottomButtonTriggered);
    _footer->set_steps(1);
    // A closed footer no longer needs its room, so the content is laid out again.
    _footer->on(AmountFooter::CLOSE, this, [this] { this->invalidate(Control::SIZE); });
}

template <class Base>
void ActionScreenOf<Base>::set_navVo(Ref<NavigationVO> navVo) {
    // The base class takes the navigation data first, as the target is then read from the deep
    // link data.
    Base::set_navVo(std::move(navVo));
    _way->target = this->get_deeplinkData().template object<TargetElementVO>();
}

template <class Base>
void ActionScreenOf<Base>::set_obstacle(const std::string& obstacle, const std::string& warning) {
    // An obstacle takes precedence over a warning. A warning alone is shown but leaves the button
    // enabled.
    const std::string& line = obstacle.empty() ? warning : obstacle;
    _bottomButton->set_isEnabled(obstacle.empty());
    _line->set_text(line);
    setShown(*_notice, !line.empty());
}

template <class Base>
void ActionScreenOf<Base>::showInstead(const std::string& reason) {
    _reason->set_text(reason);
    setShown(*_reason, !reason.empty());
    // The foot and the reason exclude each other, so the main button can't be pressed while a
    // reason is shown.
    setShown(*_bottom, reason.empty());
    if (!reason.empty()) setShown(*_parts, false);
}

template <class Base>
void ActionScreenOf<Base>::chooseAmount(AmountSelection& tile, std::string iconTextureId, int maxAmount) {
    _footer->set_selection(&tile);
    _footer->set_iconTextureId(std::move(iconTextureId));
    _footer->set_maxAmount(maxAmount);
    _footer->show();
    this->invalidate(Control::SIZE);
    // The layout has to be done at once: scrollToChild() needs the content's height with the
    // footer already open.
    this->validate();
    this->_contentContainer->scrollToChild(tile);
}

// Returns true if the step was used up by closing the footer. A footer that is already closing
// counts as closed, so a second step back is left to the caller.
template <class Base>
bool ActionScreenOf<Base>::stepBack() {
    if (_footer->get_isClosingOrClosed()) return false;
    _footer->hide();
    return true;
}

template <class Base>
void ActionScreenOf<Base>::refreshLayout() {
    ScreenWithFoot<LayoutGroup, Base>::refreshLayout();
    // The base layout has already made room for the foot. With a foot of 100, a footer of 180
    // shrinks the content further, while one of 80 changes nothing.
    if (_footer->get_visible() && _footer->get_height() > _bottom->get_height())
        this->setContentContainerDimensionsWithEditbar(*_footer);
    _footer->set_x(centredIn(this->get_width(), _footer->get_width()));
    _footer->set_groundWidth(this->get_width());
}

// The template's bodies are in this source file, so each base class in use needs its instantiation
// here.
template class ActionScreenOf<BaseScreen>;
template class ActionScreenOf<BaseDetailScreen>;

}  // namespace korvadia
