#pragma once

#include "core/Ref.h"
#include "models/buildings/BuildingReader.h"

namespace korvadia {

class HideSignalMap;
struct EspionageVO;

class BuildingHideModel : public BuildingReader {
public:
    BuildingHideModel();
    ~BuildingHideModel() override;

    void updateHideData();
    void storeIron(int amount);  // one at a time
    void dispose();              // the hide's screen closes, or the player leaves the world
    void reset();

    Ref<EspionageVO> selectedEspionageVO;  // the report that the player is about to read

private:
    void onHideData(Json result);
    void onIronStored(Json result);
    void onStoringFailed(AError& error);

    bool _isStoring = false;
    Inject<HideSignalMap> _hideSignals;
};

}  // namespace korvadia
