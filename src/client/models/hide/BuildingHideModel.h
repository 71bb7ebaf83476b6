#pragma once

#include "core/Ref.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

class HideSignalMap;
struct EspionageVO;

class BuildingHideModel : public ReadingModel {
public:
    BuildingHideModel();
    ~BuildingHideModel() override;

    void updateHideData();
    void storeIron(int amount);
    void dispose();  // call this when the hide's screen closes
    void reset();

    Ref<EspionageVO> selectedEspionageVO;  // the report that the player is about to read

private:
    void onHideData(Json result);
    void onIronStored(Json result);

    Inject<HideSignalMap> _hideSignals;
};

}  // namespace korvadia
