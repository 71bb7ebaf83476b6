#pragma once

#include "models/reports/ReportData.h"
#include "models/reports/ReportDetailVO.h"
#include "models/reports/ReportTexts.h"

namespace korvadia {

class OlympusTemples;

// Turns the server's answer about a report of any type into texts, units and pictures.
class ReportParser {
public:
    // `report` must already have its type, subject, icon and publishing options. If the report was opened from a link,
    // the result lacks the parts that these options hide.
    Ref<ReportDetailVO> parse(Json answer, const ReportData& report) const;

    // `units` has the number of each unit, and `heroLevels` the heroes' levels. Hidden units become unknown ones.
    // `leftOrLost` may tell how many units were left after the fight or, with `areCasualties`, how many were lost.
    static std::vector<Ref<AUnitVo>> parseToUnitVOs(Json heroLevels, Json units, Json leftOrLost = {},
                                                    bool areCasualties = false);

private:
    Inject<OlympusTemples> _temples;
    Inject<PlayerModel> _player;
    Inject<ReportTexts> _texts;
};

}  // namespace korvadia
