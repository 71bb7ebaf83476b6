/*
 * Takes a purchase from the question about its price to the server's answer. ask shows the dialog
 * or confirms at once, and send makes the call and remembers the order's id until it succeeds or
 * fails, which is what isPayingFor reports.
 */
#include "models/town/PremiumOrderRequests.h"

#include "messages/ShowDialogSignal.h"
#include "messages/SoundSignal.h"
#include "models/premium/PremiumRequestSignals.h"
#include "models/town/TownModel.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "ui/dialogs/PremiumDialogData.h"

namespace korvadia {

void PremiumOrderRequests::ask(const Question& question, int gold, Callable<> onConfirmed,
                               std::function<bool()> isDue) {
    if (_towns->tellsOfConquest()) return;
    // A free order is confirmed without checking isDue, since that condition is only handed to the
    // dialog.
    if (gold <= 0) return onConfirmed();
    const auto dialog =
        make<PremiumDialogData>(std::string(question.key), question.headline, question.text, std::move(onConfirmed));
    dialog->goldAmount = gold;
    dialog->isDue = std::move(isDue);
    dialog->cancelCallback = {this, &PremiumOrderRequests::abort};
    _showDialog->dispatch(dialog);
}

void PremiumOrderRequests::send(int orderId, ApiRequest request, const char* sound, Callable<> onSuccess) {
    // Set before the signal, so that its listeners already see the order as being paid for. There
    // is room for one id, so another send replaces it.
    _orderId = orderId;
    _sent->dispatch();
    request.onFailure(this, &PremiumOrderRequests::onFailure).onSuccess(this, [=, this] {
        _orderId.reset();
        _sound->dispatch({sound});
        onSuccess();
    });
    _api->doApiCall(request.onlyOnce());
}

void PremiumOrderRequests::onFailure(AError& error) {
    _model.onApiRequestFail(error);
    _orderId.reset();
    _failed->dispatch();
}

void PremiumOrderRequests::abort() { _cancelled->dispatch(); }

}  // namespace korvadia
