#include "widgets/reports/ReportItemRenderer.h"

#include "assets/TextureIdDictionary.h"
#include "foundation/dates/DateUtils.h"

namespace korvadia {

void ReportItemRenderer::show(const ReportData& report) {
    const std::string dot = "result_dot_" + report.fightResultDot;
    showReport(report.iconTextureId, report.subject, DateUtils::getColloquialDate(report.timestamp),
               TextureIdDictionary::knows(dot) ? dot : "");
}

}  // namespace korvadia
