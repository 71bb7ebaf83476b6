/*
 * Lets a player look for an alliance: it asks for proposals, sends applications, and answers
 * invitations. Proposals and applications are handled here, and their outcome is told through
 * AllianceFinderSignalMap. The rest goes to inherited helpers, which get the name of the server's
 * method and the event to report; get_signals() gives them this model's signal map.
 */
#include "models/alliance/AllianceFinderModel.h"

#include <algorithm>

#include "models/alliance/AllianceModel.h"
#include "models/alliance/AllianceSignalMaps.h"
#include "models/town/TownModel.h"

namespace korvadia {

void AllianceFinderModel::reset() {
    ReadingModel::reset();
    _recruitments.clear();
}

void AllianceFinderModel::getAllianceProposals() {
    ask(ApiRequest("ApiAllianceFinder", "getAllianceProposals"),
        {this, [this](Json answer) {
             std::vector<Ref<AllianceFinderVO>> proposals;
             // The player's points are read when the answer arrives, not when the question is
             // asked, so the proposals are parsed with the points he has by then.
             for (const Json alliance : answer.items())
                 proposals.push_back(AllianceFinderVO::parse(alliance, _towns->get_totalPoints()));
             _signals->dispatch(AllianceFinderSignalMap::ON_GET_ALLIANCE_PROPOSALS, proposals);
         }});
}

void AllianceFinderModel::sendApplication(int allianceId, const std::string& message) {
    // Looks for the application in the answer to "getInvitations". The time keeps an earlier
    // application to the same alliance from counting: if this one was sent at 100, an entry
    // updated at 90 is ignored, and one updated at 100 is accepted.
    const auto isSent = [=, this](Json answer, int sentAt) {  // also true if the application was accepted meanwhile
        return _alliance->get_allianceId() == allianceId ||
               std::ranges::any_of(answer["applications"].items(), [&](Json application) {
                   return application["alliance_id"].integer() == allianceId &&
                          application["updated_at"].integer() >= sentAt;
               });
    };
    give(ApiRequest("ApiAllianceFinder", "sendApplication")
             .with("alliance_id", allianceId)
             .with("message", message)
             .provenBy(ApiRequest("ApiAlliance", "getInvitations").withVersion(2), isSent)
             .onSuccess(this, [this](Json) {
                 _signals->dispatch(AllianceFinderSignalMap::ON_SEND_ALLIANCE_APPLICATION_SUCCESS);
             }));
}

// Invitations and applications

ASignalMap& AllianceFinderModel::get_signals() const { return *_signals; }

void AllianceFinderModel::getRecruitmentData() {
    readRecruitments("getInvitations", AllianceFinderSignalMap::ON_RECRUITMENT_DATA);
}

void AllianceFinderModel::acceptInvitation(int invitationId) {
    settleInvitation("acceptPlayerInvitation", invitationId, AllianceFinderSignalMap::ON_ACCEPT_INVITATION_SUCCESS);
}

void AllianceFinderModel::rejectInvitation(int invitationId) {
    settleInvitation("rejectPlayerInvitation", invitationId, AllianceFinderSignalMap::ON_REJECT_INVITATION_SUCCESS);
}

void AllianceFinderModel::withdrawApplication(int applicationId) {
    settleApplication("withdraw", applicationId, AllianceFinderSignalMap::ON_APPLICATION_WITHDRAW_SUCCESS);
}

}  // namespace korvadia
