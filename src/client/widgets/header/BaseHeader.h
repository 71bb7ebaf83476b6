#pragma once

#include "controls/LayoutGroup.h"

namespace korvadia {

class CitySelector;
class ResourceHeaderBar;
struct TownVo;

// The resource strip of the active town, at the top of the HUD and of every holder.
class BaseHeader : public LayoutGroup {
public:
    BaseHeader();
    ~BaseHeader() override;

    void set_activeTown(Ref<TownVo> town);
    void set_gold(int gold) { change(_gold, gold); }
    void set_instantUpdateResources(bool isInstant);  // else new amounts count up
    void setResourcesUpdateStatus(bool isUpdating);   // false: the strip stands still
    void updateResourcePosition();                    // from now on rewards fly to this header

protected:
    void draw() override;
    virtual void refreshData();

    ResourceHeaderBar* const _resourceBar;
    CitySelector* _citySelector = nullptr;  // made by the subclass
    Ref<TownVo> _activeTown;
    int _gold = 0;

private:
    void reachWindowEdges();
};

}  // namespace korvadia
