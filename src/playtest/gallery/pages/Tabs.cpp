/*
 * Shows a tab bar with page marks that follow it, a strip of units that snaps to the chosen one,
 * and some paper backgrounds. In both controls a selection travels as an event that carries the
 * element, and the listener acts on that element.
 */
#include "playtest/gallery/GalleryPage.h"
#include "ui/frames/Scale3TiledImageContainer.h"
#include "ui/frames/SimpleBackground.h"
#include "ui/tabs/TabBar.h"

namespace korvadia {

namespace {

class SpellElement : public BaseSnapElement {
public:
    explicit SpellElement(const char* picture) {
        add<AssetLoadedImage>(picture)->resize(scaled(90), scaled(90));
        // The button covers the picture and takes the click. It then sends the event on with the
        // whole element, not the button, as its content.
        auto* const button = add<Button>("invisibleButton");
        button->resize(scaled(90), scaled(90));
        button->on(TRIGGERED, this, [this] { bubble(TRIGGERED, this); });
    }

private:
    void updateStyles() override { set_alpha(get_isSelected() ? 1 : 0.6); }
};

}  // namespace

void showTabs(GalleryPage& page) {
    auto* const tabs = page.part("The tabs of a holder", column({.gap = scaled(10), .across = Align::center}));
    auto* const bar = tabs->add<TabBar>();
    auto* const marks = tabs->add<PageIndicator>();
    bar->anchor().percentWidth(100);
    bar->set_width(scaled(560));
    bar->set_data({{"a", "Recruit"}, {"b", "Queue"}, {"c", "Troops in town"}, {"d", "Abroad"}});
    // Connected before the first tab is selected below; otherwise the marks would miss that
    // selection and not point to "Queue".
    bar->on(TabBar::SELECTED_ELEMENT, marks,
            [marks](BaseSnapElement& tab) { marks->set_selectedIndex(static_cast<TabBarElement&>(tab).pageIndex); });
    // Must match the four tabs above, as their page index selects a mark.
    marks->set_pageCount(4);
    bar->setSelectedScreenID("b");

    auto* const strip = page.part("A strip that snaps")->add<BaseSnapToElementScroller>();
    strip->set_xGap(scaled(20));
    strip->addSnapIndicator(make<BaseSnapToElementIndicator>());
    for (const char* unit : {"sword", "slinger", "archer", "hoplite"}) strip->addSnapElement(make<SpellElement>(unit));
    // The event carries a general reference. The result of the cast is dereferenced at once, so
    // only snap elements may send this event.
    strip->on(TRIGGERED, strip,
              [strip](Ref<Counted> element) { strip->set_selectedElement(*as<BaseSnapElement>(element)); });
    strip->set_selectedElement(*strip->elementAt(1));

    auto* const papers = page.part("Papers and a ribbon", column({.gap = scaled(36), .across = Align::center}));
    papers->add<SimpleBackground>()->resize(scaled(500), scaled(100));
    auto* const sheet = papers->add<BackgroundWithBorder>();
    sheet->resize(scaled(500), scaled(100));
    sheet->set_showTopBottomOrnaments(true);
    papers->add<Scale3TiledImageContainer>()->set_width(scaled(450));
}

}  // namespace korvadia
