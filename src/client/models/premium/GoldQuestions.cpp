/*
 * Leads a purchase from the question to the payment. ask() shows a question that can be made anew,
 * dialogFor() decides which dialog appears, and answer() takes the player's reply. A confirmed
 * question goes to order(), which fetches the news, and onNews() then confirms the purchase, asks
 * again or gives up. If the player changed his choice about being asked, answer() stores it first
 * and onChoiceStored() continues with the order.
 */
#include "models/premium/GoldQuestions.h"

#include <stdexcept>

#include "foundation/Wiring.h"
#include "foundation/texts/Underscore.h"
#include "messages/LogErrorSignals.h"
#include "messages/ShowDialogSignal.h"
#include "messages/TextLinkFollowedSignal.h"
#include "messages/ToastNotificationSignal.h"
#include "messages/ViewStates.h"
#include "models/player/PlayerSettingsModel.h"
#include "models/premium/PlayerLedgerModel.h"
#include "server/sync/RemoteNotificationModel.h"

namespace korvadia {

// If `make` returns null, there is nothing to offer and no dialog is shown. The function is kept
// in the question, so it must stay callable until the order is settled.
void GoldQuestions::ask(const std::function<Ref<PremiumDialogData>()>& make, bool isAlwaysAsked) {
    const auto question = make();
    if (!question) return;
    question->isAlwaysAsked = isAlwaysAsked;
    question->makeAnew = make;
    // Captures a plain reference, as the function is stored in the question itself: a counted
    // reference would keep the question alive forever. The offer is still due if both price and
    // text are the same, so a price that went from 50 to 60 makes it fail.
    question->isDue = [&asked = *question] {
        const auto now = asked.makeAnew();
        return now && now->goldAmount == asked.goldAmount && now->copytext == asked.copytext;
    };
    _showDialog->dispatch(question);
}

// The gold is checked first, so even a player who doesn't want to be asked gets the offer to buy
// gold when he has too little.
Ref<DialogData> GoldQuestions::dialogFor(const Ref<PremiumDialogData>& question) {
    if (_ledger->get_gold() < question->goldAmount) {
        const auto offer = make<DialogData>(
            _gettext("Replenish gold supply"),
            _gettext(
                "Sorry, you don't have enough gold! Please replenish your gold supply to use this premium feature. "),
            Callable<>(this, [this, page = question->page] {
                _navigation->to(ViewStates::BUY_GOLD_VIEW);
                _linkFollowed->dispatch(page);
            }));
        offer->confirmText = _gettext("Buy gold now!");
        // Declining the offer runs the same callback as declining the question, so the screen that
        // asked is told either way.
        offer->cancelCallback = question->cancelCallback;
        return offer;
    }
    const auto& key = question->autoAcceptKey;
    return question->isAlwaysAsked || key.empty() || _settings->get_playerSettings().asksBefore(key) ? question
                                                                                                     : nullptr;
}

void GoldQuestions::answer(const Ref<PremiumDialogData>& question, bool isConfirmed) {
    const auto& key = question->autoAcceptKey;
    if (key.empty()) _log->logError(std::logic_error("PremiumDialogData dispatched without valid autoAcceptKey!"));
    if (!isConfirmed) return question->cancelCallback();
    if (key.empty() || !question->get_hasAutoAcceptValueChanged()) return order(question);

    // Remembers which question waits for its choice to be stored. The setting is changed locally
    // at once, before the server has answered.
    _chosen = question;
    _settings->get_playerSettings().premiumSettings[key] = question->get_canAutoAccept();
    _waiting.ask([&] {
        _settings->changePremiumConfirmationSettingAndCallCallback(question->get_canAutoAccept(), key,
                                                                   {this, &GoldQuestions::onChoiceStored, question});
    });
}

void GoldQuestions::onChoiceStored(Ref<PremiumDialogData> question) {
    // A late answer is dropped if reset() was called or another question was chosen meanwhile.
    // Otherwise gold could be spent for a question that is no longer current.
    if (question != _chosen) return;
    _chosen = nullptr;
    order(question);
}

void GoldQuestions::order(const Ref<PremiumDialogData>& question) {
    const Callable<> onNews(this, &GoldQuestions::onNews, question);
    question->readAhead ? question->readAhead(onNews) : _news->fetchAhead(onNews);
}

void GoldQuestions::onNews(Ref<PremiumDialogData> question) {
    if (!question->callback) return;  // the news have closed the screen that asked
    // A question without isDue counts as unchanged. The gold is compared again here because the
    // news may have lowered it; if it no longer suffices, the question is dispatched once more
    // instead of confirmed.
    if (!question->isDue || question->isDue())
        return _ledger->get_gold() < question->goldAmount ? _showDialog->dispatch(question) : question->confirm();
    question->cancelCallback();
    // The old question is cancelled before the new one is asked. Passing true shows the new price
    // even to a player who has switched such questions off.
    if (question->makeAnew && question->makeAnew()) return ask(question->makeAnew, true);
    _toast->dispatch(_gettext("This has changed in the meantime. No more gold has been spent."), true);
}

void wireGoldQuestions(Wiring& wiring) { wiring.manager<GoldQuestions>(); }

}  // namespace korvadia
