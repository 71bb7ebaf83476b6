/*
 * Declares the list row for conquests; ReportRow does the layout and formatting.
 */
#pragma once

#include "models/conquest/ConquestData.h"
#include "widgets/reports/ReportRow.h"

namespace korvadia {

class ConquestItemRenderer : public ReportRow<ConquestData> {
    void show(const ConquestData& conquest) override;
};

}  // namespace korvadia
