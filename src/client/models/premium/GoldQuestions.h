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

// Asks the player before gold is spent.
class GoldQuestions : public Listener {
public:
    // For offers that another device can change, for instance their price. Before the gold is spent, `make` makes the
    // question once more. If it differs, the player is asked again.
    void ask(const std::function<Ref<PremiumDialogData>()>& make, bool isAlwaysAsked = false);

    // Returns the dialog to show: the question, or an offer to buy gold if the player has too little. Null if he
    // doesn't want to be asked.
    Ref<DialogData> dialogFor(const Ref<PremiumDialogData>& question);
    // If the player has changed whether he wants to be asked, that choice is stored before the gold is spent.
    void answer(const Ref<PremiumDialogData>& question, bool isConfirmed);
    // For spending that the player has agreed to, or whose price he sees. Fetches the news first, as another device may
    // have changed the offer: then nothing is bought, and the player is told.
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
