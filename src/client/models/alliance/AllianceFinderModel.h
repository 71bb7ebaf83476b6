#pragma once

#include <string>

#include "models/alliance/RecruitingModel.h"

namespace korvadia {

class AllianceFinderSignalMap;
class AllianceModel;
class TownModel;

// For a player without an alliance. AllianceFinderSignalMap tells of answers, but AllianceModel tells that he has
// joined an alliance.
class AllianceFinderModel : public RecruitingModel {
public:
    void reset();

    void getAllianceProposals();
    void sendApplication(int allianceId, const std::string& message);

    void getRecruitmentData();
    void acceptInvitation(int invitationId);
    void rejectInvitation(int invitationId);
    void withdrawApplication(int applicationId);

private:
    ASignalMap& get_signals() const override;

    Inject<AllianceModel> _alliance;
    Inject<AllianceFinderSignalMap> _signals;
    Inject<TownModel> _towns;
};

}  // namespace korvadia
