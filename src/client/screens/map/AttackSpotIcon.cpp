/*
 * Shows the camp's picture, glow and cooldown bar according to a state computed from the camp's
 * data and the server time. The mediator feeds both in, on model updates and on each heartbeat.
 * Setters store values and mark the icon for redrawing, and draw() then updates bar, picture and
 * glow in that order. The glow's tween runs on the stage's clock, so it has to be taken off again
 * through clean().
 */
#include "screens/map/AttackSpotIcon.h"

#include "foundation/dates/DateUtils.h"
#include "models/activities/ActivitiesSignalMap.h"
#include "models/activities/CommandsMenuBubbleModel.h"
#include "models/villages/AttackSpotModel.h"
#include "models/villages/AttackSpotSwitchStateCommand.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "stage/Stage.h"
#include "ui/Kit.h"
#include "ui/WidgetTools.h"
#include "ui/bars/ProgressBarWithText.h"

namespace korvadia {

namespace {

// States other than the two named here count as lootable. handleGlow() appends "_glow" to the same
// name.
std::string pictureOfCamp(std::string_view state) {
    if (state == AttackSpotData::ON_COOLDOWN) return "attack_spot_inactive";
    return state == AttackSpotData::ATTACKABLE ? "attack_spot_attackable" : "attack_spot_lootable";
}

}  // namespace

AttackSpotIcon::AttackSpotIcon()
    : _icon(add<AssetLoadedImage>("")),
      _iconGlow(add<AssetLoadedImage>("")),
      _cooldownProgressbar(add<ProgressBarWithText>(false, "NewUiProgressBarBlue")),
      _button(add<KorvaButton>()),
      _glowTween(make<Tween>(_iconGlow, 1)) {
    set_visible(false);
    // The glow is created after the icon but must lie behind it, hence index 0.
    setChildIndex(_iconGlow, 0);
    _iconGlow->set_touchable(false);
    _glowTween->fade(0);
    _glowTween->repeatCount = 0;
    _glowTween->reverse = true;
    _cooldownProgressbar->set_height(scaled(25));
    _cooldownProgressbar->set_touchable(false);
    _cooldownProgressbar->set_visible(false);
    // The button is invisible and only takes the taps; setIconAccordingToState() keeps it as large
    // as the picture.
    _button->set_alpha(0);
    _button->set_customTriggered(ATTACK_SPOT_TRIGGERED);
}

void AttackSpotIcon::set_attackSpotData(Ref<AttackSpotData> camp) {
    // The coordinates are read before camp is moved away in the next step. The last two calls
    // repeat stored values, because visibility depends on there being a camp and _isInSight on the
    // new position.
    if (camp && camp->absoluteCoordinates) place(camp->absoluteCoordinates->x, camp->absoluteCoordinates->y);
    change(_attackSpotData, std::move(camp));
    set_isDetailZoom(_isDetailZoom);
    animateWithin(_animatedArea);
}

void AttackSpotIcon::set_currentServerTimeInSec(int seconds) {
    // The first valid time triggers a redraw even out of sight, so that the icon gets a picture at
    // all. Later ticks redraw it only while it is in sight.
    if (std::exchange(_currentServerTimeInSec, seconds) <= 0 || _isInSight) invalidate(DATA);
}

void AttackSpotIcon::set_isDetailZoom(bool isDetail) {
    _isDetailZoom = isDetail;
    set_visible(isDetail && _attackSpotData);
}

void AttackSpotIcon::animateWithin(const Rect& area) {
    _animatedArea = area;
    // Only the icon's position is tested, not its whole area.
    change(_isInSight, area.contains({get_x(), get_y()}));
}

bool AttackSpotIcon::get_isGlowing() const {
    // get_state() dereferences the data, so this check has to come first.
    if (!_attackSpotData || _currentServerTimeInSec <= 0) return false;
    return get_state() == AttackSpotData::REWARD_AVAILABLE ||
           (get_state() == AttackSpotData::ATTACKABLE && !_hasOngoingAttackOnAttackSpot);
}

void AttackSpotIcon::draw() {
    if (!isInvalid(DATA)) return;
    if (!_attackSpotData || _currentServerTimeInSec <= 0) return clean();
    // The glow is centred on the size that setIconAccordingToState() sets, so handleGlow() comes
    // last.
    updateCooldownProgressbar();
    setIconAccordingToState();
    handleGlow();
}

void AttackSpotIcon::updateCooldownProgressbar() {
    const bool isRecovering = get_state() == AttackSpotData::ON_COOLDOWN;
    _cooldownProgressbar->set_visible(isRecovering);
    if (!isRecovering) return;
    // With a cooldown of 600 s that ends at 1000, time 850 leaves 150 s, and the bar stands at 450
    // of 600.
    const double remaining = _attackSpotData->cooldownFinishedAt - _currentServerTimeInSec;
    _cooldownProgressbar->set_maximum(_attackSpotData->cooldownDurationInSec);
    _cooldownProgressbar->set_value(_attackSpotData->cooldownDurationInSec - remaining);
    _cooldownProgressbar->set_text(DateUtils::convertSecondsToFormattedString(remaining));
}

void AttackSpotIcon::setIconAccordingToState() {
    // Comparing names avoids setting the same picture again on each tick.
    if (const std::string name = pictureOfCamp(get_state()); name != _icon->get_textureName())
        showPicture(*_icon, name);
    const double width = _icon->get_width(), height = _icon->get_height();
    _cooldownProgressbar->set_width(width + scaled(20));
    // The bar juts out by 10 on the left, right and bottom, before scaling.
    _cooldownProgressbar->place(-scaled(10), height - scaled(25) + scaled(10));
    _button->resize(width, height);
    takeSize(width, height);
}

void AttackSpotIcon::handleGlow() {
    const std::string name = get_isGlowing() ? pictureOfCamp(get_state()) + "_glow" : "";
    if (name != _iconGlow->get_textureName()) showPicture(*_iconGlow, name);
    _iconGlow->place((get_width() - _iconGlow->get_width()) / 2, (get_height() - _iconGlow->get_height()) / 2);
    if (name.empty() || !_isInSight || !get_stage()) return clean();
    get_stage()->clock().add(_glowTween);
}

void AttackSpotIcon::clean() {
    // The tween is asked for its clock, since the icon may no longer have a stage.
    if (auto* clock = _glowTween->get_clock()) clock->remove(_glowTween.get());
}

class AttackSpotIconMediator : public Mediator {
    void onRegister() override {
        _view->on(AttackSpotIcon::ATTACK_SPOT_TRIGGERED, this, [this] { _tapped->dispatch(); });
        _camps->get_updateSignal().add(this, &AttackSpotIconMediator::update);
        _activities->add(ActivitiesSignalMap::ON_TOWN_ACTIVITIES_MOVEMENTS_UPDATED, this,
                         &AttackSpotIconMediator::update);
        _heartbeat->beatPerSecond->add(this, &AttackSpotIconMediator::onHeartbeat);
        update();
    }
    void onRemove() override { _view->clean(); }

    void update() {
        _view->set_hasRunningAttackOnAttackSpot(_commands->get_hasRunningAttackOnAttackSpot());
        // The time is set before the camp, so the camp's state is judged by the current time.
        onHeartbeat(_heartbeat->get_currentServertime());
        _view->set_attackSpotData(_camps->get_attackSpotData());
    }
    void onHeartbeat(double milliseconds) { _view->set_currentServerTimeInSec(toInt(milliseconds / 1000)); }

    Inject<AttackSpotIcon> _view;
    Inject<ActivitiesSignalMap> _activities;
    Inject<AttackSpotIconSignal> _tapped;
    Inject<AttackSpotModel> _camps;
    Inject<CommandsMenuBubbleModel> _commands;
    Inject<HeartbeatModel> _heartbeat;
};

void wireAttackSpotIcon(Wiring& wiring) { wiring.mediator<AttackSpotIcon, AttackSpotIconMediator>(); }

}  // namespace korvadia
