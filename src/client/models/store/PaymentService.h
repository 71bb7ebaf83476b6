#pragma once

#include "core/Inject.h"
#include "device/PaymentExtension.h"
#include "server/time/DoublingPause.h"

namespace korvadia {

class FailedPurchaseSignal;
class HeartbeatModel;
class LoadPaymentProductsSignal;
class LogErrorSignals;
class PlayerModel;
class PurchaseBooking;
class PurchaseSuccessSignal;
class ShowDialogSignal;
class ToastNotificationSignal;
class TrackJsonEventSignal;
struct GoldProduct;

// The connection to the device's store, made anew for each login into a world. Only one purchase runs at a time.
class PaymentService : public Listener {
public:
    static constexpr std::string_view IOS_PAYMENT_BACKGROUND_UNKNOWN_ERROR = "221",
                                      ANDROID_PAYMENT_PROVIDER_PENDING_PURCHASE = "122";

    void init();     // after a login into a world
    void connect();  // raises serviceConnectedStatusChangedSignal, or reads the products again if already connected
    void reset();    // purchases under way are completed after the next login

    void requestProducts(const std::vector<std::string>& externalProductIds);
    void requestPurchase(const GoldProduct& product);  // throws while another one runs
    void requestPendingPurchases();                    // does nothing during a purchase or in the background
    bool announce();                                   // tells the player that pending purchases were restored

    bool isServiceConnected() const { return _extension && _extension->isConnectedToService(); }
    bool get_isPurchaseInProgress() const { return _isPurchaseInProgress; }
    const std::string& get_paymentSessionId() const { return _paymentSessionId; }

    Signal<bool> serviceConnectedStatusChangedSignal;
    Signal<> purchasesInProgressChangedSignal;
    Signal<const std::vector<Ref<Product>>&> productsReceivedSignal;
    Signal<> productsRequestFailedSignal;

private:
    void listenToExtension();
    void onInitializationOfService();
    void onConnectedToService();
    void onConnectionFailed(const PaymentError& error);
    void onProductsReceived(const std::vector<Ref<Product>>& products);
    void onProductsRequestFailed(const PaymentError& error);
    void onPurchaseProductCompleted(Ref<Purchase> purchase);
    void onPurchaseProductFailed(const PaymentError& error, Ref<Purchase> purchase);
    void onConsumePurchaseFailed(const PaymentError& error);
    void onPendingPurchases(int open);
    void onPendingPurchasesUnknown(const PaymentError& error);
    void lookAgain();
    void awaitPurchase();
    void trackError(const PaymentError& error);
    void showNotice(std::string headline, std::string text);
    void set_isPurchaseInProgress(bool isInProgress);

    Ref<PaymentExtension> _extension;  // null if the device has no store
    std::string _paymentSessionId;
    int _pendingPurchases = 0;
    bool _isPendingUnknown = false;  // the last question about pending purchases has failed
    // runs while there are or may be pending purchases
    DoublingPause _pause{this, &PaymentService::requestPendingPurchases};
    bool _isInitialized = false, _isConnecting = false, _isPurchaseInProgress = false, _isRestoredUntold = false;

    Inject<FailedPurchaseSignal> _purchaseFailed;
    Inject<HeartbeatModel> _heartbeat;
    Inject<LoadPaymentProductsSignal> _loadProducts;
    Inject<LogErrorSignals> _logErrorSignals;
    Inject<PlayerModel> _player;
    Inject<PurchaseBooking> _booking;
    Inject<PurchaseSuccessSignal> _purchaseSuccess;
    Inject<ShowDialogSignal> _showDialog;
    Inject<ToastNotificationSignal> _toast;
    Inject<TrackJsonEventSignal> _track;
};

}  // namespace korvadia
