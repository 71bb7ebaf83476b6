/*
 * Extends the inherited unit selection with the rest of an attack and packs the whole into one
 * AttackVo. State comes in through the setters, while readChoice and choose carry the player's
 * choice out of the screen and back into it. The hooks of UnitSelectionScreen are overridden with
 * the attack's own versions.
 */
#pragma once

#include <optional>

#include "models/cities/MovementModels.h"
#include "models/heroes/PlayerHeroData.h"
#include "models/map/TownReservationData.h"
#include "screens/cities/AttackChoosers.h"
#include "screens/cities/UnitSelectionScreen.h"

namespace korvadia {

class HeroSelector;
class LinkItem;

// The choice of units, and what else goes with an attack: a hero, the attack's type, strategies and a spell.
class AttackScreen : public UnitSelectionScreen {
public:
    static constexpr EventId<AttackVo> ATTACK_LAUNCHED{"attackLaunched"};  // bubbles
    // with the id of the player who has reserved the town
    static constexpr EventId<int> RESERVATION_INFO_TRIGGERED{"RESERVATION_INFO_TRIGGERED"};

    AttackScreen();

    void set_heroesActive(bool areActive);
    void set_moraleActive(bool isActive);
    void set_playerHero(Ref<PlayerHeroData> hero, int bootyCapacity);
    void set_reservationData(const std::optional<TownReservationData>& reservation);
    void set_spells(std::vector<Ref<Power>> spells) { _spells->set_spells(std::move(spells)); }
    void set_favors(Favors favors);
    void set_currentServerTimeInMs(double now) override;

private:
    void initializeComponents() override;
    void refreshData() override;
    void refreshLayout() override;
    // The flag is dropped: the duration is worked out in the same way whatever the base passes.
    void calculateLongestUnitDuration(bool) override { calculateLongestUnitAttackDuration(); }
    void calculateLongestUnitAttackDuration();
    void doAdditionalCalculations() override;
    void checkIfNightbonusIsActive();
    void calculateBooty();
    bool isHeroChosen() const;
    AttackVo readChoice() const override;
    void choose(const AttackVo& choice) override;
    std::string obstacle() const override;
    // The night label itself holds the state: its text is the warning while it is visible, and an
    // empty string means there is none.
    std::string warning() const override { return _night->get_visible() ? _night->get_text() : ""; }
    void onBottomButtonTriggered() override;

    Ref<PlayerHeroData> _playerHero;
    int _heroBooty = 0, _reservingPlayerId = 0;
    double _now = NOT_SET;

    // These pointers have no initial value, so they must be assigned before a setter such as
    // set_spells, which uses _spells unchecked, may run.
    DurationLabel *_booty, *_morale;
    HeroSelector* _heroSelector;
    AttackVariantComponent *_types, *_strategies;
    PreSelectedSpellsComponent* _spells;
    Label* _night;
    LinkItem* _reservation;
};

}  // namespace korvadia
