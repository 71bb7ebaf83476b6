#pragma once

#include "models/reports/ReportData.h"
#include "widgets/reports/ReportRow.h"

namespace korvadia {

class ReportItemRenderer : public ReportRow<ReportData> {
    void show(const ReportData& report) override;
};

}  // namespace korvadia
