#pragma once

#include "core/Signal.h"
#include "models/town/ResourcesVo.h"

namespace korvadia {

struct TownVo;

// One resource in the warehouse.
struct StorageVO {
    std::string resourceType;
    int currentValue = 0;
    int maxValue = 0;
    int countdown = 0;
    int timestamp = 0;
};

class IStorageResource : public IResource {
public:
    virtual int getTimestamp(std::string_view resourceType) const = 0;
    virtual int getCurrentSafeValue() const = 0;
    virtual int getCountdown(std::string_view resourceType) const = 0;
};

// The warehouse of the active town, as the server last told it.
struct BuildingStorageVO : Counted, IStorageResource {
    static Ref<BuildingStorageVO> parse(Json answer);
    void takeAmountsOf(const TownVo& town);

    // these return 0 for a type that isn't stored
    int getMaxValue(std::string_view type) const override { return getStorageObject(type).maxValue; }
    int getCurrentValue(std::string_view type) const override { return getStorageObject(type).currentValue; }
    int getTimestamp(std::string_view type) const override { return getStorageObject(type).timestamp; }
    int getCountdown(std::string_view type) const override { return getStorageObject(type).countdown; }
    int getCurrentSafeValue() const override { return currentSafeValue; }
    const StorageVO& getStorageObject(std::string_view type) const;

    int currentLevel = 0;
    int currentStorageVolume = 0;
    int currentSafeValue = 0;
    int nextLevel = 0;
    int nextStorageVolume = 0;
    int nextSafeValue = 0;
    std::vector<StorageVO> storageObjects;  // wood, stone, iron
};

// The flag tells whether the countdowns must be shown anew.
class StorageDataSignal : public Signal<Ref<BuildingStorageVO>, bool> {};

}  // namespace korvadia
