#pragma once

#include "models/heroes/HeroesMetaModel.h"
#include "models/town/Orders.h"
#include "ui/Kit.h"

namespace korvadia {

class ProgressBarWithHeartbeat;

// The cure of a wounded hero. Gold heals the hero at once where the world allows that, and elsewhere halves the time.
class HeroInjuryFrame : public LayoutGroup {
public:
    // Both events bubble.
    static constexpr EventId<Ref<PlayerHeroData>> HALVE_INJURY_TIME{"halve_injury_time"};
    static constexpr EventId<InstantHealOrderVo> INSTANT_HEAL_HERO{"INSTANT_HEAL_HERO"};

    HeroInjuryFrame();

    const Ref<PlayerHeroData>& get_playerHero() const { return _hero; }
    void set_playerHero(Ref<PlayerHeroData> hero);
    void set_heroesMetaModelData(Ref<HeroesMetaModelData> metaData) { _metaData = std::move(metaData); }
    void set_halveCosts(int gold) { _halve->set_label(std::to_string(gold)); }
    void set_instantBuyGoldCost(int gold);
    void set_isInstantBuyActive(bool isActive);
    void set_isInstantBuyBlocked(bool isBlocked) { _isBlocked = isBlocked; }
    void onHeartbeat(int secondsLeft);  // the time left of the cure; call it after the setters above

private:
    KorvaButton* addButton(const char* name);

    Ref<PlayerHeroData> _hero;
    Ref<HeroesMetaModelData> _metaData;
    int _instantBuyGoldCost = 0;
    bool _isInstantBuyActive = false, _isBlocked = false;

    ProgressBarWithHeartbeat* _cure;
    Label *_action, *_blocked;
    KorvaButton *_halve, *_heal;
};

}  // namespace korvadia
