/*
 * Turns the store's signals into actions. A connection loads the products, a failed purchase opens
 * a dialog that can lead to the support, and a completed one is noted on the device, booked into
 * the models and confirmed to the player. The success commands receive only the store's product
 * id, so booking and confirmation look the product up in ProductsModel. wirePurchases ties each
 * command to its signal.
 */
#include "core/Command.h"
#include "foundation/Wiring.h"
#include "foundation/device/DeviceStorageHelper.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/texts/Underscore.h"
#include "messages/DialogData.h"
#include "messages/OpenSupportSignal.h"
#include "messages/ShowDialogSignal.h"
#include "messages/SoundSignal.h"
#include "messages/ToastNotificationSignal.h"
#include "models/player/PlayerModel.h"
#include "models/store/PaymentSignals.h"
#include "models/store/ProductsModel.h"
#include "models/store/PurchaseBooking.h"

namespace korvadia {

class LoadPaymentProductsCommand : public Command {
public:
    // Only starts the loading; the outcome arrives through the signals of ProductsModel.
    void execute() { _products->loadData(); }

private:
    Inject<ProductsModel> _products;
};

// Stores on the device that this player has bought something.
class TrackingPaymentEventCommand : public Command {
public:
    void execute() {
        const std::string player = std::to_string(_player->playerId);
        // The mark is kept per player id and written only once. Outside a device environment
        // nothing is read or stored.
        if (KorvaDeviceCapabilities::get_isDeviceEnvironment() && !DeviceStorageHelper::hasUsedPayment(player))
            DeviceStorageHelper::saveHasUsedPayment(player);
    }

private:
    Inject<PlayerModel> _player;
};

class UpdateModelsAfterPaymentCommand : public Command {
public:
    void execute(const std::string& externalProductId) {
        // An id that isn't among the loaded products books nothing here.
        if (const auto product = _products->getProductForExternalId(externalProductId)) _booking->book(*product);
    }

private:
    Inject<ProductsModel> _products;
    Inject<PurchaseBooking> _booking;
};

class ShowPurchaseSuccessUserFeedbackCommand : public Command {
public:
    void execute(const std::string& externalProductId) {
        const auto product = _products->getProductForExternalId(externalProductId);
        // The message needs the title from the record, so without a record the player gets neither
        // sound nor message.
        if (!product) return;
        // Only gold has a sound, and it plays even if the player has switched sounds off.
        if (product->productType == GoldProduct::TYPE_GOLD)
            _sound->dispatch({.name = SoundNames::PREMIUM_GOLD, .ignoreSoundToggle = true});
        _toast->dispatch(
            _gettext("Purchase successful. \"%1s\" has been credited to your account.", product->localizedTitle));
    }

private:
    Inject<ProductsModel> _products;
    Inject<SoundSignal> _sound;
    Inject<ToastNotificationSignal> _toast;
};

// Stays active while its dialog is open, because both buttons call back into this command. Each of
// the two answers has to call leave() to match the stay() in execute.
class ShowFailedPurchaseDialogCommand : public Command {
public:
    void execute(const Ref<Purchase>& purchase) {
        auto text = _gettext("The purchase could not be finished. Please contact the support.");
        // The store doesn't always tell which purchase failed; then the text ends without the
        // product line.
        if (purchase) text += "\n" + _gettext("Product: %1s", purchase->productName);
        const auto dialog =
            make<DialogData>(_gettext("Purchase failed"), text,
                             Callable<>(this, &ShowFailedPurchaseDialogCommand::onDialogResponse, purchase));
        dialog->confirmText = _gettext("customer support|Support");
        dialog->cancelText = _gettext("Close");
        dialog->cancelCallback = {this, [this] { leave(); }};
        // Comes before the dispatch, so that an answer can't call leave() ahead of it.
        stay();
        _showDialog->dispatch(dialog);
    }

private:
    void onDialogResponse(Ref<Purchase> purchase) {
        leave();
        const auto ticket = make<SupportTicketData>();
        ticket->set_ticketType(SupportTicketData::PREMIUM_TYPE);
        ticket->title = _gettext("Purchase failed");
        // Without a purchase the ticket carries just its type and title.
        if (purchase) ticket->extractAdditionalDataFromPurchase(*purchase);
        _openSupport->dispatch(ticket);
    }

    Inject<OpenSupportSignal> _openSupport;
    Inject<ShowDialogSignal> _showDialog;
};

void wirePurchases(Wiring& wiring) {
    wiring.command<LoadPaymentProductsSignal, LoadPaymentProductsCommand>();
    wiring.command<FailedPurchaseSignal, ShowFailedPurchaseDialogCommand>();
    wiring.command<PurchaseSuccessSignal, TrackingPaymentEventCommand>();
    // Booking is wired ahead of the confirmation, in keeping with the signal's rule that models
    // react before screens.
    wiring.command<PurchaseSuccessSignal, UpdateModelsAfterPaymentCommand>();
    wiring.command<PurchaseSuccessSignal, ShowPurchaseSuccessUserFeedbackCommand>();
}

}  // namespace korvadia
