/*
 * Keeps the gods for which the server reports production, and passes each report on to their
 * shared records. initialize fills the map silently, while update also signals changed fury and
 * then the update as a whole. Between reports favorTick advances the same records, so getGod and
 * the favor getters read the current amounts.
 */
#include "models/gods/GodsModel.h"

#include "foundation/CtraceHelper.h"
#include "models/gods/DataPowers.h"

namespace korvadia {

void GodsModel::initialize(Json initialData) {
    reset();
    parse(initialData["player_gods"], false);
}

void GodsModel::update(Json record) {
    parse(record, true);
    _updateSignal.dispatch();
}

void GodsModel::deleteModel(Json deletion) {
    CtraceHelper::addTrace("deleteModel - God with id [" + deletion["id"].text() + "]. This should not be called");
}

void GodsModel::parse(Json record, bool isUpdate) {
    // Both maxima come first, because updateDynamicData caps fury and works out maxFavorDate with
    // them.
    God::maxFavor = record["max_favor"].integer();
    God::maxFury = record["max_fury"].integer();
    for (const auto& [id, overview] : record["production_overview"].members()) {
        const auto god = DataGods::getById(id);
        if (!god) continue;
        _gods.emplace(id, god);
        const bool isWorshipped = record["temples_for_gods"][id].flag();
        // Fury is read before the record changes, for the comparison below. A god who is not
        // worshipped, or has no fury, keeps his value.
        const int before = god->fury, fury = isWorshipped && DataGods::hasFury(id) ? record["fury"].integer() : before;
        god->updateDynamicData(overview, record["last_updated_timestamp"].number(), isWorshipped, fury);
        if (isUpdate && fury != before) godDataSignalMap->dispatch(GodDataSignalMap::ACTIVE_GOD_FURY_UPDATE, god);
    }
}

Ref<God> GodsModel::getGod(std::string_view godType) const {
    const auto found = _gods.find(godType);
    return found == _gods.end() ? DataGods::getEmpty() : found->second;
}

Favors GodsModel::getFavorForAllGods() const {
    Favors favors;
    for (const auto& [id, god] : _gods) favors.setFavorForGod(id, god->get_favor());
    return favors;
}

// Favor is read at each call, so the function must not outlive this model. For a spell of 100
// favor, 300 gives -3 and 200 gives -2: the figure rises as favor is spent.
std::function<double()> GodsModel::howOftenCast(std::string_view powerId) const {
    return [this, spell = DataPowers::getNewInstance(powerId)] {
        return spell ? -double(getFavorFor(spell->godType)) / spell->favor : 0;
    };
}

void GodsModel::favorTick(double currentTimeMs, std::string_view godType) {
    bool hasGrown = false;
    // The tick stands left of &&, so every god advances, not just the one asked for.
    for (const auto& [id, god] : _gods) hasGrown |= god->favorTick(currentTimeMs) && id == godType;
    if (hasGrown) godDataSignalMap->dispatch(GodDataSignalMap::ACTIVE_GOD_FAVOR_UPDATE, getGod(godType));
}

}  // namespace korvadia
