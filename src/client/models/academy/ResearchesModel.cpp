/*
 * Keeps track of the researches that towns have completed and of those under way. ResearchesModel
 * compares an incoming record with the stored one, stores it and then tells listeners which town
 * changed and how. ResearchOrderModel returns a town's running orders, sorted or counted.
 */
#include "models/academy/ResearchesModel.h"

#include "models/academy/Research.h"

namespace korvadia {

Ref<TownResearches> TownResearches::parse(Json raw) {
    auto town = make<TownResearches>();
    // The two ids share the record with the research flags and must not be taken for researches. A
    // research that isn't completed is simply absent from the set.
    for (const auto& [type, isResearched] : raw.members())
        if (type != "id" && type != "town_id" && isResearched.flag()) town->researched.insert(type);
    return town;
}

void ResearchesModel::initialize(Json initialData) {
    if (initialData.has("town_researches")) BaseUpdatableModel::initialize(initialData["town_researches"]);
}

void ResearchesModel::update(Json record) {
    // The comparison needs the town's earlier record, so it has to come before store. The signal
    // depends only on what store returns and can go out with changes of 0.
    const int changes = getResearchUpdate(record);
    if (store(record)) _researchesUpdated->dispatch({{record["id"].integer(), changes}});
}

void ResearchesModel::deleteModel(Json deletion) {
    if (!deletion.has("deleted_id")) return;
    _data.erase(deletion["deleted_id"].text());
    // With the record gone there is nothing left to compare, so the update is marked as concerning
    // everything.
    _researchesUpdated->dispatch({{deletion["deleted_id"].integer(), BaseUpdateData::FLAG_ALL_UPDATED}});
}

bool ResearchesModel::isResearchedInTown(std::string_view researchType, int townId) const {
    // A town without a record counts as having no researches.
    const auto town = get(townId);
    return town && town->researched.contains(researchType);
}

int ResearchesModel::getResearchUpdate(Json record) const {
    const auto town = get(record["id"].text());
    // A town's first record has nothing to differ from and yields 0.
    if (!town) return 0;
    const auto differs = [&](std::string_view type) { return town->researched.contains(type) != record[type].flag(); };
    // Each of the two researches has its own flag, so a record that changes both yields both flags
    // combined.
    return (differs(Research::ARCHITECTURE) ? ResearchUpdateData::ARCHITECTURE : 0) |
           (differs(Research::CRANE) ? ResearchUpdateData::CRANE : 0);
}

Ref<ResearchOrder> ResearchOrder::parse(Json raw) {
    auto order = make<ResearchOrder>();
    order->id = raw["id"].integer();
    order->townId = raw["town_id"].integer();
    order->itemType = raw["research_type"].text();
    order->createdAtUTC = raw["created_at"].integer();
    order->completedAtUTC = raw["to_be_completed_at"].integer();
    return order;
}

std::vector<Ref<ResearchOrder>> ResearchOrderModel::getResearchOrdersForTown(int townId) const {
    auto orders = recordsOfTown(townId);
    sortByCompletion(orders);
    return orders;
}

int ResearchOrderModel::getNumberOfRunningResearchesForTown(int townId) const {
    return static_cast<int>(recordsOfTown(townId).size());
}

}  // namespace korvadia
