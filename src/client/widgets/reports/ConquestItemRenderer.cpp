/*
 * Fills a conquest's row with its icon, subject and date, or empties it while the conquest is
 * loading.
 */
#include "widgets/reports/ConquestItemRenderer.h"

#include "foundation/dates/DateUtils.h"

namespace korvadia {

void ConquestItemRenderer::show(const ConquestData& conquest) {
    if (conquest.isLoading) return showReport({}, {}, {});
    showReport(conquest.getTextureId(), conquest.subject, DateUtils::getColloquialDate(conquest.timestamp));
}

}  // namespace korvadia
