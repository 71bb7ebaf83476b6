/*
 * Reads a recruitment list and settles single entries of it. The two kinds differ in endpoint, id
 * parameter and flag, then meet in settle, which sends the order and updates the list when it
 * succeeds.
 */
#include "models/alliance/RecruitingModel.h"

namespace korvadia {

void RecruitingModel::readRecruitments(std::string_view method, EventId<> news) {
    ask(ApiRequest("ApiAlliance", method).withVersion(2), {this, [=, this](Json answer) {
                                                               // The list is replaced before the signal goes out,
                                                               // so listeners that call get_recruitments see the
                                                               // new one.
                                                               _recruitments = RecruitmentData::parse(answer);
                                                               get_signals().dispatch(news);
                                                           }});
}

void RecruitingModel::settleInvitation(std::string_view method, int id, EventId<> news) {
    settle(ApiRequest("ApiAlliance", method).with("id", id), id, false, news);
}

void RecruitingModel::settleApplication(std::string_view method, int id, EventId<> news) {
    settle(ApiRequest("ApiAllianceApplication", method).with("application_id", id), id, true, news);
}

void RecruitingModel::settle(const ApiRequest& order, int id, bool isApplication, EventId<> news) {
    give(ApiRequest(order).onSuccess(this, [=, this](Json) {
        // The answer's content isn't used: the settled entry is dropped locally, without reading
        // the list again.
        RecruitmentData::remove(_recruitments, id, isApplication);
        get_signals().dispatch(news);
    }));
}

}  // namespace korvadia
