/*
 * Answers the client's questions about support and privacy with web addresses, built from the
 * realm's address for the visited world. Nothing about a ticket is stored here: a new one is just
 * a fresh id in its link.
 */
#include "practice/Feature.h"

namespace korvadia::practice {
namespace {

json::value supportLink(const Visit& visit, Id ticket) {
    const std::string page = visit.realm.address(visit.world.id()) + "/support";
    // Ticket 0 means no ticket and gives the bare page, which is what openSupport gets when the
    // client sends no `ticket_id`. Ticket 7 gives the page with "?ticket_id=7" at its end.
    return {{"support_url", ticket ? page + "?ticket_id=" + std::to_string(ticket) : page}};
}

json::value openSupport(const Visit& visit) { return supportLink(visit, whole(visit.params, "ticket_id")); }

json::value openTicket(const Visit& visit) { return supportLink(visit, visit.world.newId()); }

json::value openDataPrivacy(const Visit& visit) {
    return {{"data_privacy_management_url", visit.realm.address(visit.world.id()) + "/privacy"}};
}

constexpr const char* supportAnswer = "support_url:text";

const Call<Visit> supportCalls[] = {
    {"ApiSupportTool.createSupportLink", "ticket_id?:int", supportAnswer, openSupport},
    {"ApiSupportTool.createSupportTicketLink",
     "type:text=premium|appeal, title:text, "
     "hidden_data(transaction_id:text=, productId?:text, sessionId?:text, token?:text)",
     supportAnswer, openTicket},
    {"ApiSupportTool.createDataPrivacyManagement", "", "data_privacy_management_url:text", openDataPrivacy},
};

}  // namespace

extern const Feature customerSupportFeature{.calls = supportCalls};

}  // namespace korvadia::practice
