#include "models/premium/GoldQuestions.h"

#include <stdexcept>

#include "foundation/Wiring.h"
#include "foundation/texts/Underscore.h"
#include "messages/LoadingUISignal.h"
#include "messages/LogErrorSignals.h"
#include "messages/ViewStates.h"
#include "models/player/PlayerSettingsModel.h"
#include "models/premium/PlayerLedgerModel.h"

namespace korvadia {

Ref<DialogData> GoldQuestions::dialogFor(const Ref<PremiumDialogData>& question) {
    if (_ledger->get_gold() < question->goldAmount) {
        const auto offer = make<DialogData>(
            _gettext("Replenish gold supply"),
            _gettext(
                "Sorry, you don't have enough gold! Please replenish your gold supply to use this premium feature. "),
            Callable<>(this, [this] { _navigation->to(ViewStates::BUY_GOLD_VIEW); }));
        offer->confirmText = _gettext("Buy gold now!");
        offer->cancelCallback = question->cancelCallback;
        return offer;
    }
    const auto& key = question->autoAcceptKey;
    return key.empty() || _settings->get_playerSettings().asksBefore(key) ? question : nullptr;
}

void GoldQuestions::answer(const Ref<PremiumDialogData>& question, bool isConfirmed) {
    const auto& key = question->autoAcceptKey;
    if (key.empty()) _log->logError(std::logic_error("PremiumDialogData dispatched without valid autoAcceptKey!"));
    if (!isConfirmed) return question->cancelCallback();
    if (key.empty() || !question->get_hasAutoAcceptValueChanged()) return question->confirm();

    _waiting = question;
    _loader->dispatch(true);
    _settings->get_playerSettings().premiumSettings[key] = question->get_canAutoAccept();
    _settings->changePremiumConfirmationSettingAndCallCallback(question->get_canAutoAccept(), key,
                                                               {this, &GoldQuestions::onChoiceStored, question});
}

void GoldQuestions::onChoiceStored(Ref<PremiumDialogData> question) {
    if (question != _waiting) return;
    _waiting = nullptr;
    _loader->dispatch(false);
    question->confirm();
}

void wireGoldQuestions(Wiring& wiring) { wiring.manager<GoldQuestions>(); }

}  // namespace korvadia
