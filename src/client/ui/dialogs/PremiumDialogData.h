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

    // Whether the player wants to be asked again. Has a meaning only once he has said so.
    bool get_canAutoAccept() const { return _canAutoAccept; }
    void set_canAutoAccept(bool isAsked) {
        _canAutoAccept = isAsked;
        _hasAutoAcceptValueChanged = true;
    }
    bool get_hasAutoAcceptValueChanged() const { return _hasAutoAcceptValueChanged; }

    int goldAmount = 0;  // the price
    bool isAlwaysAsked = false;
    Ref<NavigationChain> page;  // to which the shop leads back, if he lacks the gold; none: the open one
    std::function<Ref<PremiumDialogData>()> makeAnew;  // as things stand by then; none: there is nothing to buy
    Callable<Callable<>> readAhead;                    // what no news tell of, before the order goes out
    std::string autoAcceptKey;
    std::string autoAcceptLabel;  // empty: the dialog's own

private:
    bool _canAutoAccept = false, _hasAutoAcceptValueChanged = false;
};

}  // namespace korvadia
