/*
 * Draws the prize wheel and turns it, by finger or by a spin that ends on a given slot. A touch on
 * the wheel sets the rotation directly and feeds the swipe measurement, and a release that is fast
 * enough starts a spin at constant speed. The spin goes on until land is called with the winning
 * slot, which replaces the frame-by-frame turning by a timeline of tweens. All motion goes through
 * the rotation and the prize's distance, from which draw places each view. A spin locks the wheel,
 * and only set_isLocked opens it again.
 */
#include "screens/wheel/WheelUi.h"

#include "models/wheel/WheelHappeningAssetConstants.h"
#include "stage/Stage.h"
#include "stage/Touch.h"
#include "stage/Tween.h"
#include "ui/WidgetTools.h"
#include "widgets/powers/PowerIcon.h"

namespace korvadia {

using Assets = WheelHappeningAssetConstants;

namespace {

// In design pixels.
constexpr Point CENTER{290, 294.5};
constexpr double SLOT_DISTANCE = 181, CHANCE_DISTANCE = 100, SHARD_DISTANCE = 220, CLAIM_SIZE = 120;

// Angles are in radians and speeds in radians per second.
constexpr double WHOLE_TURN = 2 * std::numbers::pi;
constexpr double SLOT_ANGLE = WHOLE_TURN / CalendarSpotVo::NUM_OF_SLOTS;
constexpr double SHARD_ANGLE = 0.175;  // from the beginning of the shard's slot
// Half a turn per second; a slower release leaves the wheel where the finger let go.
constexpr double MINIMUM_VELOCITY = std::numbers::pi;
constexpr double MINIMUM_GLIDE = 3;  // how long the wheel turns at full speed before it slows down, in seconds
// It must fit ease::backOut: with the usual overshoot of 1.70158 the slope at the start is 3 +
// 1.70158. Land uses it to join the last turn to the glide without a jump in speed.
constexpr double SLOPE_OF_BACK_OUT = 4.70158;  // the curve's slope at its beginning

// Brings an angle into the range from 0 up to, but not including, a whole turn. Rounding down
// handles negative angles too: for -π/2 the quotient -0.25 becomes -1, and the result is 3π/2.
double normalised(double angle) { return angle - WHOLE_TURN * std::floor(angle / WHOLE_TURN); }

}  // namespace

// A prize on the wheel. It glows when it has been won.
class ItemImage : public LayoutGroup {
public:
    ItemImage() : LayoutGroup(make<AnchorLayout>()) {
        set_touchable(false);
        _glow->set_scale(0.7 * _glow->get_scaleX());
        // Outside the layout the glow can't affect the size of the item; draw centres it by hand.
        _glow->set_includeInLayout(false);
    }
    // A slot may be null: the icon is then cleared, and the item is faded and doesn't glow. A
    // prize that has been collected is faded as well.
    void set_data(const Ref<SlotVo>& slot) {
        _icon->set_powerData(slot ? slot->item : nullptr);
        set_isEnabled(slot && !slot->collected);
        set_alpha(get_isEnabled() ? 1 : 0.3);
        set_isHighlighted(slot && slot->collectable);
    }
    void set_isHighlighted(bool isHighlighted) { _glow->set_visible(isHighlighted); }

private:
    void draw() override {
        LayoutGroup::draw();
        // Needs the item's size, so it comes after the base has laid out the icon.
        _glow->place(centredIn(get_width(), _glow->get_width()), centredIn(get_height(), _glow->get_height()));
    }

    // Members are created in this order, which puts the glow beneath the icon.
    AssetLoadedImage* _glow = add<AssetLoadedImage>("reward-glow");
    PowerIcon* _icon = add<PowerIcon>();
};

// Runs in every frame that the display can show, while a finger or the spin turns the wheel.
class WheelUi::Frames : public Animated {
public:
    explicit Frames(WheelUi& wheel) : _wheel(wheel) {}
    void advance(double seconds) override { _wheel.onFrame(seconds); }
    bool isBrisk() const override { return true; }

private:
    // Not owned. WheelUi takes this object off the clock when it leaves the stage.
    WheelUi& _wheel;
};

WheelUi::WheelUi() : LayoutGroup(make<AnchorLayout>()), _frames(make<Frames>(*this)) {
    const auto addPicture = [this](Assets::Asset asset) {
        auto* const picture = add<AssetLoadedImage>(Assets::getAssetName(asset));
        picture->set_touchable(false);
        return picture;
    };
    addPicture(Assets::WHEEL_BACKGROUND);
    _wheel = addPicture(Assets::WHEEL);
    _wheel->set_touchable(true);
    _wheel->set_includeInLayout(false);
    const Rect bounds = _wheel->localBounds();
    // With the pivot in the middle the picture turns about its centre, and its x and y are that
    // centre, on which placeAt and angleOf rely.
    _wheel->set_pivot(bounds.width / 2, bounds.height / 2);
    _wheel->place(scaled(CENTER.x), scaled(CENTER.y));
    _wheel->on(TOUCH, this, &WheelUi::onTouch);
    addPicture(Assets::WHEEL_ADORNMENT)->anchor().centerX().top(scaled(566));

    for (int i = 0; i < CalendarSpotVo::NUM_OF_SLOTS; ++i)  // every second slot is light
        _slots[i].chance =
            add<Label>("", i % 2 ? "BOLD BLACK_TEXT SMALL_TEXT ALIGN_CENTER NO_GLOW" : Label::WHEEL_EVENT_STYLE);
    // Added after all the labels, so that the won prize passes above its label on the way from
    // distance 181 to the middle.
    for (auto& slot : _slots) slot.item = add<ItemImage>();
    for (auto& [item, chance] : _slots)
        for (DisplayObject* const view : {static_cast<DisplayObject*>(item), static_cast<DisplayObject*>(chance)}) {
            view->set_touchable(false);
            // Draw places these views itself, so the layout must leave them alone.
            view->set_includeInLayout(false);
        }
    addPicture(Assets::WHEEL_TOP_ADORNMENT)->anchor().centerX().top(0);

    _claim = add<Button>("invisibleButton");
    _claim->set_name("prize");
    _claim->resize(scaled(CLAIM_SIZE), scaled(CLAIM_SIZE));
    _claim->anchor().centerX().top(scaled(CENTER.y - CLAIM_SIZE / 2));
    _claim->on(TRIGGERED, this, [this] { onWheelClick.dispatch(); });
}

// Defined here because the header only declares Frames and Timeline, which the members refer to.
WheelUi::~WheelUi() = default;

// Fills the wheel from the models and may be called again for new data. A prize that is waiting to
// be collected lies in the middle at once, without any motion, and only then can the claim button
// be seen.
void WheelUi::show(const CalendarSpotVo& door, const WheelCollectionModel& shards) {
    const auto won = door.get_collectableSlot();
    _won = won ? won->position : -1;
    _collectableDistance = 0;
    _claim->set_visible(bool(won));
    for (int i = 0; i < CalendarSpotVo::NUM_OF_SLOTS; ++i) {
        _slots[i].item->set_data(door.slots[i]);
        _slots[i].chance->set_text(door.slots[i] ? std::to_string(door.getChance(*door.slots[i])) + "%" : "");
    }

    // The markers are created once; later calls only change their picture and visibility.
    if (_shards.empty()) addShards(shards.get_shardPositions());
    const int held = shards.get_shardsCollected();
    const bool isComplete = held >= WheelCollectionModel::MAX_SHARDS;
    for (const auto& [position, marker] : _shards) {
        const auto& slot = door.slots[position];
        marker->set_textureName(Assets::getAssetName(Assets::SHARD_0, isComplete ? 0 : held));
        // A shard shows only on a slot that still has its first prize to win, and no longer once
        // the collection is complete.
        marker->set_visible(slot && !slot->collected && !slot->collectable && slot->refillCount == 0 && !isComplete);
    }
    invalidate(DATA);
}

void WheelUi::addShards(const std::vector<int>& positions) {
    for (const int position : positions) {
        // The positions serve as indices into the door's slots, so those out of range are dropped
        // here.
        if (position < 0 || position >= CalendarSpotVo::NUM_OF_SLOTS) continue;
        auto marker = make<AssetLoadedImage>(Assets::getAssetName(Assets::SHARD_0));
        marker->set_touchable(false);
        marker->set_includeInLayout(false);
        // Directly above the wheel's picture, and so beneath the labels and prizes.
        addChildAt(marker, childIndex(_wheel) + 1);
        _shards.push_back({position, marker.get()});
    }
}

void WheelUi::draw() {
    LayoutGroup::draw();
    _wheel->set_rotation(_rotation);
    for (int i = 0; i < CalendarSpotVo::NUM_OF_SLOTS; ++i) {
        // Half a slot is added to reach the slot's middle. Angle 0 is the top, so slot 0 is
        // centred there when the rotation is minus half a slot.
        const double angle = _rotation + (i + 0.5) * SLOT_ANGLE;
        placeAt(*_slots[i].item, angle, i == _won ? _collectableDistance : SLOT_DISTANCE);
        placeAt(*_slots[i].chance, angle, CHANCE_DISTANCE);
    }
    for (const auto& [position, marker] : _shards)
        placeAt(*marker, _rotation + SHARD_ANGLE + position * SLOT_ANGLE, SHARD_DISTANCE);
}

// Places the pictures upright and on whole pixels, as these are drawn quickly.
void WheelUi::placeAt(DisplayObject& view, double angle, double distance) const {
    // A control may have a pending change, such as a new text; validating it first makes its size
    // right for the centring below.
    if (auto* const control = dynamic_cast<Control*>(&view)) control->validate();
    const double length = distance * KorvaDeviceCapabilities::totalScale;
    // Sine for x and minus cosine for y make the angle run clockwise from the top: π/2 lies
    // straight to the right of the centre.
    view.place(std::round(_wheel->get_x() + std::sin(angle) * length - view.get_width() / 2),
               std::round(_wheel->get_y() - std::cos(angle) * length - view.get_height() / 2));
}

// Turning by finger

double WheelUi::angleOf(Point touched) const {
    // The result jumps by a whole turn at the left of the centre, which the picture doesn't show:
    // from 3.1 to -3.1 the rotation changes by -6.2, which looks like 0.08 clockwise.
    return std::atan2(touched.y - _wheel->get_y(), touched.x - _wheel->get_x());
}

// Follows a single finger, known by its id, until it is gone; other fingers are ignored meanwhile.
// If the wheel gets locked during a touch, the next touch event lets go of it.
void WheelUi::onTouch(const Touches& touches) {
    if (_isLocked) return endTouch();
    const Touch* touch = touches.withId(_finger.id);
    if (!touch) {
        touch = touches.on(*_wheel, TouchPhase::began);
        if (!touch) return;
        _finger = {touch->id, angleOf(touch->in(*this)), _rotation};
        _swipe.begin(_finger.angle);
        Stage::current().clock().add(_frames);
    }
    const double angle = angleOf(touch->in(*this));
    _swipe.moveTo(angle);
    // Measured from the start of the touch rather than from the last event, so that the wheel
    // doesn't jump to the finger and no rounding errors add up.
    set_wheelRotation(_finger.rotation + angle - _finger.angle);
    if (!touch->isGone()) return;
    // A touch that goes in any other way than by ending, such as a cancelled one, never starts a
    // spin.
    const double speed = touch->phase == TouchPhase::ended ? _swipe.get_average() : 0;
    endTouch();
    if (std::abs(speed) > MINIMUM_VELOCITY) spin(speed);
}

void WheelUi::endTouch() {
    _finger.id = -1;
    // A spin needs the same frames, so they stay on the clock while it runs.
    if (!_isSpinning) Stage::current().clock().remove(_frames.get());
}

void WheelUi::onFrame(double seconds) {
    if (_isSpinning)
        set_wheelRotation(_rotation + _speed * seconds);
    else
        _swipe.sample(seconds);
}

// The spin

void WheelUi::spin(double speed) {
    _speed = speed;
    _isSpinning = _isLocked = true;
    Stage::current().clock().add(_frames);
    spinSignal.dispatch();
}

// Ignored unless the wheel is spinning and has not begun to land. Three phases follow one another:
// a glide at the present speed, a last turn that overshoots and swings back, and the pull of the
// prize to the middle.
void WheelUi::land(int position) {
    if (!_isSpinning || _landing) return;
    _won = position;
    // The prize of the won slot is now drawn at this distance, so it must start at the rim.
    _collectableDistance = SLOT_DISTANCE;
    // Otherwise onFrame would go on changing the rotation against the tweens.
    Stage::current().clock().remove(_frames.get());

    // The goal cancels the angle that draw adds for this slot, which brings it to the top. The
    // turn has the sign of the speed, so the same sums serve both directions.
    const double turn = std::copysign(WHOLE_TURN, _speed), goal = normalised(-(position + 0.5) * SLOT_ANGLE);
    double start = normalised(_rotation);
    while ((goal - start) / _speed < MINIMUM_GLIDE) start -= turn;  // a whole turn more looks the same
    set_wheelRotation(start);

    // Distance divided by speed keeps the speed of the spin. At one turn per second and a sixth of
    // a turn to go, the loop adds three turns, and the glide takes about 3.17 seconds.
    const auto glide = make<Tween>(this, (goal - start) / _speed);
    glide->to(&WheelUi::get_wheelRotation, &WheelUi::set_wheelRotation, goal);
    // The curve begins at slope * distance / duration, which this duration makes equal to the
    // speed. At one turn per second the last turn takes about 4.7 seconds.
    const auto swing = make<Tween>(this, SLOPE_OF_BACK_OUT * turn / _speed, ease::backOut);
    swing->to(&WheelUi::get_wheelRotation, &WheelUi::set_wheelRotation, goal + turn);
    swing->onComplete = {this, [this] { _slots[_won].item->set_isHighlighted(true); }};
    const auto pull = make<Tween>(this, 1);
    pull->to(&WheelUi::get_collectableDistance, &WheelUi::set_collectableDistance, 0);

    _landing = make<Timeline>();
    // Inserting each phase at the timeline's present length puts it after the one before.
    for (const auto& phase : {glide, swing, pull}) _landing->insert(_landing->get_seconds(), phase);
    _landing->onComplete = {this, &WheelUi::onLanded};
    Stage::current().clock().add(_landing);
}

void WheelUi::onLanded() {
    // Comes before the signal, so that listeners find the wheel no longer spinning.
    stop();
    landedSignal.dispatch();
}

void WheelUi::stop() {
    // Does nothing when no spin is running. Otherwise it ends the spin or the landing without a
    // signal, and the wheel stays locked.
    if (!std::exchange(_isSpinning, false)) return;
    Stage::current().clock().remove(_frames.get());
    Stage::current().clock().remove(_landing.get());
    _landing = nullptr;
}

void WheelUi::onLeaveStage() {
    // Stop handles a spin and endTouch a finger that is still down; together they leave nothing of
    // the wheel on the clock.
    stop();
    endTouch();
    LayoutGroup::onLeaveStage();
}

}  // namespace korvadia
