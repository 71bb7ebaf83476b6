#pragma once

#include "core/Inject.h"
#include "server/api/Waiting.h"
#include "ui/dialogs/PremiumDialogData.h"

namespace korvadia {

class LogErrorSignals;
class NavigationSignal;
class PlayerLedgerModel;
class PlayerSettingsModel;
class RemoteNotificationModel;
class ShowDialogSignal;
class TextLinkFollowedSignal;
class ToastNotificationSignal;

// The rules of asking before gold is spent.
class GoldQuestions : public Listener {
public:
    // For what another device may change, such as a price: the question is due as long as the same one would be made.
    // Else the player is asked anew.
    void ask(const std::function<Ref<PremiumDialogData>()>& make, bool isAlwaysAsked = false);

    // What the player is shown: the question, or an offer if he has too little. None: he does not want to be asked.
    Ref<DialogData> dialogFor(const Ref<PremiumDialogData>& question);
    // A choice that he has changed is stored first; the spending waits for that.
    void answer(const Ref<PremiumDialogData>& question, bool isConfirmed);
    // For what he has agreed to, or sees the price of. Another device may have changed that: the news come first, and
    // only what is still due is ordered.
    void order(const Ref<PremiumDialogData>& question);
    void reset() { _chosen = nullptr, _waiting.end(); }

private:
    void onChoiceStored(Ref<PremiumDialogData> question);
    void onNews(Ref<PremiumDialogData> question);

    Ref<PremiumDialogData> _chosen;
    Waiting _waiting;
    Inject<LogErrorSignals> _log;
    Inject<NavigationSignal> _navigation;
    Inject<PlayerLedgerModel> _ledger;
    Inject<PlayerSettingsModel> _settings;
    Inject<RemoteNotificationModel> _news;
    Inject<ShowDialogSignal> _showDialog;
    Inject<TextLinkFollowedSignal> _linkFollowed;
    Inject<ToastNotificationSignal> _toast;
};

}  // namespace korvadia
