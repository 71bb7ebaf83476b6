/*
 * Builds the two dialogs of the gold exchange: one sets the player's order against the present
 * offer, the other explains the rules. A data object makes its dialog in createDialog, and the
 * dialog reads that object back through data<...>(), so the two types of a pair have to match.
 * Both dialogs fill themselves in addComponents, after FlexibleDialog has added its own parts, and
 * stack their content from top to bottom above the buttons. The order of the calls there is
 * therefore the order on the screen.
 */
#include "screens/market/PremiumExchangeDialogs.h"

#include "foundation/texts/StringHelper.h"
#include "models/trade/PremiumExchangeModel.h"
#include "ui/Kit.h"
#include "ui/dialogs/FlexibleDialog.h"
#include "ui/dialogs/FlexibleDialogMediator.h"

namespace korvadia {

// Shows what the player has ordered, and below it the exchange's present offer.
class PremiumExchangeRatesDialog : public FlexibleDialog {
    void addComponents() override {
        FlexibleDialog::addComponents();
        // The strings are used by reference from the dialog's data and are already formatted, so
        // nothing is calculated here.
        const PremiumExchangeRatesData& rates = data<PremiumExchangeRatesDialogData>().ratesData;
        const bool isBuying = rates.offerType == PremiumExchangeOrder::BUY, haveChanged = rates.haveRatesChanged;
        // The icon name is put together from the resource's id: an offerResource of "wood" gives
        // "main_resource_wood_icon". A new resource needs an image named in this way.
        const std::string resource = "main_resource_" + rates.offerResource + "_icon",
                          action = isBuying ? _gettext("Buy") : _gettext("Sell");
        // Only the player's own order turns red when the rates have changed. The new offer below
        // it stays black, so the outdated figures stand out.
        const std::string ordered = haveChanged ? "RED_TEXT" : "BLACK_TEXT";

        // Adds one deal as a title, a line such as "Buy [icon] 500 for [gold] 12", and a rule
        // below it. The amount is in resources and the gold is the price, whether the player buys
        // or sells. The lambda captures by reference, so it must not be kept beyond this method.
        const auto addDeal = [&](const std::string& title, const std::string& amount, const std::string& gold,
                                 const std::string& colour) {
            addTitle(title, colour);
            auto* const deal = addLine();
            deal->add<Label>(action, colour);
            addAmount(*deal, resource, amount, colour);
            deal->add<Label>(_gettext("for "), colour);
            addAmount(*deal, "gold_button_icon", gold, colour);
            addAboveButtons(make<AssetLoadedScale3Image>("subscreen_h_line"));
        };
        addDeal(_gettext("Your order"), rates.offerAmount, rates.offerCost, ordered);
        // With unchanged rates this is the match for the order, so only the title tells the two
        // cases apart; the figures come from the current values either way.
        addDeal(haveChanged ? _gettext("New rates") : _gettext("Best match"), rates.currentAmount, rates.currentCost,
                "BLACK_TEXT");
        addTitle(_gettext("Trade duration"), "BLACK_TEXT");
        addLine()->add<Label>(rates.tradesDuration, "BLACK_TEXT");
        addTitle(_gettext("Trade cost"), "BLACK_TEXT");
        // The cost is what the player hands over: gold when buying, resources when selling. For
        // 500 wood against 12 gold, a buyer sees 12 with the gold icon and a seller sees 500 with
        // the wood icon. Icon and amount depend on the same condition and must change together.
        addAmount(*addLine(), isBuying ? "gold_button_icon" : resource,
                  isBuying ? rates.currentCost : rates.currentAmount, "BLACK_TEXT");
        if (haveChanged)
            addAboveButtons(
                make<Label>(_gettext("Warning! The rates have changed!"), "MULTILINE ALIGN_CENTER RED_TEXT"));
    }

    // The colour is a style name that is appended to the others, so it has to be separated by the
    // space in the text before it.
    void addTitle(const std::string& text, const std::string& colour) {
        addAboveButtons(make<Label>(text, "BOLD ALIGN_CENTER " + colour));
    }
    // Returns the new row so that the caller can fill it after it has been placed. The dialog
    // holds the row; callers use the pointer only to add to it.
    LayoutGroup* addLine() {
        return addAboveButtons(
            make<LayoutGroup>(row({.gap = scaled(10), .along = Align::center, .across = Align::center})));
    }
    static void addAmount(LayoutGroup& line, const std::string& icon, const std::string& amount,
                          const std::string& colour) {
        line.add<AssetLoadedImage>(icon);
        line.add<Label>(amount, colour);
    }
};

Ref<LayoutableDialog> PremiumExchangeRatesDialogData::createDialog() const {
    return make<PremiumExchangeRatesDialog>();
}

// Shows the rules as one long text in a single label, with the delivery time filled in from the
// data.
class PremiumExchangeRulesDialog : public FlexibleDialog {
    void initialize() override {
        FlexibleDialog::initialize();
        _buttonContainer->removeChildren(true);  // the cross in the corner is enough to close the dialog
    }
    void addComponents() override {
        FlexibleDialog::addComponents();
        // Puts a blank line before the chapter and its title in bold on a line of its own. The
        // first sentence of the text is joined without it, as it has no title.
        const auto chapter = [](const std::string& title, const std::string& text) {
            return "\n\n" + StringHelper::toBold(title) + "\n" + text;
        };
        // Each passage is translated by itself and joined afterwards, so a change to one English
        // passage affects the translation of that passage alone. The delivery time takes the place
        // of %1s.
        const Markup text =
            _gettext("Use the Gold Exchange to trade gold for resources and vice versa.") +
            chapter(_gettext("Exchange stock and capacity"),
                    _gettext("There is one Gold Exchange for every ocean. Every Exchange has its own capacity, "
                             "indicating how many resources of each type it can hold. An Exchange's current stock and "
                             "its capacity will determine the current rate for trading. Resources are traded at lower "
                             "rates when the stock is full and high rates when it is low. When an Exchange's stock is "
                             "full, no more resources of that type may be sold to it. When an exchange's stock is "
                             "empty, no more resources of that type can be bought from it.")) +
            chapter(_gettext("Placing a trade order"),
                    _gettext("You can enter trade orders into the desired resource field and see an estimate of how "
                             "much it is worth, based on the resources' current rates. To purchase use the \"Buy "
                             "resources\" tab, and to sell use the \"Sell resources\" tab.")) +
            chapter(
                _gettext("Confirming a trade order"),
                _gettext("When you are satisfied with the price and amount of resources click the \"Find best rates\" "
                         "button, the Exchange will suggest a trade to you, with matched values rounded to the nearest "
                         "full gold coin. When you accept this offer, the resources will be transferred between you "
                         "and the Exchange. Buying resources from the exchange will require your city's trade capacity "
                         "to send the Gold. Selling resources to the exchange will require your city's trade capacity "
                         "to send the resources. In both cases the delivery time will be %1s.",
                         data<PremiumExchangeRulesDialogData>().tradeDuration)) +
            chapter(_gettext("Taxation and growth"),
                    _gettext("When buying resources from the Exchange, a small portion of the proceeds will be put "
                             "aside automatically to increase its capacity for the traded resource. Each day, "
                             "Exchanges on other continents will also shift around capacity and stock to mitigate "
                             "differences in their trading rates."));
        // The label starts empty because the text carries markup for its bold titles and so has to
        // go in through set_markup, not as plain text.
        addAboveButtons(make<Label>("", "MULTILINE ALIGN_LEFT"))->set_markup(text);
    }
};

// Within the initializer, tradeDuration in the brackets is the parameter and the one before them
// is the member. The member is const, so the duration is fixed once the data exists.
PremiumExchangeRulesDialogData::PremiumExchangeRulesDialogData(std::string tradeDuration)
    : DialogData(_gettext("Exchange rules"), ""), tradeDuration(std::move(tradeDuration)) {
    isConfirmShown = false;
}

Ref<LayoutableDialog> PremiumExchangeRulesDialogData::createDialog() const {
    return make<PremiumExchangeRulesDialog>();
}

// Both dialogs share one mediator class, as neither needs handling of its own beyond that of a
// flexible dialog.
void wirePremiumExchangeDialogs(Wiring& wiring) {
    wiring.mediator<PremiumExchangeRatesDialog, FlexibleDialogMediator, LayoutableDialog>();
    wiring.mediator<PremiumExchangeRulesDialog, FlexibleDialogMediator, LayoutableDialog>();
}

}  // namespace korvadia
