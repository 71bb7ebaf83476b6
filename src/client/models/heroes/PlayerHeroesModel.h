#pragma once

#include "models/heroes/PlayerHeroData.h"
#include "server/sync/BaseUpdatableModel.h"
#include "server/sync/BaseUpdateData.h"

namespace korvadia {

class HeartbeatModel;
class StaticHeroesModel;
struct UnitHeroVo;

// A hero was added, changed or removed.
class PlayerHeroUpdateSignal : public Signal<const BaseUpdateData&> {};

class PlayerHeroesModel : public BaseUpdatableModel<PlayerHeroData> {
public:
    void initialize(Json initialData) override;
    void update(Json record) override;
    void deleteModel(Json deletion) override;

    Records getPlayerHeroes() const { return records(); }
    std::vector<Ref<PlayerHeroData>> getPlayerHeroesAsVector() const;  // by name
    Ref<PlayerHeroData> getPlayerHeroById(int heroId) const { return get(heroId); }
    Ref<PlayerHeroData> getPlayerHeroForTown(int townId) const;  // the hero whose home the town is, even if he is away
    // null if the town has no hero who can attack
    Ref<UnitHeroVo> getAttackingHeroOfTown(int townId, double serverTimeMs) const;
    Ref<PlayerHeroData> getPlayerHeroByType(std::string_view heroType) const;

    bool isNewsDue(double serverTimeMs) const;  // for any hero
    int getNumberOfNonExclusivePlayerHeroes() const;
    bool hasRecruitedAllHeroes(int numberOfNonExclusiveHeroes = -1) const;  // -1: all that the world has
    int sortHeroesByName(const PlayerHeroData& hero1, const PlayerHeroData& hero2) const;

    PlayerHeroUpdateSignal& get_updateSignal() { return *_heroUpdate; }
    Signal<> initializedSignal;

protected:
    Ref<PlayerHeroData> parseData(Json raw) override;

private:
    Inject<HeartbeatModel> _heartbeat;
    Inject<PlayerHeroUpdateSignal> _heroUpdate;
    Inject<StaticHeroesModel> _staticHeroes;
    Inject<TimableController> _timables;
};

}  // namespace korvadia
