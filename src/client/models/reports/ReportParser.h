#pragma once

#include "models/reports/ReportData.h"
#include "models/reports/ReportDetailVO.h"
#include "models/reports/ReportTexts.h"

namespace korvadia {

class OlympusTemples;

// Makes a report's answer readable, whatever its type.
class ReportParser {
public:
    // The report has its type, subject, icon and options already. If it was opened from a link, it lacks what these
    // options hide.
    Ref<ReportDetailVO> parse(Json answer, const ReportData& report) const;

    // Units are counts by id, and a hero has his level. What is hidden is an unknown unit. The last map, if there is
    // one, tells who was left, or who was lost.
    static std::vector<Ref<AUnitVo>> parseToUnitVOs(Json heroLevels, Json units, Json leftOrLost = {},
                                                    bool areCasualties = false);

private:
    Inject<OlympusTemples> _temples;
    Inject<PlayerModel> _player;
    Inject<ReportTexts> _texts;
};

}  // namespace korvadia
