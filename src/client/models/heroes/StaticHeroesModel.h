#pragma once

#include <vector>

#include "models/heroes/StaticHeroData.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

// Every hero that this world has.
class StaticHeroesModel : public Listener, public StaticDataModel {
public:
    void initialize(Json initialData) override;
    void reset() override;

    const StaticHeroes& get_allHeroes() const { return _heroes; }
    std::vector<Ref<StaticHeroData>> get_allHeroesAsVector() const;  // by name
    Ref<StaticHeroData> getAvailableHeroByType(std::string_view heroType) const;
    std::string getNameOf(std::string_view heroType) const;  // the type itself if the world lacks the hero
    int get_numberOfAvailableHeroes() const { return static_cast<int>(_heroes.size()); }
    int get_numberOfNonExclusiveHeroes() const;

private:
    StaticHeroes _heroes;
};

}  // namespace korvadia
