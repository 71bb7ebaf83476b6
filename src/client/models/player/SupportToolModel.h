#pragma once

#include "core/Callable.h"
#include "messages/OpenSupportSignal.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class ApiRequest;
class GameWorldModel;

// Requests the addresses of the support's portal, and of the page about the player's data. An address may log the
// player in, so the model never keeps it.
class SupportToolModel : public BaseModel {
public:
    using Answer = Callable<const std::string&>;  // the address is empty if the call has failed

    void requestSupportSessionUrl(const Ref<SupportTicketData>& ticket, Answer answer);
    void createDataPrivacyManagementUrl(Answer answer);

private:
    void ask(ApiRequest request, std::string field, Answer answer);
    void onUrlReceived(Json result, std::string field, Answer answer);
    void onRequestFailed(AError& error, Answer answer);

    Inject<GameWorldModel> _gameWorld;
};

}  // namespace korvadia
