/*
 * Keeps two views of the alliance's relations: plain id sets of partners and enemies for quick
 * lookup, and the detailed lists in _pacts. The sets come with the initial data or from
 * parseRelations(), and a full load rebuilds them from the lists. Orders change the local state
 * only once the server has reported success, and they raise their signals last, so listeners find
 * the new state. UpdateAllianceInformationSignal goes out only where the id sets are affected.
 */
#include "models/alliance/AlliancePactsModel.h"

#include "models/alliance/AllianceModel.h"
#include "models/alliance/AllianceSignalMaps.h"

namespace korvadia {

namespace {

// A set, so the order of the list is lost and repeated ids collapse: 4, 9, 4 gives {4, 9}. This
// lets takeRelations() compare old and new relations with a plain ==.
std::set<int> alliancesIn(Json list) {
    std::set<int> ids;
    for (const Json id : list.items()) ids.insert(id.integer());
    return ids;
}

}  // namespace

void AlliancePactsModel::initialize(Json initialData) {
    _allianceId = AllianceModel::allianceIdOf(initialData["player"]);
    parseRelations(initialData);
}

void AlliancePactsModel::reset() {
    ReadingModel::reset();
    changeAlliance(0);
}

// Raises no signal, so telling others of the change is left to the caller. The edit rights go too,
// since they were granted for the old alliance.
void AlliancePactsModel::changeAlliance(int allianceId) {
    _allianceId = allianceId;
    _partners.clear();
    _enemies.clear();
    _pacts = {};
    _hasEditRights = false;
}

void AlliancePactsModel::parseRelations(Json answer) {
    _enemies = alliancesIn(answer["enemies"]);
    _partners = alliancesIn(answer["partners"]);
}

void AlliancePactsModel::loadPactsData() {
    // The current id travels with the question, so that onPactsData() can tell for which alliance
    // it was asked.
    ask(ApiRequest("ApiAlliance", "getAlliancePact"), {this, &AlliancePactsModel::onPactsData, _allianceId});
}

void AlliancePactsModel::onPactsData(Json answer, int allianceId) {
    // Drops an answer that arrives after a change of alliance: asked for 12, but now in 15, it
    // would fill the model with the relations of the old one.
    if (allianceId != _allianceId) return;
    _hasEditRights = answer["has_rights"].flag();
    _pacts = PactsCollection(answer, allianceId);
    // The id sets are derived from the lists just read, so both views agree after a load.
    std::set<int> partners, enemies;
    for (const auto& pact : _pacts.existingPacts) partners.insert(pact->partnerIdOf(allianceId));
    for (const auto& enemy : _pacts.enemyList) enemies.insert(enemy->enemyId);
    takeRelations(std::move(partners), std::move(enemies));
    _signals->dispatch(AlliancePactsSignalMap::ON_PACTS_DATA_LOADED);
}

void AlliancePactsModel::takeRelations(std::set<int> partners, std::set<int> enemies) {
    // A reload that brings the same ids stays quiet here; ON_PACTS_DATA_LOADED is still raised by
    // the caller.
    if (partners == _partners && enemies == _enemies) return;
    _partners = std::move(partners);
    _enemies = std::move(enemies);
    _updateInformation->dispatch();
}

void AlliancePactsModel::inviteToPact(const std::string& allianceName) {
    give(ApiRequest("ApiAlliance", "pactInvite").with("name", allianceName).onSuccess(this, [this](Json answer) {
        _pacts.inviteeList.push_back(PendingPact::parse(answer["invitation"]));
        _signals->dispatch(AlliancePactsSignalMap::ON_INVITED_TO_PACT);
    }));
}

void AlliancePactsModel::acceptPactInvitation(const Ref<PendingPact>& pact) {
    // [=] copies the Ref although the parameter is a reference, so the invitation lives until the
    // answer comes.
    give(ApiRequest("ApiAlliance", "joinPact").with("invitation_id", pact->id).onSuccess(this, [=, this](Json) {
        std::erase(_pacts.requestList, pact);
        // A new partner stops being an enemy, so this step never leaves the inviter in both sets.
        _enemies.erase(pact->inviterId);
        _partners.insert(pact->inviterId);
        _signals->dispatch(AlliancePactsSignalMap::ON_PACT_INVITE_ACCEPTED);
        _updateInformation->dispatch();
    }));
}

void AlliancePactsModel::cancelPactInvitation(const Ref<PendingPact>& pact) {
    give(ApiRequest("ApiAlliance", "cancelPactInvitation")
             .with("invitation_id", pact->id)
             .onSuccess(this, [=, this](Json) {
                 // The invitation may be a received or a sent one. Erasing from the list that does
                 // not hold it does nothing, so no check is needed.
                 std::erase(_pacts.requestList, pact);
                 std::erase(_pacts.inviteeList, pact);
                 _signals->dispatch(AlliancePactsSignalMap::ON_PACT_INVITE_CANCELLED);
             }));
}

void AlliancePactsModel::cancelPact(const Ref<Pact>& pact) {
    give(ApiRequest("ApiAlliance", "cancelPact").with("pact_id", pact->id).onSuccess(this, [=, this](Json) {
        std::erase(_pacts.existingPacts, pact);
        // partnerIdOf() also filled _partners in onPactsData(), so the same id is found again.
        _partners.erase(pact->partnerIdOf(_allianceId));
        _signals->dispatch(AlliancePactsSignalMap::ON_PACT_CANCELLED);
        _updateInformation->dispatch();
    }));
}

void AlliancePactsModel::startEnmity(const std::string& allianceName) {
    give(ApiRequest("ApiAlliance", "markEnemy").with("name", allianceName).onSuccess(this, [this](Json answer) {
        // The order names the alliance by its name only; the id for the sets comes from the
        // answer.
        const auto enemy = PactEnemy::parse(answer["enmity"]);
        _pacts.enemyList.push_back(enemy);
        _partners.erase(enemy->enemyId);
        _enemies.insert(enemy->enemyId);
        _signals->dispatch(AlliancePactsSignalMap::ON_ENMITY_STARTED);
        _updateInformation->dispatch();
    }));
}

void AlliancePactsModel::endEnmity(const Ref<PactEnemy>& enemy) {
    // The captured Ref keeps the enmity alive even when the caller passed an element of enemyList,
    // which is erased below.
    give(ApiRequest("ApiAlliance", "endEnmity").with("enmity_id", enemy->id).onSuccess(this, [=, this](Json) {
        _enemies.erase(enemy->enemyId);
        std::erase(_pacts.enemyList, enemy);
        _signals->dispatch(AlliancePactsSignalMap::ON_ENMITY_ENDED);
        _updateInformation->dispatch();
    }));
}

}  // namespace korvadia
