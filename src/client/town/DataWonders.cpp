#include "town/DataWonders.h"

#include "foundation/Underscore.h"

namespace korvadia {

namespace {

DataWonders::Wonders wonders;

constexpr std::pair<std::string_view, std::string_view> RESOURCE_NAMES[] = {
    {"wood", _id("Wood")}, {"iron", _id("Silver")}, {"stone", _id("Rock")}, {"all", _id("All")}};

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

void DataWonders::reset() { wonders.clear(); }

std::string DataResources::getTypeString(std::string_view resourceId) {
    for (const auto& [id, name] : RESOURCE_NAMES)
        if (id == resourceId) return _gettext(name);
    return {};
}

}  // namespace korvadia
