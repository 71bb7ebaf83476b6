#pragma once

#include "models/reports/ReportData.h"
#include "widgets/reports/ReportRow.h"

namespace korvadia {

// The picture of a fight's result: a victory without losses, a victory with losses, or a defeat; empty if nobody
// fought.
std::string fightResultPicture(std::string_view fightResultDot);

class ReportItemRenderer : public ReportRow<ReportData> {
    void show(const ReportData& report) override;
};

}  // namespace korvadia
