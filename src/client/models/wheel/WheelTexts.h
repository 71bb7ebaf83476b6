/*
 * Keeps the wording of the wheel's screens in one object, so that a screen reads fields and need
 * not know the skin. The first group of fields has no defaults and differs by skin; the second
 * carries the wording that all skins share. Fields hold untranslated message ids, while the static
 * functions look up the translation when they are called and return a string of their own.
 */
#pragma once

#include "foundation/texts/Underscore.h"

namespace korvadia {

// The texts of the wheel in one skin, in English and marked by _id, and those that are the same in all skins.
struct WheelTexts {
    static const WheelTexts& current();  // for the skin in this world

    // These stay empty unless a skin sets them. The struct is an aggregate, so a positional braced
    // initializer takes them in this order, and as all have one type the compiler would not notice
    // two that were swapped.
    std::string_view eventTitle, welcomeHeadline, welcomeBody;
    std::string_view endsSoonTitle, endsSoonHeadline, endsSoonBody;
    std::string_view infoIntroTitle, infoIntroDescription;
    std::string_view infoWheelIntroDescription;
    std::string_view infoShardDescriptionHero, infoShardDescriptionNoHero;
    std::string_view rewardDescriptionHero, rewardDescriptionNoHero;

    // The views own nothing; they point at literals, which live as long as the program. A text
    // built at run time would have to outlive this object.
    std::string_view endsSoonHint = _id("Collect the prizes that wait for you before then.");
    std::string_view openCalendarButton = _id("Calendar");
    // Adjacent literals join into one message id, so the space at the end of the first part is
    // needed. Rewording an id cuts it off from its existing translations.
    std::string_view infoIntroInstruction =
        _id("Tap a door to see the wheel behind it. You can come back to every door "
            "that has been opened.");
    std::string_view infoLegendTitle = _id("The doors");
    std::string_view infoLegendDescription = _id("Each door shows how its wheel stands.");
    std::string_view infoDoorLegendCurrent = _id("You can spin");
    std::string_view infoDoorLegendItem = _id("Your prize waits");
    std::string_view infoDoorLegendActive = _id("Spin for gold");
    std::string_view infoDoorLegendUsed = _id("All is won");
    std::string_view infoWheelIntroTitle = _id("The wheel");
    std::string_view infoPercentageTitle = _id("The chances");
    std::string_view infoPercentageDescription = _id(
        "Each number says how likely you win that prize. What you have won leaves the wheel, and the chances of all "
        "others rise.");
    std::string_view infoShardTitle = _id("The shards");
    std::string_view infoRefillTitle = _id("A full wheel");
    std::string_view infoRefillDescription =
        _id("For gold you can fill a wheel anew with all its prizes. The banner below the wheel names the present "
            "price. A wheel that has been refilled holds no more shards.");
    std::string_view swipeHint = _id("Turn the wheel with a quick swipe.");
    std::string_view refillBannerText = _id("Fill the wheel with new prizes");
    std::string_view premiumHintText =
        _id("Unlock the wheel to win one of the prizes that are left, or fill it anew with all of them.");
    std::string_view premiumSpinHeadline = _id("Another spin");
    std::string_view refillConfirmationHeadline = _id("Refill the wheel");

    // The price selects the plural form. Both English forms are alike because "gold" does not
    // change, but a translation may need several.
    static std::string premiumSpinConfirmation(int price) {
        return _ngettext("Do you want to unlock another spin for %s gold?",
                         "Do you want to unlock another spin for %s gold?", price);
    }
    static std::string premiumRefillConfirmation(int cost) {
        return _ngettext("Do you want to refill the wheel for %s gold?", "Do you want to refill the wheel for %s gold?",
                         cost);
    }
    static std::string settingSpinConfitmation() { return _gettext("Buy another spin of the wheel"); }
    static std::string settingRefillConfirmation() { return _gettext("Refill the wheel"); }
};

}  // namespace korvadia
