#pragma once

#include <string>
#include <vector>

#include "models/villages/FarmTownVo.h"
#include "models/wonders/Wonder.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

struct IslandInfoTownVo : Counted {
    static Ref<IslandInfoTownVo> parse(Json raw);

    int id = 0;
    std::string name;
    std::string playerName;
    int points = 0;
};

// The data of an island.
struct IslandInfoVo : Counted {
    static Ref<IslandInfoVo> parse(Json raw, int islandId);

    int islandId = 0;
    int oceanId = 0;
    int uninhabitedPlaceCount = 0;
    int farmtownSpots = 0;
    std::vector<Ref<FarmTownVo>> farmtowns;  // in reverse order of the answer
    std::vector<Ref<IslandInfoTownVo>> towns;
    std::string resourceRare, resourcePlenty;
    Ref<Wonder> wonder;
};

class IslandInfoDataSignal : public Signal<Ref<IslandInfoVo>> {};

// Reads the data of islands, and doesn't keep them.
class IslandInfoModel : public ReadingModel {
public:
    void getIslandInfoData(int id);

    Signal<> refusedSignal;  // the server knows no such island

private:
    void onIslandInfoDataFailed(AError& error);

    Inject<IslandInfoDataSignal> _islandInfoData;
};

}  // namespace korvadia
