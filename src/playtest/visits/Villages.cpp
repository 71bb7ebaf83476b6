#include "models/villages/BattlepointVillageNavigationTarget.h"
#include "models/villages/FarmtownRelationsModel.h"
#include "playtest/Visit.h"

namespace korvadia {

namespace {

template <bool isUnlocked>
void openVillage(PracticeGame& game) {
    for (const auto& [id, relation] : game.get<FarmtownRelationsModel>().get_farmTownRelations())
        if (relation->get_isUnlocked() == isUnlocked)
            return game.get<NavigationSignal>().dispatch(BattlepointVillageNavigationTarget::chain(id));
}

}  // namespace

void visitVillages(Visits& visits) {
    visits.push_back({.name = "BattlepointTabScreen", .world = "empire", .go = openVillage<true>});
    visits.push_back({.name = "BattlepointTabScreen.locked", .world = "empire", .go = openVillage<false>});
}

}  // namespace korvadia
