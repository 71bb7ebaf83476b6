/*
 * Builds the wonders' records from the initial data on the first look and keeps them until reset.
 * getAll returns a copy of the map, but the copies share the same records, so a change to a record
 * is seen by everybody.
 */
#include "town/DataWonders.h"

namespace korvadia {

namespace {

DataWonders::Wonders wonders;

}  // namespace

DataWonders::Wonders DataWonders::getAll() {
    if (wonders.empty())
        for (const auto id : sortedWonderIdList) {
            auto wonder = make<StaticWonderData>();
            wonder->id = id;
            wonder->name = initialData[id]["name"].text();
            wonder->description = initialData[id]["description"].text();
            wonder->bonus = initialData[id]["bonus"].text();
            wonders.emplace(id, wonder);
        }
    return wonders;
}

Ref<StaticWonderData> DataWonders::getById(std::string_view id) {
    const auto all = getAll();
    const auto found = all.find(id);
    return found == all.end() ? nullptr : found->second;
}

void DataWonders::reset() {
    wonders.clear();
    initialData = {};
}

}  // namespace korvadia
