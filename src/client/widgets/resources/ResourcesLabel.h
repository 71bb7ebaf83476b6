#pragma once

#include <vector>

#include "controls/Control.h"
#include "widgets/resources/ICostDisplay.h"

namespace korvadia {

class AssetLoadedScale9Image;
class ResourceItem;

// Shows a cost: a plate with an item for each token of the style name. An amount that the player lacks is red. The
// owner sets the size.
class ResourcesLabel : public Control, public ICostDisplay {
public:
    // Design sizes.
    static constexpr int DEFAULT_WIDTH = 505;
    static constexpr int DEFAULT_HEIGHT = 102;
    static constexpr int MAX_RESOURCE_PADDING = 70;

    static constexpr const char* RESOURCE_FAVOR = "RESOURCE_FAVOR";
    static constexpr const char* RESOURCES_BASIC = "RESOURCE_WOOD RESOURCE_STONE RESOURCE_IRON";
    static constexpr const char* RESOURCES_BASIC_BIG = "RESOURCE_WOOD_BIG RESOURCE_STONE_BIG RESOURCE_IRON_BIG";
    static constexpr const char* RESOURCES_STANDARD = "RESOURCE_WOOD RESOURCE_STONE RESOURCE_IRON RESOURCE_POPULATION";
    static constexpr const char* RESOURCES_WITH_FAVOR = "RESOURCE_WOOD RESOURCE_STONE RESOURCE_IRON RESOURCE_FAVOR";
    static constexpr const char* RESOURCES_WITH_FAVOR_BIG =
        "RESOURCE_WOOD_BIG RESOURCE_STONE_BIG RESOURCE_IRON_BIG RESOURCE_FAVOR_BIG";

    explicit ResourcesLabel(std::string styleName = {});
    ~ResourcesLabel() override;

    void set_resources(Ref<ResourcesVo> resources);
    void set_availableResources(Ref<ResourcesVo> resources) override;
    void set_isDisplayingEmptyResources(bool isShown) { change(_isDisplayingEmptyResources, isShown, DATA); }
    void set_isTextColorAlwaysBlack(bool isBlack) { change(_isTextColorAlwaysBlack, isBlack, DATA); }
    void extendByResource(Ref<ResourceItem> item);  // adds an item after those of the style

protected:
    void draw() override;
    virtual void refreshData();
    virtual void refreshLayout();
    // Lays a tab with a content on the lower edge. The tab has at least this width.
    void layoutTab(DisplayObject& tab, Control& content, double leastWidth);

private:
    AssetLoadedScale9Image* _frame;
    std::vector<Ref<ResourceItem>> _items;
    Container* _container;
    Ref<ResourcesVo> _resources, _available;
    bool _isDisplayingEmptyResources = true, _isTextColorAlwaysBlack = false;
};

}  // namespace korvadia
