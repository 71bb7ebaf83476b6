#include "screens/spawn/SpawnMagicStonesDisplay.h"

#include "core/Mediator.h"
#include "foundation/dates/DateUtils.h"
#include "messages/ToastNotificationSignal.h"
#include "models/happenings/SpawnHappeningModels.h"
#include "models/town/CheckResourceOverflow.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "stage/Stage.h"
#include "stage/Tween.h"
#include "ui/captions/ImageWithText.h"
#include "ui/navigation/CustomBadge.h"
#include "ui/navigation/OverlayFrameSignalMap.h"
#include "widgets/events/GateBurst.h"
#include "widgets/events/SpawnSkin.h"

namespace korvadia {

namespace {

// In design pixels. GATE_WIDTH and GATE_HEIGHT are the size of the gate's picture.
constexpr double GATE_WIDTH = 420, GATE_HEIGHT = 400, GATE_TOP = 10;
constexpr double CLAIM_HIDDEN = GATE_HEIGHT / 2 - 175, CLAIM_SHOWN = GATE_HEIGHT / 2 - 30, CLAIM_ROOM = 195;

void placeRound(DisplayObject& view, Point middle) {
    view.place(std::round(middle.x - view.get_width() / 2), std::round(middle.y - view.get_height() / 2));
}

}  // namespace

void SpawnMagicStonesDisplay::set_skin(const SpawnSkin& skin) {
    _skin = &skin;
    _band = add<AssetLoadedScale3Image>(skin.picture("background_top"));
    _gate = add<Container>();
    addToGate(skin.picture("portal"));
    _rewardGlow = addToGate(skin.picture("glowing_reward"), {0, 6});
    _rewardGlow->set_alpha(0);
    _reward = addToGate("");
    _badge = _gate->add<CustomBadge>(skin.picture("badge"));

    _time = add<LayoutGroup>(row({.padding = scaled(8)}));
    _time->set_background(make<AssetLoadedScale9Image>("light_bg"));
    _time->set_touchable(false);
    _time->place(scaled(4), scaled(GATE_TOP));
    _countdown = _time->add<ImageWithText>("subscreen_time_icon", Markup(),
                                           TextFormatPool::getCalibriBoldText(TextAlign::left, TextFormatPool::INK));
    _countdown->set_gap(scaled(10));

    _hint = add<LayoutGroup>(row({.gap = scaled(10), .padding = {scaled(10), scaled(20)}, .across = Align::center}));
    _hint->add<Label>(_gettext(skin.collectSixItems), "MULTILINE")->anchor().percentWidth(100);
    auto* const info = _hint->add<KorvaButton>("BUTTON_INFO");
    info->set_name("info");
    info->set_customTriggered(OPEN_INFO);
}

AssetLoadedImage* SpawnMagicStonesDisplay::addToGate(const std::string& picture, Point designPlace) {
    auto* const image = _gate->add<AssetLoadedImage>(picture);
    image->set_touchable(false);
    placeRound(*image, {double(scaled(designPlace.x)), double(scaled(designPlace.y))});
    return image;
}

void SpawnMagicStonesDisplay::setEndReward(const std::string& textureName, int amount) {
    showPicture(*_reward, textureName);
    placeRound(*_reward, {0, double(scaled(6))});
    _badge->set_visible(amount > 0);
    static_cast<CustomBadge*>(_badge)->set_amount(amount);
    _badge->validate();
    placeRound(*_badge, {_reward->get_x() + _reward->get_width(), _reward->get_y()});
}

void SpawnMagicStonesDisplay::set_currentStoneAmount(int amount) {
    for (amount = std::min(amount, MAXIMUM_STONE_COUNT); _collectedStones < amount; ++_collectedStones) {
        addToGate(_skin->picture("glow_item"), SpawnSkin::ITEMS_POSITIONS[_collectedStones]);
        if (_collectedStones + 1 == MAXIMUM_STONE_COUNT) fillPortal();
    }
    invalidate(DATA);
}

void SpawnMagicStonesDisplay::set_remainingSeconds(int seconds) {
    _countdown->set_text(Markup(DateUtils::getRemainingDays(std::max(seconds, 0))));
}

void SpawnMagicStonesDisplay::draw() {
    if (!_skin) return;
    const double width = get_width(), middle = scaled(GATE_TOP + GATE_HEIGHT / 2);
    _band->set_width(width);
    _band->set_y(std::trunc(middle - _band->get_height() / 2));
    _gate->place(std::trunc(width / 2), middle);
    double bottom = scaled(GATE_TOP + GATE_HEIGHT);
    const bool isFull = _collectedStones == MAXIMUM_STONE_COUNT;
    if (isFull) bottom += scaled(CLAIM_ROOM);
    _hint->set_visible(_isHintShown);
    if (_isHintShown) {
        _hint->childAt(0)->set_visible(!isFull);  // only the text goes: the help button stays, beside the other button
        _hint->set_width(width);
        _hint->validate();
        if (!isFull) bottom += _hint->get_height();
        _hint->set_y(bottom - _hint->get_height());
    }
    takeSize(width, bottom);
}

// Closing the gate

void SpawnMagicStonesDisplay::addClaimGroup() {
    const auto group = make<Container>();
    _claimGroup = group.get();
    _gate->addChildAt(group, 0);
    auto* const chains = group->add<AssetLoadedImage>(_skin->picture("chains"));
    chains->set_x(-chains->get_width() / 2);
    auto* const frame = group->add<AssetLoadedScale3Image>(_skin->picture("button_border"));
    frame->place(-frame->get_width() / 2, chains->get_height() - scaled(14));  // covers the ends of the ropes
    _destroyButton =
        group->add<KorvaButton>(_gettext(_skin->destroyButton), KorvaButton::STYLE_NAME_LIST_VIOLET_STANDARD_BUTTON);
    _destroyButton->set_width(scaled(303));
    _destroyButton->validate();
    placeRound(*_destroyButton, {0, frame->get_y() + frame->get_height() / 2 - scaled(4)});
    _destroyButton->on(TRIGGERED, this, [this] { raise(DESTROY_TAPPED); });
    group->set_y(scaled(CLAIM_HIDDEN));
}

void SpawnMagicStonesDisplay::fillPortal() {
    addClaimGroup();
    const auto light = make<Container>();
    _light = light.get();
    _light->set_touchable(false);
    _gate->addChildAt(light, _gate->childIndex(_reward));  // the reward stands in front of the light
    placeRound(*_light->add<AssetLoadedImage>(_skin->picture("glow_filling")), {});
    set_fill(0);
    const auto fill = make<Tween>(this, 2, ease::quadraticOut);
    fill->to(&SpawnMagicStonesDisplay::get_fill, &SpawnMagicStonesDisplay::set_fill, 1);
    fill->onComplete = {this, &SpawnMagicStonesDisplay::onFilled};
    Stage::current().clock().add(fill);
}

void SpawnMagicStonesDisplay::set_fill(double part) {
    _fill = part;
    const double width = scaled(GATE_WIDTH), height = scaled(GATE_HEIGHT);
    _light->set_clip(Rect{-width / 2, -height / 2, width * part, height});
}

void SpawnMagicStonesDisplay::onFilled() {
    const auto drop = make<Tween>(_claimGroup, 0.5, ease::bounceOut);
    drop->move(_claimGroup->get_x(), scaled(CLAIM_SHOWN));
    const auto glow = make<Tween>(_rewardGlow, 0.5);
    glow->fade(1);
    for (const auto& tween : {drop, glow}) Stage::current().clock().add(tween);
}

void SpawnMagicStonesDisplay::destroy() {
    _destroyButton->set_isEnabled(false);
    if (!_skin->hasWindowEndAnimation) return finish();
    _gate->add<GateBurst>(1, Callable<>(this, &SpawnMagicStonesDisplay::onDestroyed), Callable<>());
    Stage::current().clock().delay(GateBurst::END + 1, {this, &SpawnMagicStonesDisplay::finish});
}

void SpawnMagicStonesDisplay::onDestroyed() {
    _isInRuins = true;
    // hides everything but the burst, which was added last
    for (int i = 0; i + 1 < _gate->numChildren(); ++i) _gate->childAt(i)->set_visible(false);
    _time->set_visible(false);
    const auto ruin = make<AssetLoadedImage>("destroyed_portal");
    placeRound(*ruin, {});
    _gate->addChildAt(ruin, 0);
}

void SpawnMagicStonesDisplay::finish() {
    _isInRuins = false;
    raise(FINISH_HAPPENING);
    bubble(CLOSE_OVERLAY_FRAME);
}

class SpawnMagicStonesDisplayMediator : public Mediator {
    void onRegister() override {
        _view->set_skin(SpawnSkin::of(_spawn->get_skin()));
        _view->setEndReward(_spawn->get_rewardType(), _spawn->get_rewardAmount());
        _view->set_currentStoneAmount(_spawn->get_currentStoneAmount());
        _view->on(SpawnMagicStonesDisplay::DESTROY_TAPPED, this, &SpawnMagicStonesDisplayMediator::onDestroy);
        _view->on(SpawnMagicStonesDisplay::FINISH_HAPPENING, this, [this] { _spawn->claimEndReward(); });
        _spawn->get_updateSignal().add(this, &SpawnMagicStonesDisplayMediator::showStones);
        _beat->add(this, &SpawnMagicStonesDisplayMediator::showTime);
        showTime();
    }

    void onDispose() override {
        if (_view->isInRuins()) _spawn->claimEndReward();
    }

    void showStones() {
        const int before = _view->get_currentStoneAmount();
        _view->set_currentStoneAmount(_spawn->get_currentStoneAmount());
        if (_view->get_currentStoneAmount() > before)
            _toast->dispatch(_gettext(SpawnSkin::of(_spawn->get_skin()).collectedItem));
    }

    // A closed gate hands over the reward that waits.
    void onDestroy() {
        const auto mission = _missions->get_pendingMission();
        const bool isRewardDue = mission && mission->isFinished;
        _overflow->dispatch(
            make<CheckResourceOverflowData>(isRewardDue ? _missions->getMissionReward(mission->missionIndex) : nullptr,
                                            Callable<>(&*_view, &SpawnMagicStonesDisplay::destroy)));
    }

    void showTime() {
        _view->set_remainingSeconds(
            difference(_spawn->get_endsAtInSeconds(), _heartbeat->get_currentServertime() / 1000));
    }

    Inject<CheckResourceOverflowSignal> _overflow;
    Inject<HeartbeatModel> _heartbeat;
    Inject<HeartbeatSignal> _beat;
    Inject<SpawnHappeningMissionsModel> _missions;
    Inject<SpawnHappeningGeneralModel> _spawn;
    Inject<SpawnMagicStonesDisplay> _view;
    Inject<ToastNotificationSignal> _toast;
};

void wireSpawnMagicStonesDisplay(Wiring& wiring) {
    wiring.mediator<SpawnMagicStonesDisplay, SpawnMagicStonesDisplayMediator>();
}

}  // namespace korvadia
