/*
 * Draws a tappable button from a skin, an icon and a label, and turns touches into taps and long
 * presses. Setters store values and mark what changed; `draw` then picks the views for the present
 * state, measures them, fits the skin and places icon and label. The state is not stored but
 * derived from the enabled flag, the tap and the selection, so whatever changes one of these has
 * to mark the button for drawing. Touch handling and the long-press timer share `_tap`, and
 * `endTouch` resets both together.
 */
#include "controls/Button.h"

#include <cmath>

#include "controls/Density.h"
#include "core/Timer.h"
#include "stage/Touch.h"

namespace korvadia {

namespace {

// The states whose skins a state may take, its own first.
using NearestStates = std::array<ButtonState, 4>;
// The rows follow the order of the enum, because the state's number is the index. Places left out
// of a row are zero, which is `up` again, so searching a short row to its end does no harm.
const NearestStates& nearestStates(ButtonState state) {
    using enum ButtonState;
    static constexpr NearestStates all[] = {{up},
                                            {down, up},
                                            {disabled, up},
                                            {selected, up},
                                            {selectedDown, selected, down, up},
                                            {selectedDisabled, selected, disabled, up}};
    return all[static_cast<int>(state)];
}

}  // namespace

Button::Button(std::string styleName) : Button({}, std::move(styleName)) {}

Button::Button(std::string label, std::string styleName) : Control(std::move(styleName)), _label(std::move(label)) {
    // `hitTest` then skips the children, so a touch on the label or icon has the button itself as
    // its target.
    set_isQuickHitArea(true);
}

// Defined here because `Timer` is only declared in the header, and the `unique_ptr` needs the
// whole type to delete it.
Button::~Button() = default;

void Button::initialize() { on(TOUCH, this, &Button::onTouch); }

// Goes through the views of all states, since those not shown now have no parent that could
// dispose of them.
void Button::dispose() {
    for (auto& look : _looks)
        for (auto& part : {look.skin, look.icon})
            if (part) part->dispose();
    Control::dispose();
}

void Button::set_isSelected(bool isSelected) {
    // The event is raised only for a real change; setting the same value again is silent.
    // `selectSilently` makes the same change without the event.
    if (change(_isSelected, isSelected, SELECTED)) raise(CHANGE);
}

// Disabled outranks pressed, and each of the three cases has a selected twin: a selected button
// that is disabled under a finger is `selectedDisabled`.
ButtonState Button::get_state() const {
    using enum ButtonState;
    if (!get_isEnabled()) return _isSelected ? selectedDisabled : disabled;
    if (_tap.isOver()) return _isSelected ? selectedDown : down;
    return _isSelected ? selected : up;
}

// One view may serve several states. The old one is disposed of only when no state holds it any
// more: if `up` and `down` share a skin, replacing that of `down` leaves it alive for `up`. An
// empty old place counts as used, so there is nothing to remove.
void Button::setPart(Ref<DisplayObject> Look::* part, ButtonState state, Ref<DisplayObject> view) {
    auto& place = look(state).*part;
    if (place == view) return;
    const auto old = std::exchange(place, std::move(view));
    bool isUsed = !old;
    for (auto& look : _looks) isUsed |= look.*part == old;
    if (!isUsed) old->removeFromParent(true);
    invalidate(SKIN);
}

void Button::set_skin(ButtonState state, Ref<DisplayObject> skin) { setPart(&Look::skin, state, std::move(skin)); }
void Button::set_icon(ButtonState state, Ref<DisplayObject> icon) { setPart(&Look::icon, state, std::move(icon)); }

void Button::set_labelAlpha(ButtonState state, double alpha) { change(look(state).alpha, alpha, STYLES); }

double Button::get_labelAlpha(ButtonState state) const {
    for (const ButtonState near : nearestStates(state))
        if (look(near).alpha) return *look(near).alpha;
    return 1;
}

void Button::set_align(Align across, Align down) {
    change(_alignAcross, across, STYLES);
    change(_alignDown, down, STYLES);
}

void Button::set_labelFactory(Factory<TextRenderer> factory) {
    if (!change(_labelFactory, std::move(factory), STYLES)) return;
    // Without a renderer nothing is made yet; `refreshLabel` will use the new factory once there
    // is a text.
    if (_labelRenderer) replaceLabelRenderer();
}

const Ref<DisplayObject>& Button::nearest(Ref<DisplayObject> Look::* part) const {
    const ButtonState state = get_state();
    for (const ButtonState near : nearestStates(state))
        if (look(near).*part) return look(near).*part;
    // Empty at this point, but a member, so the returned reference stays valid.
    return look(state).*part;
}

// Drawing

void Button::draw() {
    // The order matters: the icon's child index depends on the skin, the label's width on the
    // icon, the fitted skin on the final size, and the placing on all of them. The steps after the
    // icon run in every pass, because a mere change of size affects them too.
    if (isInvalid(DATA)) refreshLabel();
    if (isInvalid(SKIN | STATE | SELECTED | STYLES)) {
        refreshSkin();
        refreshIcon();
    }
    refreshLabelStyles();
    sizeToContent();
    scaleSkin();
    layoutContent();
}

void Button::replaceLabelRenderer() {
    if (_labelRenderer) _labelRenderer->removeFromParent(true);
    _labelRenderer = (_labelFactory ? _labelFactory : TextRenderer::defaultFactory)();
    addChild(_labelRenderer);
    _labelRenderer->set_text(_label);
}

void Button::refreshLabel() {
    // A button that never had a text gets no renderer. One that loses its text keeps its renderer,
    // hidden, and `contentSize` leaves it out.
    if (!_labelRenderer && !_label.empty()) replaceLabelRenderer();
    if (!_labelRenderer) return;
    _labelRenderer->set_text(_label);
    _labelRenderer->set_visible(!_label.empty());
}

void Button::showPart(Ref<DisplayObject>& shown, const Ref<DisplayObject>& wanted, int index) {
    if (shown == wanted) return;
    // Removed without disposing, because the view still belongs to its state in `_looks` and may
    // be shown again.
    if (shown) shown->removeFromParent();
    shown = wanted;
    if (shown) Container::addChildAt(shown, index);
}

void Button::refreshSkin() { showPart(_skin, nearest(&Look::skin), 0); }
// The icon lies directly above the skin. If a skin appears later, it goes in at 0 and pushes the
// icon up to 1.
void Button::refreshIcon() { showPart(_icon, nearest(&Look::icon), _skin ? 1 : 0); }

void Button::refreshLabelStyles() {
    if (!_labelRenderer) return;
    _labelRenderer->set_alpha(get_labelAlpha(get_state()));
    _labelRenderer->set_wordWrap(_wordWrap);
    if (_wordWrap) _labelRenderer->set_maxWidth(get_maxLabelWidth());
}

// Starts from the given width, or else from the maximum, which is infinite by default. With width
// 200, padding 10 on both sides, an icon 30 wide at the left and gap 5, the label gets 200 - 20 -
// 35 = 145. An icon above or below takes no width.
double Button::get_maxLabelWidth() const {
    double room = std::isnan(get_givenWidth()) ? get_maxWidth() : get_givenWidth();
    room -= _padding.left + _padding.right;
    if (_icon && (_iconSide == IconSide::left || _iconSide == IconSide::right))
        room -= LayoutItem(*_icon).width() + _gap;
    return std::max(0.0, room);
}

Point Button::contentSize() const {
    Point label, icon;
    if (_labelRenderer && _labelRenderer->get_visible()) {
        // Brings the text up to date first; otherwise the size read next could be that of the old
        // text.
        _labelRenderer->validate();
        label = {_labelRenderer->get_width(), _labelRenderer->get_height()};
    }
    if (_icon) icon = {LayoutItem(*_icon).width(), LayoutItem(*_icon).height()};
    // The gap counts only between two things. Label 80 x 20, icon 30 x 30 and gap 5 make 115 x 30
    // side by side, or 80 x 55 one above the other.
    const double gap = label.x > 0 && _icon ? _gap : 0;
    if (_iconSide == IconSide::left || _iconSide == IconSide::right)
        return {label.x + gap + icon.x, std::max(label.y, icon.y)};
    return {std::max(label.x, icon.x), label.y + gap + icon.y};
}

void Button::sizeToContent() {
    const double width = get_givenWidth(), height = get_givenHeight();
    // With both sizes given, nothing has to be measured. If only one is given, the measured value
    // for it is stored below, but the given one still wins in `resolved`.
    if (!std::isnan(width) && !std::isnan(height)) return takeSize(width, height);
    const Point content = contentSize();
    Point skin;
    if (_skin) {
        LayoutItem item(*_skin);
        // The last pass fitted the skin to the button, so that fit is lifted before its size is
        // read. Otherwise a button that once grew could hold itself at that size.
        item.fitWidth(std::nullopt);
        item.fitHeight(std::nullopt);
        skin = {item.width(), item.height()};
    }
    // The larger of skin and padded content wins on each axis: skin 120 x 40 and content 115 x 30
    // with padding 10 all round give 135 x 50.
    takeSize(std::max(skin.x, content.x + _padding.left + _padding.right),
             std::max(skin.y, content.y + _padding.top + _padding.bottom));
}

void Button::scaleSkin() {
    if (_skin) LayoutItem(*_skin).fit(get_width(), get_height());
}

void Button::layoutContent() {
    const Point content = contentSize();
    const bool hasLabel = _labelRenderer && _labelRenderer->get_visible();
    const double left =
        _padding.left + alignedBy(_alignAcross, get_width() - _padding.left - _padding.right - content.x);
    const double top = _padding.top + alignedBy(_alignDown, get_height() - _padding.top - _padding.bottom - content.y);
    const Point sunk = _tap.isOver() ? _pressedOffset : Point{};

    // Puts a part at the start or the end of the content box along the icon's axis and centres it
    // on the other. In a box 115 wide with the icon first, the icon is at 0 and a label of 80 at
    // 35, which leaves the gap of 5 after an icon of 30.
    const auto put = [&](DisplayObject& part, bool isFirst) {
        const double width = part.get_width(), height = part.get_height();
        const bool isSideways = _iconSide == IconSide::left || _iconSide == IconSide::right;
        const double x = isSideways ? (isFirst ? 0 : content.x - width) : (content.x - width) / 2;
        const double y = isSideways ? (content.y - height) / 2 : (isFirst ? 0 : content.y - height);
        part.place(std::floor(left + x + sunk.x), std::floor(top + y + sunk.y));
    };
    const bool isIconFirst = _iconSide == IconSide::left || _iconSide == IconSide::top;
    if (_icon) put(*_icon, isIconFirst);
    if (!hasLabel) return;
    put(*_labelRenderer, !_icon || !isIconFirst);
    // Added after the rounding and not part of `contentSize`, so it moves the label alone and
    // never resizes the button.
    _labelRenderer->place(_labelRenderer->get_x() + _labelOffset.x, _labelRenderer->get_y() + _labelOffset.y);
}

// Touches

void Button::onTouch(const Touches& touches) {
    if (!get_isEnabled()) return endTouch();
    // Read before `follow` changes it, to tell a touch that has just come onto the button from one
    // resting there. Only the former starts the timer, so sliding off and back begins the long
    // press anew.
    const bool wasDown = _tap.isOver();
    const bool isTapped = _tap.follow(touches);
    if (_tap.isOver() != wasDown) invalidate(STATE);
    if (!_tap.isOver()) {
        if (_longPress) _longPress->stop();
    } else if (!wasDown && _isLongPressEnabled) {
        if (!_longPress) _longPress = std::make_unique<Timer>(this, &Button::onLongPress);
        _longPress->start(LONG_PRESS_TIME);
    }
    // Last, so that listeners find the state marked and the timer stopped.
    if (isTapped) tapped();
}

void Button::endTouch() {
    // Must be asked before `forget`, which drops the tap it depends on.
    if (_tap.isOver()) invalidate(STATE);
    _tap.forget();
    if (_longPress) _longPress->stop();
}

void Button::touchTaken(int touchId) {
    _tap.forget(touchId);
    if (_longPress) _longPress->stop();
    invalidate(STATE);
}

void Button::onLeaveStage() {
    // Off the stage no touch may stay open and no long press may fire.
    endTouch();
    Control::onLeaveStage();
}

// A long press is no tap: the end of its touch does nothing more.
void Button::onLongPress() {
    // Before the event, so that listeners run with the tap already forgotten.
    endTouch();
    raise(LONG_PRESS);
}

}  // namespace korvadia
