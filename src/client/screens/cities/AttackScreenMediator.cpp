/*
 * Ties the attack screen to the models: hero, reservation, spells and favor go into the view, and
 * a launched attack goes out to the server model. Loaded attack data arrive in onData, which sets
 * the hero, morale and spells before the base takes over. Between loads, signals and the heartbeat
 * keep hero, reservation, obstacle and favor current. A launch passes through a prompt first if
 * the target belongs to the same alliance.
 */
#include <algorithm>
#include <set>

#include "messages/ViewStates.h"
#include "models/cities/ReservationModel.h"
#include "models/gods/DataPowers.h"
#include "models/gods/GodsModel.h"
#include "models/heroes/PlayerHeroesModel.h"
#include "models/heroes/StaticHeroesModel.h"
#include "models/links/ViewstateNavigator.h"
#include "models/player/ConfirmationPrompts.h"
#include "models/town/TownModel.h"
#include "screens/cities/AttackScreen.h"
#include "screens/cities/UnitSelectionMediator.h"
#include "server/FeatureModel.h"
#include "server/sync/OverdueNews.h"
#include "widgets/heroes/HeroSelector.h"
#include "widgets/heroes/InjuryOverlay.h"

namespace korvadia {

class AttackScreenMediator : public UnitSelectionMediator<AttackScreen> {
public:
    AttackScreenMediator()
        : UnitSelectionMediator(CityDetailSignalMap::CITY_ATTACK_DATA, CityDetailSignalMap::CITY_ATTACK_COMPLETE) {}

private:
    void onRegister() override {
        _view->on(AttackScreen::ATTACK_LAUNCHED, this, &AttackScreenMediator::onLaunched);
        _view->on(AttackScreen::RESERVATION_INFO_TRIGGERED, this,
                  [this](int playerId) { _navigator->openPlayerProfileScreen(playerId); });
        _view->on(HeroSelector::SWITCH_TO_HERO_OVERVIEW, this, [this] { _navigate->to(ViewStates::HEROES); });
        _view->on(InjuryOverlay::INJURY_CURED, this, &AttackScreenMediator::readQuietly);
        _heroes->get_updateSignal().add(this, &AttackScreenMediator::showHero);
        _heroNews.start([this](double now) { return _heroes->isNewsDue(now); });
        _reservations->successSignal.add(this, &AttackScreenMediator::showReservation);
        // Shows what is already known, as the signal above only reports later changes. It reads
        // the target's record, so the target must be set by now.
        showReservation();
        UnitSelectionMediator::onRegister();
    }

    void fetch(int targetId) override { _attack->fetchAttackData(targetId); }
    // The base's obstacle comes first, and protection is named only when the base finds nothing.
    // Both times are in seconds and the end is exclusive: with protectedUntil at 1000, the town is
    // protected at 999 and free at 1000.
    std::string obstacle() const override {
        const bool isProtected = get_target()->protectedUntil > _clock->get_currentServertimeInSec();
        const std::string obstacle = UnitSelectionMediator::obstacle();
        return obstacle.empty() && isProtected ? _gettext("This city is under protection.") : obstacle;
    }

    // Keeps the reservation in the target's record, which lives longer than this tab.
    void showReservation() {
        // The record is overwritten only when the model has news for this town; otherwise the
        // reservation stored earlier is shown again.
        const auto target = get_target();
        if (_reservations->isUpdated(target->id))
            target->reservationData = _reservations->currentReservationData(target->id);
        _view->set_reservationData(target->reservationData);
    }

    // Runs on each load and on each update of the heroes. A capacity of 0 stands for both a town
    // without a hero and a hero whose type is not among the available ones.
    void showHero() {
        const auto hero = _heroes->getPlayerHeroForTown(_towns->get_activeTownId());
        const auto kind = hero ? _staticHeroes->getAvailableHeroByType(hero->heroType) : nullptr;
        _view->set_playerHero(hero, kind ? kind->bootyCapacity : 0);
    }

    // The view gets its additions before the base handles the data, so that they are in place when
    // the base goes on to work with the screen.
    void onData(Ref<AttackData> data) override {
        _view->set_heroesActive(_features->isHeroesEnabled);
        showHero();
        _view->set_moraleActive(_features->isMoraleEnabled);
        _view->set_spells(spellsForTroops());
        UnitSelectionMediator::onData(data);
    }

    void onHeartbeat(double now) override {
        UnitSelectionMediator::onHeartbeat(now);
        // The protection in obstacle depends on the clock, so it can lapse without any new data
        // arriving.
        judgeAnew();
        _view->set_favors(_gods->getFavorForAllGods());
    }

    // The set drops duplicates, so a god worshipped in three towns contributes its powers once. It
    // also yields the gods in a fixed order, which the stable sort keeps for powers that compare
    // as equal. Ids without an instance are skipped, as are negative powers and those with another
    // kind of target.
    std::vector<Ref<Power>> spellsForTroops() const {
        std::set<std::string> worshipped;
        for (const auto& town : _towns->get_townList()) worshipped.insert(town->godType);
        std::vector<Ref<Power>> spells;
        for (const std::string& god : worshipped)
            for (const std::string& id : _gods->getGod(god)->powers)
                if (const auto power = DataPowers::getNewInstance(id))
                    if (power->target == Power::SPELL_TARGET_MOVEMENT && !power->isNegative) spells.push_back(power);
        std::ranges::stable_sort(spells, Power::comparePowersBySortIndex);
        return spells;
    }

    // The prompt receives launch as its callback, so the direct and the confirmed way end in the
    // same call.
    void onLaunched(const AttackVo& attack) {
        if (!attack.isTargetInSameAlliance) return launch(attack);
        _prompts->ask(ConfirmationPromptsSettingsData::ATTACK_ON_ALLIANCE_MEMBER,
                      _gettext("Attack on an alliance member"),
                      _gettext("Are you sure that you want to attack one of your alliance partners?"),
                      {this, &AttackScreenMediator::launch, attack});
    }

    // The target's id is read only here, so after a prompt it is the one current at the moment of
    // confirmation.
    void launch(const AttackVo& attack) { _attack->attackCity(get_targetId(), attack); }

    Inject<AttackTownModel> _attack;
    Inject<HeartbeatModel> _clock;
    Inject<FeatureModel> _features;
    Inject<GodsModel> _gods;
    Inject<NavigationSignal> _navigate;
    Inject<PlayerHeroesModel> _heroes;
    Inject<ConfirmationPrompts> _prompts;
    Inject<ReservationModel> _reservations;
    Inject<StaticHeroesModel> _staticHeroes;
    OverdueNews _heroNews;
    Inject<ViewstateNavigator> _navigator;
};

void wireAttackScreen(Wiring& wiring) {
    wiring.holderScreen<AttackScreen, AttackScreenMediator>(ViewStates::CITY_DETAIL, "attack");
}

}  // namespace korvadia
