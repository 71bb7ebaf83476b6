#pragma once

#include "core/SignalMap.h"
#include "models/alliance/RecruitmentData.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

// Holds the invitations and applications of one side, an alliance or a player, and settles them.
class RecruitingModel : public ReadingModel {
public:
    const RecruitmentData::List& get_recruitments() const { return _recruitments; }  // as they were read last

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
