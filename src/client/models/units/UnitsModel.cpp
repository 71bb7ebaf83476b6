/*
 * Holds one record for each group of units and answers where the groups are. A group is at home if
 * its current town is its home town, travelling if the current town is 0, and stationed elsewhere
 * otherwise. The queries pick records with `recordsWhere`, and those that need numbers reduce the
 * result with `countsOfFirst`. The lists for screens are then built from these counts with fresh
 * totals.
 */
#include "models/units/UnitsModel.h"

#include <algorithm>

#include "models/town/TownVo.h"
#include "models/units/DataUnits.h"
#include "server/Session.h"

namespace korvadia {

namespace {

// Returns the units of the first record that has any. The militia has a record of its own without other units, which
// must not hide the garrison.
std::optional<UnitCounts> countsOfFirst(const UnitsModel::ById& records) {
    // The map runs by ascending record id. If record 3 has only militia and record 7 has ten
    // swords, the result is the counts of record 7.
    for (const auto& [id, record] : records)
        if (!record->counts.empty()) return record->counts;
    // Null means that there is no record at all; an empty result means that records exist but hold
    // no units besides militia.
    return records.empty() ? std::nullopt : std::optional(UnitCounts());
}

}  // namespace

Ref<UnitsRecord> UnitsRecord::parse(Json raw) {
    if (!raw.has("home_town_id")) return nullptr;
    auto record = make<UnitsRecord>();
    record->id = raw["id"].integer();
    record->homeTownId = raw["home_town_id"].integer();
    record->currentTownId = raw["current_town_id"].integer();
    record->homeTownName = raw["home_town_name"].text();
    record->currentTownName = raw["current_town_name"].text();
    record->militia = raw[DataUnits::MILITIA].integer();
    record->heroes = JsonValue(raw["heroes"]);
    // The unit counts lie among the record's other fields, so each key is tested. The militia must
    // stay out of `counts`, or `countsOfFirst` would take its record for the garrison.
    for (const auto& [key, count] : raw.members())
        if (key != DataUnits::MILITIA && DataUnits::isValidUnitId(key)) record->counts.emplace(key, count.integer());
    return record;
}

void UnitsModel::initialize(Json initialData) {
    BaseUpdatableModel::initialize(initialData["supporting_units"]);
    // The supporting units are set aside while the base class loads the town's units, and are then
    // merged in. If an id is in both lists, the supporting record wins.
    Data guests = std::exchange(_data, {});
    BaseUpdatableModel::initialize(initialData["town_units"]);
    for (auto& [id, record] : guests) _data[id] = std::move(record);
}

template <class Wanted>
UnitsModel::ById UnitsModel::recordsWhere(Wanted isWanted) const {
    // The result refers to the model's own records, so a change to one of them changes the model.
    ById found;
    for (UnitsRecord& record : records())
        if (isWanted(record)) found[record.id] = &record;
    return found;
}

UnitsModel::ById UnitsModel::recordsAtHome(int townId) const {
    return recordsWhere([=](auto& units) { return units.homeTownId == townId && units.currentTownId == townId; });
}

std::optional<UnitCounts> UnitsModel::getUnitsOfTownInTown(int townId) const {
    return countsOfFirst(recordsAtHome(townId));
}

std::optional<UnitCounts> UnitsModel::getUnitsInTown(int townId) const {
    return countsOfFirst(recordsWhere([=](auto& units) { return units.currentTownId == townId; }));
}

UnitsModel::ById UnitsModel::getUnitsAwayFromTownStationed(int townId) const {
    return recordsWhere([=](auto& units) {
        return units.homeTownId == townId && units.currentTownId != 0 && units.currentTownId != townId;
    });
}

UnitsModel::ById UnitsModel::getUnitsAwayFromTownTravelling(int townId) const {
    return recordsWhere([=](auto& units) { return units.homeTownId == townId && units.currentTownId == 0; });
}

bool UnitsModel::isColonizeShipInTown(int townId) const {
    return std::ranges::any_of(recordsAtHome(townId), [](auto& entry) {
        // A ship's entry may be present with a count of 0, so finding the key isn't enough.
        const auto ships = entry.second->counts.find(DataUnits::COLONIZE_SHIP);
        return ships != entry.second->counts.end() && ships->second > 0;
    });
}

std::function<double()> UnitsModel::howOftenSent(const UnitCounts& units) const {
    const auto unitsOf = [](UnitCounts counts) {  // without heroes, who have other records
        std::erase_if(counts, [](auto& unit) { return unit.second <= 0 || !DataUnits::isValidUnitId(unit.first); });
        return counts;
    };
    // The units and the active town are fixed now, so a later change of town doesn't alter the
    // figure, while the records are read anew at each call. For 10 swords, 0 archers and a hero,
    // `sent` is just 10 swords, and armies with exactly these counts match. The function keeps a
    // pointer to this model and must not outlive it.
    return [=, this, sent = unitsOf(units), townId = _session->activeTownId] {
        int armies = 0;
        for (const UnitsRecord& army : records())
            armies += army.homeTownId == townId && army.currentTownId != townId && unitsOf(army.counts) == sent;
        return armies;
    };
}

std::optional<UnitsModel::Units> UnitsModel::getGroundUnitsInTownAsOrderedList(int townId) const {
    const auto counts = getUnitsOfTownInTown(townId);
    return counts ? std::optional(getOrderedGroundUnitListFromDictionary(*counts)) : std::nullopt;
}

UnitsModel::Units UnitsModel::getOrderedGroundUnitListFromDictionary(const UnitCounts& counts) {
    Units units;
    // The cast leaves out ships and unknown ids. Units with a count of 0 stay in the list.
    for (const auto& [id, count] : counts)
        if (const auto unit = as<UnitGroundVO>(DataUnits::getUnitByID(id)); unit && id != DataUnits::MILITIA) {
            unit->total = count;
            units.push_back(unit);
        }
    std::stable_sort(units.begin(), units.end(), AUnitVo::sortBySortIndex);
    return units;
}

UnitsModel::Units UnitsModel::getUnitKindsForAttackSpotInTown(const TownVo& town) const {
    // A town without a record at home gives an empty list here, not null.
    const Units atHome =
        UnitsHelper::getSortedUnitVectorFromDictionary(getUnitsOfTownInTown(town.id).value_or(UnitCounts()));
    return UnitsHelper::filterUnitsForAttackSpot(UnitsHelper::getUnitsWithGodUnits(atHome, town.godType));
}

}  // namespace korvadia
