#pragma once

#include "core/Ref.h"
#include "server/BaseModel.h"

namespace korvadia {

class HideSignalMap;
class ResetManager;
struct EspionageVO;

class BuildingHideModel : public BaseModel {
public:
    BuildingHideModel();
    ~BuildingHideModel() override;

    void updateHideData();
    void storeIron(int amount);
    void dispose();  // the hide's screen closes, or the player leaves the world
    void injected(ResetManager& resets);

    Ref<EspionageVO> selectedEspionageVO;  // the report that the player is about to read

private:
    void onHideData(Json result);
    void onIronStored(Json result);

    Inject<HideSignalMap> _hideSignals;
};

}  // namespace korvadia
