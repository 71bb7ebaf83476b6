#pragma once

#include "core/Inject.h"
#include "ui/dialogs/PremiumDialogData.h"

namespace korvadia {

class LoadingUISignal;
class LogErrorSignals;
class NavigationSignal;
class PlayerLedgerModel;
class PlayerSettingsModel;

// The rules of asking before gold is spent.
class GoldQuestions : public Listener {
public:
    // What the player is shown: the question, or an offer if he has too little. None: he does not want to be asked.
    Ref<DialogData> dialogFor(const Ref<PremiumDialogData>& question);
    // A choice that he has changed is stored first; the spending waits for that.
    void answer(const Ref<PremiumDialogData>& question, bool isConfirmed);
    void reset() { _waiting = nullptr; }

private:
    void onChoiceStored(Ref<PremiumDialogData> question);

    Ref<PremiumDialogData> _waiting;
    Inject<LoadingUISignal> _loader;
    Inject<LogErrorSignals> _log;
    Inject<NavigationSignal> _navigation;
    Inject<PlayerLedgerModel> _ledger;
    Inject<PlayerSettingsModel> _settings;
};

}  // namespace korvadia
