#pragma once

#include <string>
#include <vector>

#include "core/Json.h"
#include "core/Ref.h"

namespace korvadia {

// An entry of the hide's list of spy reports.
struct EspionageVO : Counted {
    static constexpr std::string_view STATUS_NEW = "new";
    static Ref<EspionageVO> parse(Json raw);
    bool isSameAs(const EspionageVO& other) const { return reportId == other.reportId; }
    std::string get_imageTextureId() const { return status == STATUS_NEW ? "hide_report" : "hide_post"; }

    int reportId = 0;
    std::string status;
    std::string subject;
    int timestamp = 0;  // seconds
    std::string type;
    std::string dateText;
};

// The hide of the active town, as the server last told it.
struct HideData : Counted {
    static Ref<HideData> parse(Json raw);
    bool get_isHideStorageInfinite() const { return maxHideStorage < 0; }

    int ironStored = 0;
    int maxHideStorage = 0;
    int maxIronToStore = 0;
    std::vector<Ref<EspionageVO>> espionageVOList;
    int currentLevel = 0;  // set from BuildingsModel, as the server's record lacks it
};

}  // namespace korvadia
