#pragma once

#include "core/SignalMap.h"
#include "models/alliance/RecruitmentData.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

// Keeps the invitations and applications of an alliance or a player, and answers or withdraws them.
class RecruitingModel : public ReadingModel {
public:
    const RecruitmentData::List& get_recruitments() const { return _recruitments; }  // as last read from the server

protected:
    virtual ASignalMap& get_signals() const = 0;
    void readRecruitments(std::string_view method, EventId<> news);
    void settleInvitation(std::string_view method, int id, EventId<> news);
    void settleApplication(std::string_view method, int id, EventId<> news);

    RecruitmentData::List _recruitments;

private:
    void settle(const ApiRequest& order, int id, bool isApplication, EventId<> news);
};

}  // namespace korvadia
