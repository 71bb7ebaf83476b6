/*
 * Fills one row of the published conquests from the server's record, builds its subject line, and
 * then tells listeners through changedSignal. An empty record leaves the row as it was and sends
 * no signal.
 */
#include "models/conquest/ConquestData.h"

#include "foundation/texts/Underscore.h"
#include "models/reports/DataReport.h"

namespace korvadia {

void ConquestData::update(Json rawData, const IPage&) {
    if (!rawData) return;
    units_id = rawData["units_id"].integer();
    conquerorTownName = rawData["conqueror_town_name"].text();
    defenderTownName = rawData["defender_town_name"].text();
    defenderName = rawData["defender_name"] ? rawData["defender_name"].text() : _gettext("Ghost Town");
    // Uses the three names read above, so a missing defender appears here as "Ghost Town".
    subject = _gettext("%1s is conquering %2s(%3s)", conquerorTownName, defenderTownName, defenderName);
    timestamp = rawData["created_at"].integer();
    publicId = rawData["public_id"].text();
    status = DataReport::STATUS_TYPE_READ;
    changedSignal.dispatch();
}

std::string ConquestData::getTextureId() const {
    return std::string(DataReport::getStatusIconTextureIdForType(status));
}

}  // namespace korvadia
