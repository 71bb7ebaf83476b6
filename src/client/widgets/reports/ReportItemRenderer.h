#pragma once

#include "models/reports/ReportData.h"
#include "widgets/reports/ReportRow.h"

namespace korvadia {

// A victory without losses, one that cost something, or a defeat; empty where nobody fought.
std::string fightResultPicture(std::string_view fightResultDot);

class ReportItemRenderer : public ReportRow<ReportData> {
    void show(const ReportData& report) override;
};

}  // namespace korvadia
