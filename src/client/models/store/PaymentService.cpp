/*
 * Guides gold purchases through the store's PaymentExtension and passes the results on as signals.
 * `connect` initializes the service if needed, connects and has the products loaded; received
 * products lead to a query for pending purchases. A purchase runs from `requestPurchase` to a
 * completed, failed, cancelled or postponed result, and each of these leads to
 * `set_isPurchaseInProgress(false)`. Purchases that are paid or unconfirmed stay counted in
 * `_pendingPurchases`, by which `lookAgain` decides whether `_pause` runs.
 */
#include "models/store/PaymentService.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/CtraceHelper.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/device/UserAgentHelper.h"
#include "foundation/texts/Underscore.h"
#include "messages/DialogData.h"
#include "messages/LogErrorSignals.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ToastNotificationSignal.h"
#include "models/player/PlayerModel.h"
#include "models/store/PaymentSignals.h"
#include "models/store/ProductsModel.h"
#include "models/store/PurchaseBooking.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

void PaymentService::init() {
    // Without a factory, or if it gives null, `_extension` stays null: `connect` then reports no
    // connection, and requests for products or a purchase do nothing.
    if (PaymentExtension::create) _extension = PaymentExtension::create();
    if (!_extension)
        return CtraceHelper::addTrace(
            "WARNING: No PaymentExtension not created, Payment will not work (not even dummy!)");
    listenToExtension();
    connect();
}

void PaymentService::listenToExtension() {
    using Store = PaymentExtension;
    auto& store = *_extension;
    store.on(Store::INITIALIZATION_OF_SERVICE, this, &PaymentService::onInitializationOfService);
    store.on(Store::INITIALIZATION_OF_SERVICE_FAILED, this, &PaymentService::onConnectionFailed);
    store.on(Store::CONNECTED_TO_SERVICE, this, &PaymentService::onConnectedToService);
    store.on(Store::CONNECT_TO_SERVICE_FAILED, this, &PaymentService::onConnectionFailed);
    store.on(Store::PRODUCTS_REQUEST_SUCCESS, this, &PaymentService::onProductsReceived);
    store.on(Store::PRODUCTS_REQUEST_FAILED, this, &PaymentService::onProductsRequestFailed);
    // A purchase is complete only once it is consumed; a failed consume is treated as paid but
    // still pending.
    store.on(Store::CONSUME_SUCCESS, this, &PaymentService::onPurchaseProductCompleted);
    store.on(Store::CONSUME_FAILED, this, &PaymentService::onConsumePurchaseFailed);
    store.on(Store::PURCHASE_FAILED, this, &PaymentService::onPurchaseProductFailed);
    store.on(Store::PURCHASE_CANCELLED, this, [this] { set_isPurchaseInProgress(false); });
    store.on(Store::PENDING_PURCHASES_REQUEST_SUCCESS, this, &PaymentService::onPendingPurchases);
    store.on(Store::PENDING_PURCHASES_REQUEST_FAILED, this, &PaymentService::onPendingPurchasesUnknown);
    store.on(Store::CONTINUE_PENDING_PURCHASES_FINISHED, this, [this] { onPendingPurchases(0); });
    store.on(Store::LOG_ERROR, this, [this](const std::string& message) { _logErrorSignals->logMessage(message); });
}

void PaymentService::connect() {
    if (!_extension) return serviceConnectedStatusChangedSignal.dispatch(false);
    if (isServiceConnected()) return _loadProducts->dispatch();
    // A second call while a connection is being made returns here, so the store is asked only
    // once. After a failed connect the service is still initialized, and the next call goes
    // straight to connectToService.
    if (std::exchange(_isConnecting, true)) return;
    _isInitialized ? onInitializationOfService() : _extension->initializeService();
}

void PaymentService::reset() {
    if (!_extension) return;
    // The listeners go first, so that events of the disconnect don't come back into this object.
    // The flags and the count are cleared before set_isPurchaseInProgress, as that calls
    // lookAgain, which would otherwise start `_pause` again.
    _extension->removeListeners();
    _extension->disconnectFromService();
    _extension = nullptr;
    _isInitialized = _isConnecting = _isRestoredUntold = _isPendingUnknown = false;
    _pendingPurchases = 0;
    set_isPurchaseInProgress(false);
}

void PaymentService::onInitializationOfService() {
    _isInitialized = true;
    const auto player = _player->get_playerCredentials();
    _extension->connectToService(PaymentExtensionConfig::PRODUCTION, player->marketId, player->worldId, "korva",
                                 player->playerId, UserAgentHelper::getUserAgentString(), "");
}

void PaymentService::onConnectedToService() {
    _isConnecting = false;
    _paymentSessionId = _extension->createPaymentSessionTrackingId();
    serviceConnectedStatusChangedSignal.dispatch(true);
    _loadProducts->dispatch();
}

void PaymentService::onConnectionFailed(const PaymentError& error) {
    _isConnecting = false;
    _toast->dispatch(_gettext("Connection to the payment service is currently not possible. Please try again later."),
                     true);
    serviceConnectedStatusChangedSignal.dispatch(false);
    trackError(error);
}

// Products and purchases

void PaymentService::requestProducts(const std::vector<std::string>& externalProductIds) {
    if (_extension) _extension->requestProducts(externalProductIds);
}

// Asks for pending purchases only now, as they can be booked only if their products are known.
void PaymentService::onProductsReceived(const std::vector<Ref<Product>>& products) {
    productsReceivedSignal.dispatch(products);
    requestPendingPurchases();
}

void PaymentService::onProductsRequestFailed(const PaymentError& error) {
    productsRequestFailedSignal.dispatch();
    trackError(error);
}

void PaymentService::requestPurchase(const GoldProduct& product) {
    if (_isPurchaseInProgress)
        throw std::logic_error("There is already a purchase in progress. Only one purchase at a time is allowed");
    if (!_extension) return;
    set_isPurchaseInProgress(true);
    // The product is remembered until the purchase ends, when set_isPurchaseInProgress(false)
    // forgets it.
    _booking->remember(product);
    _extension->purchaseProduct(product.externalProductId, product.signature, product.featureMainType,
                                product.get_featureSubType());
}

void PaymentService::onPurchaseProductCompleted(Ref<Purchase> purchase) {
    // The signal goes out while the booking is still remembered; the next call forgets it. The
    // query for pending purchases comes last, as it does nothing during a purchase.
    _purchaseSuccess->dispatch(purchase->productId);
    set_isPurchaseInProgress(false);
    // If open purchases are counted, this completion may be a restored one, so `announce` will
    // tell the player; with a count of 0 the mark stays as it was.
    _isRestoredUntold |= _pendingPurchases > 0;
    requestPendingPurchases();
}

bool PaymentService::announce() {
    // The exchange clears the mark, so the notice is shown once, and further calls return false
    // until another completion sets it.
    if (!std::exchange(_isRestoredUntold, false)) return false;
    showNotice(_gettext("Pending purchases restored"),
               _gettext("We found some pending purchases which were restored. You will now see these available for use "
                        "in your game account."));
    return true;
}

void PaymentService::showNotice(std::string headline, std::string text) {
    const auto dialog = make<DialogData>(std::move(headline), std::move(text));
    dialog->isConfirmShown = false;
    dialog->cancelText = _gettext("Close");
    _showDialog->dispatch(dialog);
}

// A purchase with one of these codes hasn't failed: the store will complete it later by itself.
void PaymentService::onPurchaseProductFailed(const PaymentError& error, Ref<Purchase> purchase) {
    // Each code is checked only on its own platform, so a code of one store is never read as one
    // of the other.
    const bool isFinishedLater =
        (KorvaDeviceCapabilities::isIOS && error.errorCode == IOS_PAYMENT_BACKGROUND_UNKNOWN_ERROR) ||
        (!KorvaDeviceCapabilities::isIOS && error.errorCode == ANDROID_PAYMENT_PROVIDER_PENDING_PURCHASE);
    if (isFinishedLater) {
        _toast->dispatch(
            _gettext("The store has not confirmed this purchase yet. Please wait before you buy it again."));
        return awaitPurchase();
    }
    set_isPurchaseInProgress(false);
    _purchaseFailed->dispatch(purchase);
    _toast->dispatch(_gettext("Purchase failed"), true);
    trackError(error);
}

void PaymentService::onConsumePurchaseFailed(const PaymentError& error) {
    // The money has been paid, so no failed purchase is signalled; it is kept as pending instead.
    awaitPurchase();
    showNotice(_gettext("Your purchase is on its way"),
               _gettext("It has been paid, and will be credited to your account in a moment. You do not need to buy it "
                        "again."));
    trackError(error);
}

// Pending purchases

void PaymentService::awaitPurchase() {
    // Counts at least this one purchase: 0 becomes 1, while 3 stays 3 until the store reports the
    // true number. The count is set first, as the next call uses it to decide whether to start
    // `_pause`.
    _pendingPurchases = std::max(1, _pendingPurchases);
    set_isPurchaseInProgress(false);
}

void PaymentService::onPendingPurchases(int open) {
    _pendingPurchases = open;
    _isPendingUnknown = false;
    lookAgain();
}

void PaymentService::onPendingPurchasesUnknown(const PaymentError& error) {
    // Failures in a row are tracked once, until an answer clears the mark.
    if (!std::exchange(_isPendingUnknown, true)) trackError(error);
    lookAgain();
}

void PaymentService::lookAgain() { _pendingPurchases > 0 || _isPendingUnknown ? _pause.start() : _pause.reset(); }

void PaymentService::requestPendingPurchases() {
    constexpr bool autoResolve = true;
    if (isServiceConnected() && !_isPurchaseInProgress && !_heartbeat->get_isResting())
        _extension->requestPendingPurchases(autoResolve);
}

void PaymentService::trackError(const PaymentError& error) {
    _track->dispatch(ShopErrorEvent(_paymentSessionId, error));
}

void PaymentService::set_isPurchaseInProgress(bool isInProgress) {
    _isPurchaseInProgress = isInProgress;
    // However a purchase ends, its booking is dropped and the need for `_pause` is decided anew.
    // The signal below comes last, so its listeners see the new state.
    if (!isInProgress) {
        _booking->forget();
        lookAgain();
    }
    purchasesInProgressChangedSignal.dispatch();
}

}  // namespace korvadia
