/*
 * Copies the server's town records into a TownVo and works out which of its properties a record
 * would change. set_data() overwrites the fields in place, while getTownUpdateData() only
 * compares, so it must run before set_data() on the same record if it is to find a difference.
 * Both read free population and storage through the same helpers, so they understand a record
 * alike.
 */
#include "models/town/TownVo.h"

#include <algorithm>
#include <cmath>

#include "core/Number.h"

namespace korvadia {

namespace {

// The capacity may come under either of two keys; `storage` wins if it holds a value.
Json storageOf(Json record) { return record["storage"] ? record["storage"] : record["storage_volume"]; }

}  // namespace

int TownVo::getPopulationFromData(Json population) {
    return difference(population["max"].integer(), population["blocked"].integer());
}

void TownVo::set_data(Json record) {
    id = record["id"].integer();
    name = record["name"].text();
    points = record["points"].integer();
    resources = ResourcesVo::parse(record["resources"]);
    resources->population = getPopulationFromData(record["population"]);
    productionPerHour = ResourcesVo::parse(record["production"]);
    // A record without this key leaves the flag as it was; likewise, the storage is kept if the
    // record tells no volume.
    if (record.has("conquest")) isBeingConquered = record["conquest"].flag();
    if (const Json volume = storageOf(record)) storage = volume.integer();
    islandId = record["island_id"].integer();
    islandX = record["island_x"].integer();
    islandY = record["island_y"].integer();
    seaId = record["sea_id"].integer();
    if (const Json constraints = record["resources_contraints"]) {
        resourceRare = constraints["rare"].text();
        resourcePlenty = constraints["plenty"].text();
    }
    coords = {record["abs_x"].integer(), record["abs_y"].integer()};
    // The record counts in seconds and the field in milliseconds, which is why getTownUpdateData()
    // divides by 1000 again.
    resourcesUpdatedAt = record["resources_last_update"].number(0) * 1000;
    godType = record["god"].text();
    availableTradeCapacity = record["available_trade_capacity"].integer();
    maximumTradeCapacity = record["max_trade_capacity"].integer();
}

TownUpdateData TownVo::getTownUpdateData(Json record) const {
    const auto told = ResourcesVo::parse(record["resources"]);
    // Client and server count at different moments, and their clocks may be two seconds apart.
    const double secondsLater = resourcesUpdatedAt / 1000 - record["resources_last_update"].number();
    // Projects the told amount to the moment of the stored one, then allows two seconds of
    // production as tolerance. With 3600 per hour and a record 10 seconds newer, a told 510
    // becomes 500 and matches a stored 500, give or take 2. Both sides are capped at the storage,
    // as a full store stops growing. If either time is unknown, the amounts are compared without
    // projection.
    const auto isSame = [&](int before, int now, int productionPerHour) {
        const double grown = now + (std::isnan(secondsLater) ? 0 : productionPerHour / 3600.0 * secondsLater);
        return std::abs(std::min(before, storage) - std::min<double>(grown, storage)) <=
               divideUp(productionPerHour, 1800);
    };
    const bool sameResources = isSame(resources->get_wood(), told->get_wood(), productionPerHour->get_wood()) &&
                               isSame(resources->get_stone(), told->get_stone(), productionPerHour->get_stone()) &&
                               isSame(resources->get_iron(), told->get_iron(), productionPerHour->get_iron());
    int changes = 0;
    if (resources->population != getPopulationFromData(record["population"])) changes |= TownUpdateData::POPULATION;
    if (!sameResources) changes |= TownUpdateData::RESOURCES;
    if (godType != record["god"].text()) changes |= TownUpdateData::GOD;
    if (name != record["name"].text()) changes |= TownUpdateData::NAME;
    if (availableTradeCapacity != record["available_trade_capacity"].number())
        changes |= TownUpdateData::TRADE_CAPACITY;
    if (storage != storageOf(record).number()) changes |= TownUpdateData::STORAGE;
    if (!productionPerHour->equals(*ResourcesVo::parse(record["production"]))) changes |= TownUpdateData::PRODUCTION;
    return {{id, changes}};
}

Ref<TownVo> TownVo::clone() const {
    // Copying the struct copies only the Refs, so both resource objects are cloned too; otherwise
    // a change to the copy would show in this town.
    auto copy = make<TownVo>(*this);
    copy->resources = resources->clone();
    copy->productionPerHour = productionPerHour->clone();
    return copy;
}

}  // namespace korvadia
