#include "models/alliance/AllianceModel.h"

#include "models/alliance/AlliancePactsModel.h"

namespace korvadia {

void AllianceModel::initialize(Json initialData) { read(initialData["player"]); }

void AllianceModel::update(Json player) {
    const int before = _allianceId;
    read(player);
    if (_allianceId == before) return;
    _pacts->changeAlliance(_allianceId);
    _updateInformation->dispatch();
}

void AllianceModel::reset() {
    read({});
    _allianceId = 0;
}

void AllianceModel::read(Json player) {
    _allianceId = allianceIdOf(player);
    _allianceName = player["alliance_name"].text();
    _rights.setData(player["alliance_rights"]);
}

}  // namespace korvadia
