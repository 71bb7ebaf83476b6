#include "models/alliance/AlliancePactsModel.h"

#include "models/alliance/AllianceModel.h"

namespace korvadia {

namespace {

std::set<int> alliancesIn(Json list) {
    std::set<int> ids;
    for (const Json id : list.items()) ids.insert(id.integer());
    return ids;
}

}  // namespace

void AlliancePactsModel::initialize(Json initialData) {
    _allianceId = AllianceModel::allianceIdOf(initialData["player"]);
    parseEnemies(initialData["enemies"]);
    parsePartners(initialData["partners"]);
}

void AlliancePactsModel::changeAlliance(int allianceId) {
    _allianceId = allianceId;
    _partners.clear();
    _enemies.clear();
}

void AlliancePactsModel::parsePartners(Json allianceIds) { _partners = alliancesIn(allianceIds); }
void AlliancePactsModel::parseEnemies(Json allianceIds) { _enemies = alliancesIn(allianceIds); }

}  // namespace korvadia
