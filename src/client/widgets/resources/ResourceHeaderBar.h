#pragma once

#include "models/town/ResourcesVo.h"
#include "ui/Kit.h"

namespace korvadia {

class AnimatedResource;
class ResourceItem;

struct ResourceHeaderBarVO {
    Ref<ResourcesVo> resources;  // the town's own record, which grows
    int storage = 0;
    std::string resourcePlenty, resourceRare;
    int gold = 0;
};

// What the active town has, and the player's gold. Rewards fly to its icons.
class ResourceHeaderBar : public LayoutGroup {
public:
    static constexpr EventId<> GOLD_BUTTON_TRIGGERED{"ResourceHeaderBar.GOLD_BUTTON_TRIGGERED"};  // bubbles

    ResourceHeaderBar();

    void set_resources(ResourceHeaderBarVO data);
    // False stops the amounts. True shows the present ones, also if it was true before.
    void set_doUpdateResources(bool isOn);
    // new amounts are shown at once, without counting
    void set_instantUpdateResources(bool isInstant) { _isInstant = isInstant; }
    void set_backgroundSkin(Ref<DisplayObject> skin);
    // how far the strip's background reaches beyond both sides
    void set_overhang(double pixels) { change(_overhang, pixels, SIZE); }
    void setHeaderTargetPositions();
    Rect localBounds() const override { return {-_overhang, 0, get_width() + 2 * _overhang, get_height()}; }

protected:
    void draw() override;

private:
    void refreshData();

    ResourceHeaderBarVO _data;
    double _overhang = 0;
    bool _doUpdateResources = true, _isInstant = false, _hasShownData = false;

    std::vector<AnimatedResource*> _stocks;
    ResourceItem* _population;
    KorvaButton* _gold;
};

}  // namespace korvadia
