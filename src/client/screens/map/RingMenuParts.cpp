/*
 * Builds the visible pieces of the ring menu: the buttons, the cross, the shaded ring and the
 * panel of details. The ring and the panel's contents are thrown away and built anew when new data
 * comes. The panel finds out the type of the details by casts and adds its lines for a village, a
 * town or a temple. Sizes in design pixels go through `scaled` before use.
 */
#include "screens/map/RingMenuParts.h"

#include <numbers>

#include "foundation/texts/StringUtils.h"
#include "models/map/MapElementDetailDataVo.h"
#include "stage/Image.h"
#include "ui/Kit.h"
#include "ui/frames/StageShade.h"

namespace korvadia {

namespace {

constexpr int KNOB = 92, KNOB_ICON = 60, CAPTION_WIDTH = 164;  // in design pixels
constexpr double RING_HOLE = 0.36;                             // as a part of the ring's radius
constexpr Color RING_GOLD = 0xe2b04a;

Ref<DisplayObject> squarePicture(const std::string& name, double side) {
    const auto picture = make<AssetLoadedImage>(name);
    picture->resize(side, side);
    return picture;
}

}  // namespace

RingMenuButton::RingMenuButton(const RingMenuButtonVo& action)
    : buttonVo(action),
      _caption(
          add<Label>(_gettext(action.label), "CALIBRI BOLD SMALL_TEXT MULTILINE ALIGN_CENTER WHITE_TEXT BLACK_GLOW")) {
    set_name(std::string(action.deeplinkScreenId));
    set_skin(make<AssetLoadedImage>("ringmenu_button"));
    set_skin(ButtonState::down, make<AssetLoadedImage>("ringmenu_button_down"));
    set_icon(squarePicture("ringmenu_icon_" + std::string(action.icon), scaled(KNOB_ICON)));
    resize(scaled(KNOB), scaled(KNOB));
    _caption->set_width(scaled(CAPTION_WIDTH));
    // The caption is wider than the knob, so x is negative: at a scale of 1 it is (92 - 164) / 2 =
    // -36. It starts at 88, four pixels above the knob's lower edge.
    _caption->place((scaled(KNOB) - scaled(CAPTION_WIDTH)) / 2, scaled(KNOB - 4));
}

void RingMenuButton::draw() {
    Button::draw();
    // The caption's height depends on how its text wraps, and must be known before it is read
    // below.
    _caption->validate();
    const double side = get_width(), height = _caption->get_y() + _caption->get_height();
    // Puts the pivot in the middle of knob and caption together. At a scale of 1 with a caption 40
    // high, the height is 88 + 40 = 128 and the pivot (46, 64). Truncation keeps it on whole
    // pixels.
    set_pivot(std::trunc(side / 2), std::trunc(height / 2));
    // Widens the touch area by a quarter of the knob on both sides and takes in the caption: a
    // knob of 92 reacts from -23 to 115.
    set_hitArea(Rect{-side / 4, 0, side * 1.5, height});
}

RingMenuCloseButton::RingMenuCloseButton() {
    constexpr int side = 64;
    set_skin(make<AssetLoadedImage>("ringmenu_close_button"));
    resize(scaled(side), scaled(side));
    set_pivot(scaled(side) / 2, scaled(side) / 2);
    set_touchable(false);
}

RingMenuBackground::RingMenuBackground() {
    add<StageShade>(0.55, false);
    _ring = add<Container>();
    // keeps the ring's picture loaded while `updateSegments` replaces the ring
    add<AssetLoadedImage>("ringmenu_ring")->set_visible(false);
}

void RingMenuBackground::updateSegments(Point centre, int segments, double radius) {
    _ring->removeChildren(true);
    _ring->place(centre.x, centre.y);
    // The ring reaches beyond the circle given by `radius`: 100 gives 118, and a picture 236 wide.
    const double outer = radius * 1.18;
    _ring->add(squarePicture("ringmenu_ring", 2 * outer))->place(-outer, -outer);
    // A spoke separates two segments, so a single segment has none.
    for (int i = 0; segments > 1 && i < segments; ++i) {
        auto* const spoke = _ring->add<Quad>(outer * (0.9 - RING_HOLE), scaled(2), RING_GOLD);
        // The pivot lies outside the spoke, to its left. Rotation thus turns it about the ring's
        // centre, and it reaches from 0.36 to 0.9 of the outer radius.
        spoke->set_pivot(-outer * RING_HOLE, scaled(2) / 2.0);
        // Spoke i lies half a segment after the middle of segment i. With four segments the first
        // is at 180 * (1/4 - 1/2) = -45 degrees, so the first segment is centred on the top.
        spoke->set_rotation(std::numbers::pi * ((2 * i + 1.0) / segments - 0.5));
        spoke->set_alpha(0.45);
    }
}

MapElementInfoUi::MapElementInfoUi()
    : LayoutGroup(row({.gap = scaled(20), .padding = scaled(22), .across = Align::center})) {
    set_background(ground("ringmenu_panel"));
}

void MapElementInfoUi::set_mapElementDetailData(const Ref<MapElementDetailDataVo>& details) {
    // Hides the panel for null. The loop below then removes the old children from the end until it
    // meets the background, which has to stay.
    set_visible(bool(details));
    while (_lines && childAt(numChildren() - 1) != get_background()) removeChildAt(numChildren() - 1, true);
    // The old group has just been removed, so the pointer mustn't be used again. Null also tells
    // the next call that there is nothing to clear.
    _lines = nullptr;
    if (!details) return;

    const auto village = as<FarmTownDetailDataVo>(details);
    // Added before the lines, so that the picture comes first in the row.
    if (village) add<AssetLoadedImage>(village->get_imageTexture());
    _lines = add<LayoutGroup>(column(scaled(2)));
    _lines->anchor().percentWidth(100);
    addLine(details->name, "TRAJAN LARGE_TEXT YELLOW_TEXT");

    // Details of another type show just their name.
    if (village) {
        showVillage(*village);
    } else if (const auto town = as<TownDetailDataVo>(details)) {
        addLine(town->ownerName.empty() ? _gettext("Ghost town") : town->ownerName, "BOLD WHITE_TEXT");
        addLine(town->allianceName);
        addLine(_ngettext("%s point", "%s points", town->points));
    } else if (const auto temple = as<OlympusTempleDetailVo>(details)) {
        addLine(temple->god, "BOLD WHITE_TEXT");
        addLine(temple->allianceName);
    }
}

void MapElementInfoUi::addLine(const std::string& text, const char* style) {
    // Empty text adds no label, so a player without an alliance leaves no gap.
    if (!text.empty())
        _lines->add<Label>(text, std::string("MULTILINE ALIGN_CENTER NO_GLOW ") + style)->anchor().percentWidth(100);
}

void MapElementInfoUi::showVillage(const FarmTownDetailDataVo& village) {
    // A village without a mood value shows 0%.
    addLine(_gettext("Level %1s", village.level) + "  ·  " +
            _gettext("Mood: %1s", std::to_string(village.mood.value_or(0)) + "%"));

    const FarmTownTradeData& trade = village.tradeData;
    const std::string pay = trade.get_youPayResourceTypeIconTextureName(),
                      get = trade.get_youGetResourceTypeIconTextureName();
    // The terms need both pictures and a ratio; otherwise the village shows only the line above.
    if (pay.empty() || get.empty() || !trade.tradeRatio) return;
    auto* const terms =
        _lines->add<LayoutGroup>(row({.gap = scaled(8), .along = Align::center, .across = Align::center}));
    terms->anchor().percentWidth(100);
    terms->add(squarePicture(pay, scaled(44)));
    // The 1 stands beside the resource that is paid, and the ratio, to two decimals, beside the
    // one received.
    terms->add<Label>("1 : " + StringUtils::toRoundedString(*trade.tradeRatio, 2), "BOLD WHITE_TEXT NO_GLOW");
    terms->add(squarePicture(get, scaled(44)));
}

}  // namespace korvadia
