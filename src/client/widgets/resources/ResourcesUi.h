#pragma once

#include "ui/PaddedControl.h"
#include "ui/WidgetTools.h"
#include "widgets/rewards/RewardIconPosition.h"

namespace korvadia {

class ConstructionTime;
class ResourceItem;

// A row of amounts, perhaps on a plate and above a time. The style name says which kinds it shows, and the owner sets
// the size:
//     row->set_labelStrings(cost->getResourceLabels(row->get_styleName()));
class ResourcesUi : public PaddedControl {
public:
    explicit ResourcesUi(std::string styleName, bool showTime = true, bool showBackgroundAndLines = true,
                         Color textColor = TextFormatPool::YELLOW);
    ~ResourcesUi() override;

    void set_resourceList(std::vector<Ref<ResourceItem>> items);
    void set_labelStrings(std::vector<std::string> texts) { change(_labelStrings, std::move(texts)); }
    void set_time(std::string text) { change(_time, std::move(text)); }  // an empty text changes nothing
    void set_showZeroValues(bool isShown) { change(_showZeroValues, isShown, STYLES); }
    // True centres the amounts. False puts them into columns from the left, so that the rows of a list are alike.
    void set_centerIconContainer(bool isCentred) { change(_isCentred, isCentred, STYLES); }
    void set_verticalCenterIconContainer(bool isCentred) { change(_isVerticallyCentred, isCentred, STYLES); }

    RewardIconPosition getPositions() const;

protected:
    void draw() override;
    virtual std::optional<Color> colorOf(const ResourceItem& item) const;  // empty: the format's colour
    void updateResourceLabels();

    std::vector<Ref<ResourceItem>> _items;

private:
    void layoutPlate();
    Point layoutResources();  // gives the size of the row

    std::vector<std::string> _labelStrings;
    std::string _time;
    Color _textColor;
    bool _showZeroValues = true, _isCentred = true, _isVerticallyCentred = false;

    DisplayObject *_background = nullptr, *_topLine = nullptr, *_bottomLine = nullptr;
    ConstructionTime* _duration = nullptr;
    Container* _container;
};

}  // namespace korvadia
