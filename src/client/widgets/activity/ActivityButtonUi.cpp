/*
 * Builds a tab from a button, an icon and a badge, and slides it in or out when its amount makes
 * it wanted or unwanted. The control keeps its place while only the inner tab moves, so the frame
 * around it can lay out the buttons without regard to a running slide. The start and end of a
 * slide bubble up, as the visibility may change at both.
 */
#include "widgets/activity/ActivityButtonUi.h"

#include "stage/Stage.h"
#include "stage/Tween.h"
#include "ui/WidgetTools.h"
#include "widgets/activity/DecoratedFrame.h"

namespace korvadia {

ActivityButtonUi::ActivityButtonUi(std::string_view side)
    : _isRight(side == DecoratedFrame::RIGHT), _tab(add<Container>()) {
    const auto skin = make<AssetLoadedImage>("activity_button");
    const double width = skin->get_width(), height = skin->get_height();
    resize(width, height);

    auto* const button = _tab->add<Button>();
    button->set_skin(skin);
    button->set_skin(ButtonState::down, make<AssetLoadedImage>("activity_button_down"));
    // The type is read at the tap, so it may be set after construction.
    button->on(TRIGGERED, this, [this] { bubble(ACTIVITY_TRIGGERED, _type); });
    if (_isRight) {
        // A negative scale mirrors the skin to the left of its origin. Moving it by its width
        // brings it back to the range from 0 to the width.
        button->set_scaleX(-1);
        button->set_x(width);
    }

    _icon = _tab->add<AssetLoadedImage>("activity_icon_building");
    _icon->set_touchable(false);
    _icon->place(centredIn(width, _icon->get_width()) + scaled(6) * (_isRight ? 1 : -1),
                 centredIn(height, _icon->get_height()) - scaled(2));

    _badge = _tab->add<LayoutGroup>(make<AnchorLayout>());
    const auto* const plate = _badge->add<AssetLoadedImage>("badge_red");
    _count = _badge->add<Label>("", "BOLD SIZE_20_TEXT WHITE_TEXT NO_GLOW");
    _count->anchor().center();
    _badge->resize(plate->get_width(), plate->get_height());
    // The badge juts out by 8 scaled units on the side away from the window's edge.
    _badge->set_x(_isRight ? -scaled(8) : width - plate->get_width() + scaled(8));
    _badge->set_touchable(false);
    _badge->set_visible(false);
}

void ActivityButtonUi::set_activityType(std::string type) {
    _type = std::move(type);
    set_name(_type);
    _icon->set_textureName("activity_icon_" + _type);
    // Shows or hides the tab at once, without a slide.
    set_visible(isWanted());
}

void ActivityButtonUi::set_amount(int amount) {
    // Has to be asked before the amount changes. From 0 to 3 the tab of a queue slides in; from 3
    // to 5 only the count changes.
    const bool wasWanted = isWanted();
    _amount = amount;
    _badge->set_visible(amount > 0);
    _count->set_text(amount > 99 ? "99+" : std::to_string(amount));
    if (isWanted() != wasWanted) slide();
}

// Slides the tab out of the window's edge, or back.
void ActivityButtonUi::slide() {
    const double away = _isRight ? get_width() : -get_width();
    // Only a hidden tab starts from outside. One that turns round in the middle of a slide goes on
    // from where it is.
    if (!get_visible()) _tab->set_x(away);
    // Needed for sliding out as well: the control stays visible until endSlide() hides it.
    set_visible(true);
    set_touchable(isWanted());

    const auto tween = make<Tween>(_tab, 0.25, ease::cubicOut);
    tween->move(isWanted() ? 0 : away, 0);
    tween->onComplete = {this, &ActivityButtonUi::endSlide};
    Stage::current().clock().removeAll(_tab);
    Stage::current().clock().add(tween);
    // A slide that replaces a running one reports no second start.
    if (!std::exchange(_isSliding, true)) bubble(ANIMATION_STARTED);
}

void ActivityButtonUi::endSlide() {
    _isSliding = false;
    set_visible(isWanted());
    bubble(ANIMATION_FINISHED);
}

}  // namespace korvadia
