#pragma once

#include "messages/DialogData.h"
#include "messages/NavigationObject.h"
#include "ui/dialogs/GoldSpending.h"

namespace korvadia {

// Asks before gold is spent. The key names the kind of spending, for which the player may decide not to be asked again.
struct PremiumDialogData : DialogData {
    explicit PremiumDialogData(std::string autoAcceptKey, std::string headline = {}, std::string copytext = {},
                               Callable<> callback = {})
        : DialogData(std::move(headline), std::move(copytext), std::move(callback)),
          autoAcceptKey(std::move(autoAcceptKey)) {}
    Ref<LayoutableDialog> createDialog() const override;

    // Whether the player is asked about such spending in future, despite the name. Only valid after he has chosen that.
    bool get_canAutoAccept() const { return _canAutoAccept; }
    void set_canAutoAccept(bool isAsked) {
        _canAutoAccept = isAsked;
        _hasAutoAcceptValueChanged = true;
    }
    bool get_hasAutoAcceptValueChanged() const { return _hasAutoAcceptValueChanged; }

    int goldAmount = 0;  // the price
    bool isAlwaysAsked = false;
    // the page to which the shop leads back if the player lacks the gold; null: the open page
    Ref<NavigationChain> page;
    // makes the question again from the present state; null: there is nothing to buy any more
    std::function<Ref<PremiumDialogData>()> makeAnew;
    // reads the present state from the server, and then calls the function that it is given; empty: the news tell
    // enough
    Callable<Callable<>> readAhead;
    std::string autoAcceptKey;
    std::string autoAcceptLabel;  // empty: the dialog's own

private:
    bool _canAutoAccept = false, _hasAutoAcceptValueChanged = false;
};

}  // namespace korvadia
