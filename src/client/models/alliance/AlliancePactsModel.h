#pragma once

#include <set>

#include "models/alliance/Pacts.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

class AlliancePactsSignalMap;
class UpdateAllianceInformationSignal;

// With whom the player's alliance has a pact, and whom it counts as enemies. What has come is told by
// AlliancePactsSignalMap.
class AlliancePactsModel : public ReadingModel {
public:
    void initialize(Json initialData);
    void reset();

    void changeAlliance(int allianceId);  // nothing is known of its relations yet
    void parseRelations(Json answer);     // "partners" and "enemies", of ids

    int get_allianceId() const { return _allianceId; }
    const std::set<int>& get_partners() const { return _partners; }
    const std::set<int>& get_enemies() const { return _enemies; }

    void loadPactsData();
    const PactsCollection& get_pacts() const { return _pacts; }  // as they were read last
    bool get_hasEditRights() const { return _hasEditRights; }    // the player makes pacts and enemies

    void inviteToPact(const std::string& allianceName);
    void acceptPactInvitation(const Ref<PendingPact>& pact);
    void cancelPactInvitation(const Ref<PendingPact>& pact);  // withdraws a sent one, refuses a received one
    void cancelPact(const Ref<Pact>& pact);
    void startEnmity(const std::string& allianceName);
    void endEnmity(const Ref<PactEnemy>& enemy);

private:
    void onPactsData(Json answer, int allianceId);
    void takeRelations(std::set<int> partners, std::set<int> enemies);

    Inject<AlliancePactsSignalMap> _signals;
    Inject<UpdateAllianceInformationSignal> _updateInformation;

    int _allianceId = 0;
    std::set<int> _partners;
    std::set<int> _enemies;
    PactsCollection _pacts;
    bool _hasEditRights = false;
};

}  // namespace korvadia
