/*
 * Keeps one shared God for each god that the world offers, filled by setWorld and looked up by id.
 * A god that has data but isn't listed as available is left out.
 */
#include "models/gods/DataGods.h"

#include "foundation/CtraceHelper.h"

namespace korvadia {

namespace {

DataGods::Gods offeredGods;

}  // namespace

void DataGods::setWorld(Json initialData) {
    reset();
    for (const Json available : initialData["available_gods"].items()) {
        const std::string id = available.text();
        if (const Json record = initialData["data_gods"][id])
            offeredGods.emplace(id, God::parse(record));
        else
            CtraceHelper::addTrace("WARNING! Backend mismatch: Available god " + id + " not contained in data_gods!");
    }
}

void DataGods::reset() {
    offeredGods.clear();
    // These maxima are static members of God, so clearing the map alone would carry them into the
    // next world.
    God::maxFavor = God::maxFury = 0;
}

const DataGods::Gods& DataGods::getAll() { return offeredGods; }

std::vector<std::string> DataGods::getAllNames() {
    std::vector<std::string> ids;
    for (const auto& [id, god] : offeredGods) ids.push_back(id);
    return ids;
}

Ref<God> DataGods::getById(std::string_view id) {
    const auto found = offeredGods.find(id);
    return found == offeredGods.end() ? nullptr : found->second;
}

// Every caller gets the same object, so a change to it would show everywhere.
Ref<God> DataGods::getEmpty() {
    static const auto nobody = make<God>();
    return nobody;
}

}  // namespace korvadia
