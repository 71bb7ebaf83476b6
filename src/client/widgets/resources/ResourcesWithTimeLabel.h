#pragma once

#include "ui/times/ConstructionTime.h"
#include "widgets/resources/ResourcesLabel.h"

namespace korvadia {

// A cost, and on a tab at the lower edge how long the order takes.
class ResourcesWithTimeLabel : public ResourcesLabel {
public:
    using ResourcesLabel::ResourcesLabel;

    void set_timeText(std::string text) { change(_timeText, std::move(text)); }

protected:
    void refreshLayout() override {
        ResourcesLabel::refreshLayout();
        if (!_timeText.empty()) _time->startAnew(_timeText);
        layoutTab(*_tab, *_time, _tabWidth);
    }

private:
    std::string _timeText;
    DisplayObject* _tab = add<AssetLoadedImage>("bg_resources_time");
    ConstructionTime* _time = add<ConstructionTime>("calibri-black-construction-time");
    const double _tabWidth = _tab->get_width();
};

}  // namespace korvadia
