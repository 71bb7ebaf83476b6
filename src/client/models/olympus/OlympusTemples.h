#pragma once

#include "models/olympus/TempleVO.h"
#include "server/sync/BaseUpdatableCollection.h"

namespace korvadia {

class DynamicMapDataModel;
class HeartbeatModel;
struct LinkHeaderVO;

// Every temple of the world. Where one comes, moves or goes, the map is loaded again. Where a function takes a size, an
// empty text means all sizes.
class OlympusTemples : public BaseUpdatableCollection<TempleVO> {
public:
    static constexpr int MAP_OFFSET_X_LARGE_TEMPLES = 25, MAP_OFFSET_X_OLYMPUS = 50;

    void update(Json record) override;
    void deleteModel(Json deletion) override;
    void reset() override;

    Ref<TempleVO> getTempleById(int townId) const { return get(townId); }
    Ref<TempleVO> getTempleAtPosition(int islandX, int islandY) const;
    Ref<TempleVO> getOlympus() const;
    bool isTemple(int townId) const { return bool(get(townId)); }
    bool isProtected(int townId) const;
    bool isPortal(int townId) const { return isTemple(townId) && get(townId)->isPortal; }

    std::vector<Ref<TempleVO>> getTemplesOfSize(std::string_view size = {}) const;
    std::vector<std::string> getOceanIdsForTemples(std::string_view size) const;
    int getAmountOfConqueredTemples(std::string_view size) const;
    // with the id 0 if a temple is free
    std::map<int, std::string> getAlliancesForTemples(std::string_view size) const;

    static int getMapOffsetForTemple(std::string_view size);
    static std::string getOceanId(int islandX, int islandY);
    static std::string getTextureNameForTemple(std::string_view size, const std::string& god);
    // Links to the temple, its island and its owner.
    static std::vector<Ref<LinkHeaderVO>> getTempleLinkData(const TempleVO& temple, bool isTempleLinkEnabled = true);

private:
    std::string_view getInitialKey() const override { return "temples"; }
    Ref<TempleVO> parseData(Json raw) override;

    using Island = std::pair<int, int>;
    mutable std::map<Island, Ref<TempleVO>> _byIsland;  // emptied by each change, and filled when it is next used
    Inject<HeartbeatModel> _heartbeat;
    Inject<DynamicMapDataModel> _map;
};

}  // namespace korvadia
