#pragma once

#include <string>
#include <vector>

#include "messages/LinkHeaderVO.h"
#include "models/gods/Power.h"
#include "models/units/Units.h"

namespace korvadia {

// What a report says, in the order in which it is read. What it lacks is empty, and takes no room.
struct ReportDetailVO : Counted {
    using Links = std::vector<Ref<LinkHeaderVO>>;
    struct Army {
        std::string title;
        Links links;  // where it stood
        std::vector<Ref<AUnitVo>> units;
    };

    std::string title;  // of the screen
    std::string iconTextureId;
    Links srcVOList, targetVOList;
    std::string iconTextureIdForArrow;  // what the one side did to the other
    std::string imageTextureName;
    Markup text;
    bool isTextAlignedLeft = false;
    std::vector<std::string> figures;  // "Morale: 85%"
    std::vector<Army> armies;          // and buildings, with their levels
    std::string resourcesTitle;
    Ref<ResourcesVo> resourcesVO;
    std::vector<Ref<Power>> powers;
    std::string advisorType;  // who would help here
};

}  // namespace korvadia
