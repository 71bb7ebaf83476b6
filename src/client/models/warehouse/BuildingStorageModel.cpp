/*
 * Reads the warehouse of the active town and hands it to listeners through a signal. The answer is
 * parsed into one object with a record for each resource, and the model keeps that object. When a
 * town's amounts change later, they are written into the kept object, which is sent out again
 * without a new request.
 */
#include "models/warehouse/BuildingStorageModel.h"

#include "models/town/TownVo.h"
#include "models/warehouse/BuildingStorageVO.h"
#include "server/Session.h"

namespace korvadia {

Ref<BuildingStorageVO> BuildingStorageVO::parse(Json answer) {
    auto warehouse = make<BuildingStorageVO>();
    warehouse->currentLevel = answer["current_level"].integer();
    warehouse->currentStorageVolume = answer["current_storage_volume"].integer();
    warehouse->currentSafeValue = answer["current_hide_volume"].integer();
    warehouse->nextLevel = answer["next_level"].integer();
    warehouse->nextStorageVolume = answer["next_storage_volume"].integer();
    warehouse->nextSafeValue = answer["next_hide_volume"].integer();
    for (const auto type : Resource::ALL) {
        // The type also forms the key of a pair: for "wood" it is "wood_times", whose first number
        // becomes the countdown and whose second the timestamp. The volume is a limit for each
        // resource by itself, so all records get the same maximum.
        const Json times = answer[std::string(type) + "_times"];
        warehouse->storageObjects.push_back({std::string(type), answer["resources"][type].integer(),
                                             warehouse->currentStorageVolume, times.at(0).integer(),
                                             times.at(1).integer()});
    }
    return warehouse;
}

const StorageVO& BuildingStorageVO::getStorageObject(std::string_view type) const {
    // Static, as a reference to it is returned; its numbers are all 0.
    static const StorageVO none;
    for (const auto& storage : storageObjects)
        if (storage.resourceType == type) return storage;
    return none;
}

void BuildingStorageVO::takeAmountsOf(const TownVo& town) {
    for (auto& storage : storageObjects) storage.currentValue = town.resources->getResourceAmount(storage.resourceType);
}

BuildingStorageModel::BuildingStorageModel() = default;
BuildingStorageModel::~BuildingStorageModel() = default;

void BuildingStorageModel::reset() {
    ReadingModel::reset();
    _cached = nullptr;
}

void BuildingStorageModel::getStorageData(bool updateCountdowns) {
    // Data of the town asked about before must not outlive a change of town. Until the new answer
    // comes, updateCachedVo finds null and sends nothing.
    if (_session->activeTownId != get_askedTownId()) _cached = nullptr;
    askForTown(ApiRequest("ApiBuildingStorage", "read"),
               {this, &BuildingStorageModel::onStorageData, updateCountdowns});
}

void BuildingStorageModel::onStorageData(Json result, bool updateCountdowns) {
    _cached = BuildingStorageVO::parse(result);
    _storageData->dispatch(_cached, updateCountdowns);
}

void BuildingStorageModel::updateCachedVo(const TownVo& town) {
    if (!_cached || town.id != get_askedTownId()) return;  // the stored data may still be those of another town
    _cached->takeAmountsOf(town);
    // False, as only the amounts are new: the countdowns are still those of the last answer.
    _storageData->dispatch(_cached, false);
}

}  // namespace korvadia
