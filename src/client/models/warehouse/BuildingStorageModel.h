#pragma once

#include "core/Ref.h"
#include "models/buildings/BuildingReader.h"

namespace korvadia {

class StorageDataSignal;
struct BuildingStorageVO;
struct TownVo;

class BuildingStorageModel : public BuildingReader {
public:
    BuildingStorageModel();
    ~BuildingStorageModel() override;

    void getStorageData(bool updateCountdowns = false);
    void updateCachedVo(const TownVo& town);  // its amounts grow between two answers

    void reset();

private:
    void onStorageData(Json result, bool updateCountdowns);

    Ref<BuildingStorageVO> _cached;
    Inject<StorageDataSignal> _storageData;
};

}  // namespace korvadia
