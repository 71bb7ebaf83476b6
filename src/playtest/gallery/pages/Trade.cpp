/*
 * Shows the widgets of trading with fixed sample values, one part of the page for each theme, from
 * exchange rates to offers. The values are picked around limits, such as a ratio just above the
 * highest valid one, so that ordinary and exceptional states stand side by side. addExchange
 * builds both directions of an exchange from one flag.
 */
#include "playtest/gallery/GalleryPage.h"
#include "ui/choices/CheckboxWithDescription.h"
#include "ui/choices/ToggleGroupWithHeadline.h"
#include "widgets/amounts/ExchangeRate.h"
#include "widgets/trade/CapacityDisplay.h"
#include "widgets/trade/MarketResource.h"
#include "widgets/trade/OfferInfoDisplay.h"
#include "widgets/trade/TradeRatioDisplay.h"
#include "widgets/trade/TransportCapacityDisplay.h"

namespace korvadia {

namespace {

// The flag changes three things together: true puts the paying side on the left, with arrows and a
// ratio of 1.25; false puts it on the right, without arrows and with 0.4.
void addExchange(LayoutGroup& part, bool isPayLeft) {
    auto* exchange = part.add<ExchangeRate>();
    exchange->set_youPaySelectionTexture("wood_90x90");
    exchange->set_youGetSelectionTexture("iron_90x90");
    exchange->set_isYouPayOnLeftSide(isPayLeft);
    exchange->set_showArrows(isPayLeft);
    exchange->set_gap(scaledDown(-42));
    exchange->set_fixedRatio(isPayLeft ? 1.25 : 0.4);
    exchange->get_youGetAmountSelection().set_value(1200);
    // Comes last because it needs both the ratio and the amount of 1200 to be set.
    exchange->updateAmountAccordingToRatio();
}

}  // namespace

void showTrade(GalleryPage& page) {
    auto* exchanges = page.darkPart("Exchange", column({.gap = scaled(20), .across = Align::center}));
    for (const bool isPayLeft : {true, false}) addExchange(*exchanges, isPayLeft);

    auto* ratios = page.part("Ratios", row({.gap = scaled(16), .across = Align::end, .isDistributed = true}));
    ratios->add<TradeRatioDisplay>()->setTradeRatio(1, 1.333);
    auto* invalid = ratios->add<TradeRatioDisplay>(true, false);
    // The limit is set before the ratio, and 3.004 lies only just above it.
    invalid->set_maxValidRatioFactor(3);
    invalid->setTradeRatio(3.004);
    ratios->add<TradeRatioDisplay>()->setTradeRatioNotAvailable();

    auto* ships = page.part("Transport");
    // With 300 of 400 available, 120 fits, while 350 exceeds what is available but not the
    // maximum.
    for (const int used : {120, 350}) {
        auto* capacity = ships->add<TransportCapacityDisplay>();
        capacity->set_maxCapacity(400);
        capacity->set_availableCapacity(300);
        capacity->set_usedCapacity(used);
    }

    auto* market = page.part("Market");
    auto* free = market->add<CapacityDisplay>();
    free->setCapacities(1500, 2000);
    // Even on top of the 1500, these 400 would end at 1900 and so below 2000.
    free->set_secondFillValue(400);
    for (const char* type : {"wood", "stone", "iron", "gold"}) {
        auto* resource = market->add<MarketResource>();
        resource->set_resourceType(type);
        resource->set_amount(1200);
    }

    auto* offers = page.part("Offers", column({.gap = scaled(40), .across = Align::stretch}));
    auto* offer = offers->add<OfferInfoDisplay>();
    offer->set_creationDate("Heute um 14:05");
    offer->set_townName("Thessaloniki-Nordwestbefestigung");
    offer->set_maxDeliveryTime("1:30:00");
    offer->set_visibleFor(2);
    auto* visibility = offers->add<ToggleGroupWithHeadline>(4);
    // The labels come from OfferInfoDisplay, so the toggles and the offer above use the same
    // words.
    visibility->set_toggleLabels(OfferInfoDisplay::visibilityTexts());
    visibility->set_disabledButtonIndices({1, 2});
    offers->add<CheckboxWithDescription>("Nur die aktive Stadt", CheckboxWithDescription::BACKGROUND_BOX);
    offers->add<CheckboxWithDescription>("Zeige auch die Angebote, die nur die Mitglieder deiner Allianz sehen können")
        ->set_isCheckboxSelected(true);
}

}  // namespace korvadia
