/*
 * Shows the side bar icon for an offer, first plain and then with a countdown and a glow, and
 * below it a frame with two hero tabs. Both tabs come from one function that varies background,
 * coins and hero picture.
 */
#include "models/happenings/ILargeIconHappening.h"
#include "playtest/gallery/GalleryPage.h"
#include "widgets/sidebar/ButtonWithCountdown.h"
#include "widgets/tabs/DualTabFrame.h"

namespace korvadia {

namespace {

Ref<TabFrameContent> someHeroTab(const char* background, const char* coins, const char* hero) {
    auto tab = make<TabFrameContent>();
    tab->tabTitles = {"Anysia", "Atalanta"};
    tab->backgroundTextureId = background;
    tab->buttonLabel = "100";
    tab->buttonIconTextureId = coins;
    tab->buttonPaddingTop = tab->buttonPaddingBottom = scaledDown(-23);
    // This is a factory: the view is built when the frame calls it. It holds only the character
    // pointer, so `hero` must be a string that lasts, such as the literals used below.
    tab->viewableContentClass = [hero] {
        auto view = make<LayoutGroup>();
        view->add<AssetLoadedImage>(hero);
        return view;
    };
    return tab;
}

}  // namespace

void showOffers(GalleryPage& page) {
    auto* icons = page.darkPart("Side bar", row({.gap = scaled(50), .padding = scaled(10), .along = Align::center}));
    icons->add<ButtonWithCountdown>()->set_iconTextureData(make<IconTextureVo>("cash_offer_icon"));
    auto* ending = icons->add<ButtonWithCountdown>();
    ending->set_iconTextureData(make<IconTextureVo>("cash_offer_icon"));
    ending->set_countdownVisibility(true);
    // The time is a fixed text; nothing here counts it down.
    ending->updateCountdown("23h 59m");
    ending->startGlow();

    page.darkPart("Two tabs", row({.along = Align::center}))
        ->add<DualTabFrame>()
        ->set_data({someHeroTab("decision_frame_1", "coins_of_wisdom", "90x90_anysia"),
                    someHeroTab("decision_frame_2", "coins_of_war", "90x90_atalanta")});
}

}  // namespace korvadia
