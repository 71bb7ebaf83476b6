/*
 * Asks the server for a web address and hands it to the caller's callback. Both public methods go
 * through ask(), which gets the request and the name of the answer's field that holds the address.
 * Success and failure each have a handler, and both of them call the callback.
 */
#include "models/player/SupportToolModel.h"

#include "foundation/SecureAddress.h"
#include "server/GameWorldModel.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

namespace {

// The null check has to come first, as the type is read through the reference. An existing ticket
// is named by its id alone, while a new one sends its type, title and additional data.
ApiRequest requestFor(const Ref<SupportTicketData>& ticket) {
    if (!ticket || ticket->get_ticketType() == SupportTicketData::NONE) return {"ApiSupportTool", "createSupportLink"};
    if (ticket->get_ticketType() == SupportTicketData::EXISTING_TYPE)
        return ApiRequest("ApiSupportTool", "createSupportLink").with("ticket_id", ticket->ticketId);
    return ApiRequest("ApiSupportTool", "createSupportTicketLink")
        .with("type", ticket->get_ticketType())
        .with("title", ticket->title)
        .with("hidden_data", ticket->get_additionalData());
}

}  // namespace

void SupportToolModel::requestSupportSessionUrl(const Ref<SupportTicketData>& ticket, Answer answer) {
    ask(requestFor(ticket), "support_url", std::move(answer));
}

void SupportToolModel::createDataPrivacyManagementUrl(Answer answer) {
    ask({"ApiSupportTool", "createDataPrivacyManagement"}, "data_privacy_management_url", std::move(answer));
}

void SupportToolModel::ask(ApiRequest request, std::string field, Answer answer) {
    // Both handlers need the callback, so it is copied into each, while the field's name is moved
    // into the one that reads it.
    apiService->doApiCall(request.onSuccess(this, &SupportToolModel::onUrlReceived, std::move(field), answer)
                              .onFailure(this, &SupportToolModel::onRequestFailed, answer));
}

// A server that has no portal sends no address. Then the market's support page is opened.
void SupportToolModel::onUrlReceived(Json result, std::string field, Answer answer) {
    const std::string url = result[field].text();
    answer(withHttps(url.empty() ? _gameWorld->get_supportUrl() : url));
}

void SupportToolModel::onRequestFailed(AError& error, Answer answer) {
    answer({});
    onApiRequestFail(error);
}

}  // namespace korvadia
