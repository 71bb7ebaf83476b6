/*
 * Declares the model that asks for the active town's warehouse and keeps the last answer.
 */
#pragma once

#include "core/Ref.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

class StorageDataSignal;
struct BuildingStorageVO;
struct TownVo;

class BuildingStorageModel : public ReadingModel {
public:
    BuildingStorageModel();
    ~BuildingStorageModel() override;

    void getStorageData(bool updateCountdowns = false);
    void updateCachedVo(const TownVo& town);  // takes the town's amounts, which grow between two answers

    void reset();

private:
    void onStorageData(Json result, bool updateCountdowns);

    // Null before the first answer, after a reset, and while the data of a newly active town are
    // awaited.
    Ref<BuildingStorageVO> _cached;
    Inject<StorageDataSignal> _storageData;
};

}  // namespace korvadia
