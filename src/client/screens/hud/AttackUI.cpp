/*
 * Shows the warnings of danger over the game and animates them. A warning is seen only while two
 * conditions hold: it is active, and it belongs over the current view. Both setters lead to one
 * function, which compares the result before and after the change and starts a fade only if it
 * differs. The fade runs on the whole control and the pulse on an inner container, so the two
 * alphas don't disturb each other. Subclasses decide over which views they belong and whether they
 * take touches.
 */
#include "screens/hud/AttackUI.h"

#include "messages/ViewStates.h"
#include "stage/Painter.h"
#include "stage/Stage.h"
#include "stage/Tween.h"
#include "ui/WidgetTools.h"
#include "ui/frames/WindowGroup.h"
#include "ui/navigation/OverlayFrameOffsets.h"

namespace korvadia {

AAttackUI::AAttackUI() : _pulsing(add<Container>()) {
    // Touches pass through the pulsing picture, so that in AlarmIcon they reach the button behind
    // it.
    _pulsing->set_touchable(false);
    set_alpha(0);
    set_visible(false);
}

bool AAttackUI::get_isPulsing() const { return Stage::current().clock().containsTarget(_pulsing); }

void AAttackUI::onSwitchViewState(const NavigationChain& currentView) {
    follow(_belongsOverView, belongsOver(currentView));
}

// Changes one of the two conditions for the warning, and fades it in or out if they now give another result.
void AAttackUI::follow(bool& condition, bool value) {
    // The result is taken before the write, because condition refers to one of these two members.
    const bool wasShown = _isActive && _belongsOverView;
    condition = value;
    const bool isShown = _isActive && _belongsOverView;
    if (isShown == wasShown) return;

    // The slow fade is for a danger that has ended. Appearing, or hiding because the view changed,
    // happens while _isActive is true and takes the short one.
    const auto fade = _isActive ? make<Tween>(this, 0.3) : make<Tween>(this, 0.7, ease::quadraticInOut);
    fade->fade(isShown ? 1 : 0);
    if (isShown)
        startAnimation();
    else
        fade->onComplete = {this, &AAttackUI::disable};
    // Touches end when the fade-out begins, not when the warning has vanished.
    set_touchable(isShown && takesTouches());
    // Drops a fade that is still running, with its onComplete. Otherwise a fade-out overtaken by a
    // new danger would still call disable() and hide the warning. It must come before the new fade
    // is added, which has the same target.
    Stage::current().clock().removeAll(this);
    Stage::current().clock().add(fade);
}

void AAttackUI::startAnimation() {
    set_visible(true);
    // The pulse goes on during a fade-out, so a warning that returns in that time keeps its rhythm
    // and gets no second tween.
    if (get_isPulsing()) return;
    _pulsing->set_alpha(0.3);  // never fainter, or the icons of both dangers would look alike
    const auto pulse = make<Tween>(_pulsing, 0.9, ease::quadraticInOut);
    pulse->fade(1);
    pulse->repeatCount = 0;
    pulse->reverse = true;
    Stage::current().clock().add(pulse);
}

void AAttackUI::disable() {
    Stage::current().clock().removeAll(_pulsing);
    set_visible(false);
}

void AAttackUI::dispose() {
    // Tweens left in the clock would go on changing a disposed view. The stage can be gone by now,
    // and a second call must not touch the clock again.
    if (Stage* const stage = Stage::latest(); stage && !isDisposed()) {
        stage->clock().removeAll(this);
        stage->clock().removeAll(_pulsing);
    }
    Control::dispose();
}

AlarmIcon::AlarmIcon(const std::string& picture, int positionShift) : _positionShift(positionShift) {
    auto* const shield = add<Button>();
    shield->set_skin(make<AssetLoadedImage>(picture + "_bg"));
    shield->on(TRIGGERED, this, [this] { raise(TRIGGERED, nullptr); });
    // The base class added _pulsing first, so the button has to move behind it, or it would cover
    // the icon.
    setChildIndex(shield, 0);
    resize(shield->get_skin()->get_width(), shield->get_skin()->get_height());

    auto* const icon = _pulsing->add<AssetLoadedImage>(picture);
    icon->place(centredIn(get_width(), icon->get_width()), centredIn(get_height(), icon->get_height()));
    set_y(scaled(OverlayFrameOffsets::getAdjustedTopOffset(TOP)));
    setShift(false);
}

void AlarmIcon::setShift(bool isBesideTheOther) {
    // Widening the stage by the shift moves the centre by half of it: -150 puts the attack icon
    // about 75 design pixels to the left, and 150 puts the conquest icon as far to the right.
    const int shift = isBesideTheOther ? scaledDown(_positionShift) : 0;
    set_x(centredIn(Stage::current().get_stageWidth() + shift, get_width()));
}

bool AlarmIcon::belongsOver(const NavigationChain& view) const {
    return view.leadsTo(ViewStates::CITY) || view.leadsTo(ViewStates::MAP);
}

namespace {

// Draws only the frame's edges. Its transparent middle would make a software renderer fill the whole window with each
// pulse.
class HollowFrame : public AssetLoadedScale9Image {
public:
    using AssetLoadedScale9Image::AssetLoadedScale9Image;

private:
    void draw(Painter& painter) override {
        const Rect all = localBounds();
        // The x of the scale-9 grid serves as the thickness of all four edges. With 20 in a window
        // of 400 x 300, the strips are 400 x 20 at the top and at y 280, and 20 x 260 at both
        // sides, so no corner is drawn twice.
        const Rect hole = all.grownBy(-std::round(get_id().scale9Grid.x * get_textureScale()));
        for (const Rect& edge :
             {Rect(0, 0, all.width, hole.y), Rect(0, hole.bottom(), all.width, hole.y),
              Rect(0, hole.y, hole.x, hole.height), Rect(hole.right(), hole.y, hole.x, hole.height)}) {
            Painter ofEdge = painter;
            ofEdge.cut(edge);
            AssetLoadedScale9Image::draw(ofEdge);
        }
    }
};

}  // namespace

AttackFrameUI::AttackFrameUI() { _pulsing->add<WindowGroup>()->set_background(make<HollowFrame>("attack_frame")); }

// No view satisfies both this and AlarmIcon::belongsOver, so a danger is shown either by the frame
// or by the icons.
bool AttackFrameUI::belongsOver(const NavigationChain& view) const {
    return !view.leadsTo(ViewStates::CITY) && !view.leadsTo(ViewStates::MAP) && !view.leadsTo(ViewStates::LOGIN);
}

}  // namespace korvadia
