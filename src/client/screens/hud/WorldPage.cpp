/*
 * Lists the player's towns as cards with their stocks, and offers a button to leave the world.
 * showTowns rebuilds the cards when the set of towns changes, while refreshStocks rewrites the
 * labels of the existing ones. The cards hold references to their TownVo, so a refresh reads the
 * current numbers without being handed new data.
 */
#include "screens/hud/WorldPage.h"

#include "assets/AssetLoadedImage.h"
#include "assets/AssetLoadedScale3Image.h"
#include "controls/ScrollContainer.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/texts/Underscore.h"
#include "models/town/TownVo.h"
#include "ui/buttons/KorvaButton.h"
#include "ui/frames/Scale9ImageWithFrame.h"
#include "ui/text/Label.h"
#include "ui/text/TitleWithOrnamentalLine.h"

namespace korvadia {

TownCard::TownCard(Ref<TownVo> town)
    : LayoutGroup(column({.gap = scaled(12), .padding = scaled(24), .across = Align::stretch})),
      _town(std::move(town)) {}

void TownCard::initialize() {
    set_background(ground("new_dialog_bg", "frame"));
    auto* const title = add<TitleWithOrnamentalLine>("HEADER_TEXT TRAJAN BROWN_TEXT");
    title->set_text(_town->name);
    title->set_gap(scaled(4));
    auto* const stocks = add<LayoutGroup>(row({.gap = scaled(6), .across = Align::center, .isDistributed = true}));
    // The order has to match Resource::ALL, because refresh pairs labels and resource types by
    // index.
    for (const char* icon : {"icon_wood", "icon_stone", "icon_iron"}) {
        auto* const stock = stocks->add<LayoutGroup>(column({.gap = scaled(2), .across = Align::center}));
        stock->add<AssetLoadedImage>(icon);
        _amounts.push_back(stock->add<Label>("", "CALIBRI BOLD LARGE_TEXT NO_GLOW"));
        _gains.push_back(stock->add<Label>("", "CALIBRI SMALL_TEXT DARK_GREEN_TEXT NO_GLOW"));
    }
    refresh();
}

// Before initialize has filled the label lists the loop has nothing to do, so an early call
// changes nothing.
void TownCard::refresh() {
    for (std::size_t i = 0; i < _amounts.size(); ++i) {
        const auto type = Resource::ALL[i];
        const int amount = _town->resources->getResourceAmount(type);
        _amounts[i]->set_text(std::to_string(amount));
        // Reaching the limit counts as full: with storage for 1000, an amount of 1000 shows the
        // warehouse text and 999 still shows the hourly gain.
        _gains[i]->set_text(amount >= _town->storage
                                ? _gettext("The warehouse is full")
                                : _gettext("+%1s per hour", _town->productionPerHour->getResourceAmount(type)));
    }
}

WorldPage::WorldPage() : LayoutGroup(make<AnchorLayout>()) {}

void WorldPage::initialize() {
    auto* const bar = add<AssetLoadedScale3Image>("overlay_title_bar");
    bar->anchor().sides(0).top(0);
    auto* const title = add<Label>(_gettext("Your towns"), Label::TITLE_TEXT_STYLE);
    title->anchor().centerX().top(scaled(24));
    auto* const leaving = add<KorvaButton>(_gettext("Leave world"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    leaving->anchor().centerX().bottom(scaled(24));
    leaving->on(TRIGGERED, this, &WorldPage::leave);
    _list = add<ScrollContainer>();
    // The list fills the space between bar and button, so both have to exist before it is anchored
    // to them.
    _list->anchor().sides(scaled(24)).top(scaled(16), bar).bottom(scaled(16), leaving);
    _list->set_layout(column({.gap = scaled(20), .across = Align::stretch}));
}

// Needs the list that initialize creates. The pointers in _cards belong to the removed children,
// so they are cleared along with them, before refreshStocks can use them again.
void WorldPage::showTowns(const std::vector<Ref<TownVo>>& towns) {
    _list->removeChildren(true);
    _cards.clear();
    for (auto& town : towns) _cards.push_back(_list->add<TownCard>(town));
}

void WorldPage::refreshStocks() {
    for (auto* card : _cards) card->refresh();
}

}  // namespace korvadia
