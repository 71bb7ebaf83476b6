/*
 * Keeps the raw wonder data of the current world and builds the records from it on the first
 * request. Later requests share these records until setWorld or reset drops them.
 */
#include "models/world/DataWonders.h"

#include "core/JsonValue.h"

namespace korvadia {

namespace {

JsonValue worldWonders;  // the records by the wonders' ids
DataWonders::Wonders wonders;

}  // namespace

void DataWonders::setWorld(Json initialData) {
    reset();
    // Without the flag the raw data stays empty, yet getAll still makes a record for each id in
    // the list.
    if (initialData["feature_flags"]["wonders_active"].flag()) worldWonders = JsonValue(initialData["data_wonders"]);
}

DataWonders::Wonders DataWonders::getAll() {
    if (wonders.empty())
        for (const auto id : sortedWonderIdList) {
            auto wonder = make<StaticWonderData>();
            wonder->id = id;
            wonder->name = worldWonders[id]["name"].text();
            wonder->description = worldWonders[id]["description"].text();
            wonder->bonus = worldWonders[id]["bonus"].text();
            wonders.emplace(id, wonder);
        }
    // The map is copied but its records are shared, so changing one changes it for all callers.
    return wonders;
}

Ref<StaticWonderData> DataWonders::getById(std::string_view id) {
    const auto all = getAll();
    const auto found = all.find(id);
    return found == all.end() ? nullptr : found->second;
}

void DataWonders::reset() {
    wonders.clear();
    worldWonders = {};
}

}  // namespace korvadia
