/*
 * Feeds the header with the active town's stocks, god, gold and rank, and turns its taps into
 * navigation. Model signals lead to small show functions that read the current state again, so a
 * missed or repeated signal does no lasting harm. A flag holds back stocks and god while a quest
 * reward is on its way. The heartbeat is connected at the login to a world and removed at the
 * logout. The hero button has a mediator of its own, which redraws it completely after each
 * change.
 */
#include "core/Timer.h"
#include "messages/ViewStates.h"
#include "models/account/WorldLoginSequencer.h"
#include "models/gods/GodsModel.h"
#include "models/gods/PowerSignalMap.h"
#include "models/heroes/HeroesMetaModel.h"
#include "models/heroes/PlayerHeroesModel.h"
#include "models/map/JumpToCoordinatesSignal.h"
#include "models/player/PlayerRankingModel.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/quests/QuestSignals.h"
#include "models/town/TownModel.h"
#include "screens/hud/Header.h"
#include "screens/hud/HeaderButtons.h"
#include "server/FeatureModel.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/Kit.h"
#include "widgets/header/CitySelector.h"
#include "widgets/header/ScreenHeader.h"
#include "widgets/resources/ResourceHeaderBar.h"

namespace korvadia {

// The header's mediator lives as long as the application. Inside a world it makes stocks and favor grow every second.
class HeaderMediator : public Mediator, public IHeartbeatClient {
    // Only listeners are set up here. The figures are first shown by onWorldLogin, when there is a
    // world to read them from.
    void onRegister() override {
        followTaps();
        followModels();
        _loginComplete->add(this, &HeaderMediator::onWorldLogin);
        _resets->registerForWorldLogoutReset(this, &HeaderMediator::onWorldLogout);
    }

    void followTaps() {
        _view->on(CitySelector::CITY_LIST_TRIGGER, this,
                  [this] { _navigate->dispatch(NavigationVO::getNavVo(ViewStates::CITYLIST)); });
        _view->on(CitySelector::JUMP_TO_CITY_TRIGGER, this, [this] { _jumpToActiveCity->dispatch(); });
        _view->on(ResourceHeaderBar::GOLD_BUTTON_TRIGGERED, this, [this] { _navigate->to(ViewStates::BUY_GOLD_VIEW); });
        _view->on(Header::HERO_BUTTON_TRIGGERED, this, [this] { _navigate->to(ViewStates::HEROES); });
        _view->on(Header::RANK_BUTTON_TRIGGERED, this, [this] { _navigate->to(ViewStates::RANKING); });
        _view->on(Header::GOD_BUTTON_TRIGGERED, this, [this] {
            _navigate->dispatch(NavigationVO::getNavVo(ViewStates::SPELL_SINGLESCREEN, "castSpellSingle"));
        });
    }

    void followModels() {
        _activeTownChanged->add(this, &HeaderMediator::onActiveTownChanged);
        _towns->get_updateSignal().add(this, &HeaderMediator::showTown);
        _towns->resourceUpdateSignal.add(this, [this] {
            // While a reward is due, an update of the stocks must not lift the hold;
            // awaitReward(false) does that.
            if (!_isRewardDue) _view->setResourcesUpdateStatus(true);
        });
        _ledger->get_updateSignal().add(this, &HeaderMediator::showGold);
        _rankSignals->add(PlayerRankingSignalMap::PLAYER_RANK_UPDATED, this, &HeaderMediator::showRank);
        _headerSignals->add(HeaderDataSignalMap::SCREEN_HEADER_CLOSED, this,
                            [this] { _view->updateResourcePosition(); });

        _gods->get_updateSignal().add(this, &HeaderMediator::showGod);
        _godSignals->add(GodDataSignalMap::ACTIVE_GOD_FAVOR_UPDATE, this, &HeaderMediator::showGod);
        _godSignals->add(GodDataSignalMap::ACTIVE_GOD_FURY_UPDATE, this, &HeaderMediator::showGod);
        _powerSignals->add(PowerSignalMap::ON_POWER_CAST, this, &HeaderMediator::showGod);

        // A reward is only added to the figures when it has flown to the header.
        _questSignals->add(QuestSignalMap::LOCK_RESOURCES_FOR_QUEST_ANIMATION, this, [this] { awaitReward(true); });
        // Each of the three ways in which a reward can end releases the hold. The god is shown
        // again because showGod() ignored all calls in the meantime.
        const auto goOn = [this] {
            awaitReward(false);
            showGod();
        };
        _questSignals->add(QuestSignalMap::QUEST_REWARD_NOT_COLLECTED, this, goOn);
        _questSignals->add(QuestSignalMap::REWARD_STAYS, this, goOn);
        _questSignals->add(QuestSignalMap::QUEST_REWARD_TWEEN_FINISHED, this, goOn);
    }

    void awaitReward(bool isDue) {
        _isRewardDue = isDue;
        _view->setResourcesUpdateStatus(!isDue);
    }

    void onWorldLogin() {
        _heartbeat->add(this, &HeaderMediator::onHeartbeat);
        showGold();
        // Login is treated as a change of town, so the first stocks also appear at once.
        onActiveTownChanged();
    }

    void onWorldLogout() {
        // Without a world there are no stocks or favor to advance.
        _heartbeat->remove(this);
        _view->set_activeTown(nullptr);
        // A reward still awaited at the logout must not hold back the figures of the next world.
        awaitReward(false);
    }

    void onHeartbeat(double serverTimeMs) override {
        _towns->resourceTick(serverTimeMs);
        // A player can be without towns, and then there is no god whose favor could grow.
        if (const auto town = activeTown()) _gods->favorTick(serverTimeMs, town->godType);
    }

    // Shows the new town's stocks at once: they don't count up from the last town's.
    void onActiveTownChanged() {
        // only the active town's stocks were updated each second
        _towns->resourceTick(_clock->get_currentServertime());
        // Has to be on before showTown() hands over the new stocks.
        _view->set_instantUpdateResources(true);
        // Must come before showTown(), because showGod() does nothing while a reward is due and
        // the last town's god would stay.
        awaitReward(false);
        // Instant updates end only after a delay, so that figures arriving shortly after the
        // change don't count up either.
        _endOfInstantUpdate.start(1000);
        _view->set_isHeroesFeatureActivated(_features->isHeroesEnabled);
        showTown();
        showRank();
    }
    void deactivateInstantResourceUpdate() { _view->set_instantUpdateResources(false); }

    // Null stands for a player without towns, or for the time before any are known. Callers have
    // to expect it.
    Ref<TownVo> activeTown() { return _towns->get_hasNoTowns() ? nullptr : _towns->get_activeTown(); }
    void showTown() {
        _view->set_activeTown(activeTown());
        showGod();
    }
    void showGod() {
        // The favor may already contain the reward that is still flying. goOn calls this function
        // again afterwards.
        if (_isRewardDue) return;
        const auto town = activeTown();
        // The raw pointer is enough, since GodHeaderButton::set_god reads the god during the call
        // and doesn't keep it.
        _view->setGodData(town ? _gods->getGod(town->godType).get() : nullptr);
    }
    void showGold() { _view->set_gold(_ledger->get_gold()); }
    void showRank() { _view->set_rank(_ranking->get_playerRank()); }

    bool _isRewardDue = false;  // while a reward is flying, the header's figures don't change
    Timer _endOfInstantUpdate{this, &HeaderMediator::deactivateInstantResourceUpdate};
    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<FeatureModel> _features;
    Inject<GodDataSignalMap> _godSignals;
    Inject<GodsModel> _gods;
    Inject<Header> _view;
    Inject<HeaderDataSignalMap> _headerSignals;
    Inject<HeartbeatModel> _clock;
    Inject<HeartbeatSignal> _heartbeat;
    Inject<JumpToActiveCitySignal> _jumpToActiveCity;
    Inject<LoginCompleteSignal> _loginComplete;
    Inject<NavigationSignal> _navigate;
    Inject<PlayerLedgerModel> _ledger;
    Inject<PlayerRankingModel> _ranking;
    Inject<PlayerRankingSignalMap> _rankSignals;
    Inject<PowerSignalMap> _powerSignals;
    Inject<QuestSignalMap> _questSignals;
    Inject<ResetManager> _resets;
    Inject<TownModel> _towns;
};

class HeroHeaderButtonMediator : public Mediator {
    void onRegister() override {
        // Town, hero and meta data can arrive in any order. Each of them triggers the same full
        // refresh, and the button stays blank until all are there.
        const auto refresh = &HeroHeaderButtonMediator::showHero;
        _activeTownChanged->add(this, refresh);
        _towns->get_updateSignal().add(this, refresh);
        _heroes->get_updateSignal().add(this, refresh);
        _meta->get_updateSignal().add(this, refresh);
        _loginComplete->add(this, refresh);
    }

    void showHero() {
        const auto hero =
            _towns->get_hasNoTowns() ? nullptr : _heroes->getPlayerHeroForTown(_towns->get_activeTownId());
        // An unassigned hero counts as none. The local hero keeps the object alive during the
        // call, and the server time decides whether the wound still shows.
        _view->show(hero && !hero->get_isUnassigned() ? hero.get() : nullptr, _meta->get_heroesMetaModelData().get(),
                    _heartbeat->get_currentServertime());
    }

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<HeartbeatModel> _heartbeat;
    Inject<HeroHeaderButton> _view;
    Inject<HeroesMetaModel> _meta;
    Inject<LoginCompleteSignal> _loginComplete;
    Inject<PlayerHeroesModel> _heroes;
    Inject<TownModel> _towns;
};

void wireHeader(Wiring& wiring) {
    wiring.hud<Header, HeaderMediator>(HudPlace::HEADER);
    // Needs no place in the HUD, because the Header creates this button itself; only its mediator
    // is registered.
    wiring.mediator<HeroHeaderButton, HeroHeaderButtonMediator>();
}

}  // namespace korvadia
