#pragma once

#include <string>
#include <vector>

#include "messages/LinkHeaderVO.h"
#include "models/gods/Power.h"
#include "models/units/Units.h"

namespace korvadia {

// The content of a report, in the order in which it is shown. Empty parts are not shown.
struct ReportDetailVO : Counted {
    using Links = std::vector<Ref<LinkHeaderVO>>;
    struct Army {
        std::string title;
        Links links;  // the place where the army stood
        std::vector<Ref<AUnitVo>> units;
    };

    std::string title;  // the title of the screen
    std::string iconTextureId;
    Links srcVOList, targetVOList;
    std::string iconTextureIdForArrow;  // shows what one side did to the other
    std::string imageTextureName;
    Markup text;
    bool isTextAlignedLeft = false;
    std::vector<std::string> figures;  // "Morale: 85%"
    std::vector<Army> armies;          // also buildings with their levels
    std::string resourcesTitle;
    Ref<ResourcesVo> resourcesVO;
    std::vector<Ref<Power>> powers;
    std::string advisorType;  // the advisor who is recommended below the report
};

}  // namespace korvadia
