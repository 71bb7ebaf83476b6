/*
 * Shows how long a wounded hero's cure still takes and offers to shorten it for gold. Whether
 * instant healing is enabled is read at registration and selects one of two modes, healing at once
 * or halving the time. On each beat the mediator works out the seconds left for the view's hero,
 * hands over the meta data, the block and the price, and calls the view's `onHeartbeat` last,
 * which sets the buttons from all of these. Taps bubble up as events.
 */
#include "screens/heroes/HeroInjuryFrame.h"

#include "models/premium/InstantBuyModel.h"
#include "models/town/TownModel.h"
#include "server/FeatureBlockedModel.h"
#include "server/FeatureModel.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/WidgetTools.h"
#include "ui/bars/CountdownBars.h"
#include "ui/captions/ImageWithText.h"

namespace korvadia {

HeroInjuryFrame::HeroInjuryFrame() : LayoutGroup(column({.gap = scaled(16), .across = Align::center})) {
    add<ImageWithText>("icon-wounded", _gettext("Condition: Wounded"), TextFormatPool::getDefaultText())
        ->set_gap(scaled(12));
    _cure = add<ProgressBarWithHeartbeat>("red_progressbar");
    _cure->anchor().percentWidth(100);
    add<AssetLoadedImage>("subscreen_ornament_1");
    _action = add<Label>(_gettext("Halve"), "TRAJAN YELLOW_TEXT MULTILINE ALIGN_CENTER");
    _action->allow(Flaw::faint);  // faint when it is too late to halve the time
    _blocked = add<Label>(_gettext("An attack is imminent.") + "\n" + _gettext("Instant healing isn't possible."),
                          "MULTILINE ALIGN_CENTER LIGHT_RED_TEXT");
    _halve = addButton("halve");
    // Reads `_hero` at the time of the tap, so a hero who was set later is the one that is sent.
    _halve->on(TRIGGERED, this, [this] { bubble(HALVE_INJURY_TIME, _hero); });
    _heal = addButton("heal");
    _heal->on(TRIGGERED, this,
              [this] { bubble(INSTANT_HEAL_HERO, InstantHealOrderVo{_hero->heroType, _instantBuyGoldCost}); });
    // Hidden until a heartbeat has found out whether they apply.
    setShown(*_blocked, false);
    setShown(*_heal, false);
}

KorvaButton* HeroInjuryFrame::addButton(const char* name) {
    auto* const button = add<KorvaButton>("", KorvaButton::STYLE_NAME_LIST_SCREEN_GOLD_BUTTON);
    button->resize(scaled(KorvaButton::DEFAULT_WIDTH), scaled(64));
    button->set_name(name);
    return button;
}

void HeroInjuryFrame::set_playerHero(Ref<PlayerHeroData> hero) {
    _hero = std::move(hero);
    // Without a hero the bar gets NONE, so no earlier countdown runs on.
    _cure->set_finishTime(_hero ? _hero->curedAtInSeconds : ProgressBarWithHeartbeat::NONE);
}

void HeroInjuryFrame::set_instantBuyGoldCost(int gold) {
    // Kept as a number besides the label, as a tap sends this price along with the order.
    _instantBuyGoldCost = gold;
    _heal->set_label(std::to_string(gold));
}

void HeroInjuryFrame::set_isInstantBuyActive(bool isActive) {
    _isInstantBuyActive = isActive;
    _action->set_text(isActive ? _gettext("Instantly heal hero") : _gettext("Halve"));
    // Only the halving button depends on the mode alone. Whether the healing button shows also
    // depends on the time and the price, so `onHeartbeat` decides that.
    setShown(*_halve, !isActive);
}

void HeroInjuryFrame::onHeartbeat(int secondsLeft) {
    // With a threshold of 300, a cure of 300 seconds can still be halved and one of 299 can't. The
    // test against 0 keeps the button disabled after the cure even if the threshold is 0. The meta
    // data must have been set by now.
    const bool canHalve = secondsLeft > 0 && secondsLeft >= _metaData->halveCureTimeThreshold;
    _cure->set_totalDuration(_metaData->fullCureDuration);
    _halve->set_isEnabled(canHalve);
    // The caption serves both modes, and it is faint only in the halving mode.
    _action->set_alpha(_isInstantBuyActive || canHalve ? 1 : 0.4);
    _heal->set_isEnabled(secondsLeft > 0 && !_isBlocked);
    // A price of 0 means that none is known yet, so there is nothing to offer. A blocked town
    // doesn't hide the button but disables it and shows the notice.
    setShown(*_heal, _isInstantBuyActive && secondsLeft > 0 && _instantBuyGoldCost > 0);
    setShown(*_blocked, _isInstantBuyActive && _isBlocked);
}

class HeroInjuryFrameMediator : public Mediator {
    void preRegister() override {
        _view->set_isInstantBuyActive(_features->isInstantBuyEnabled);
        _heartbeat->beatPerSecond->add(this, &HeroInjuryFrameMediator::onHeartbeat);
        // Does the first beat by hand, so the frame needn't wait for the next one.
        onHeartbeat(_heartbeat->get_currentServertime());
    }

    void onHeartbeat(double serverTimeMs) {
        const auto hero = _view->get_playerHero();
        const auto metaData = _meta->get_heroesMetaModelData();
        // Skips the beat, as the view's `onHeartbeat` reads the meta data. The frame stays as it
        // was.
        if (!hero || !metaData) return;
        // The cure's end is in seconds and the server time in milliseconds. An end at 1000 and a
        // time of 940400 leave 59.6, rounded to 60. After the cure the result is 0 or negative.
        const int secondsLeft = boundedInt(std::round(hero->curedAtInSeconds - serverTimeMs / 1000));
        _view->set_heroesMetaModelData(metaData);
        // what counts is whether the active town, which pays, is blocked, not where the hero is
        _view->set_isInstantBuyBlocked(
            _blocks->isFeatureBlockedForTown(serverTimeMs, "instant_buy", _towns->get_activeTownId()));
        // The price depends on the seconds left and is asked for on each beat. Without prices the
        // view keeps its last one, at first 0, which hides the healing button.
        if (_features->isInstantBuyEnabled && _prices->hasPrices(InstantBuyModel::HERO_HEALING))
            _view->set_instantBuyGoldCost(_prices->getGoldCost(secondsLeft, InstantBuyModel::HERO_HEALING));
        _view->onHeartbeat(secondsLeft);
    }

    Inject<FeatureBlockedModel> _blocks;
    Inject<FeatureModel> _features;
    Inject<HeartbeatModel> _heartbeat;
    Inject<HeroesMetaModel> _meta;
    Inject<HeroInjuryFrame> _view;
    Inject<InstantBuyModel> _prices;
    Inject<TownModel> _towns;
};

void wireHeroInjuryFrame(Wiring& wiring) { wiring.mediator<HeroInjuryFrame, HeroInjuryFrameMediator>(); }

}  // namespace korvadia
