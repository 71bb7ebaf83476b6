#pragma once

#include <set>

#include "models/alliance/Pacts.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

class AlliancePactsSignalMap;
class UpdateAllianceInformationSignal;

// The pacts and enemies of the player's alliance. AlliancePactsSignalMap tells of answers.
class AlliancePactsModel : public ReadingModel {
public:
    void initialize(Json initialData);
    void reset();

    void changeAlliance(int allianceId);  // forgets the old alliance's relations
    void parseRelations(Json answer);     // reads the ids in "partners" and "enemies"

    int get_allianceId() const { return _allianceId; }
    const std::set<int>& get_partners() const { return _partners; }
    const std::set<int>& get_enemies() const { return _enemies; }

    void loadPactsData();
    const PactsCollection& get_pacts() const { return _pacts; }  // as last read from the server
    bool get_hasEditRights() const { return _hasEditRights; }    // the player may change pacts and enemies

    void inviteToPact(const std::string& allianceName);
    void acceptPactInvitation(const Ref<PendingPact>& pact);
    // withdraws an invitation that was sent, or refuses one that was received
    void cancelPactInvitation(const Ref<PendingPact>& pact);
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
