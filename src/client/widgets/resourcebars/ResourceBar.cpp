/*
 * Shows a resource's amount against its maximum, as figures above a bar with a second value for
 * what is under way. Setters record values, and the next draw calls the virtual refreshData to
 * write them into the labels and the bar. The storage variant extends this with a countdown to the
 * full warehouse, driven by heartbeats, and a mark on the bar at the safe amount. That mark is
 * placed by hand after the layout, since it depends on the bar's final bounds.
 */
#include "widgets/resourcebars/ResourceBar.h"

#include <algorithm>
#include <cmath>

#include "device/Uptime.h"
#include "foundation/dates/DateUtils.h"
#include "stage/Image.h"
#include "ui/Kit.h"
#include "ui/bars/ProgressBarWithDualBar.h"
#include "ui/text/TextFormatPool.h"
#include "ui/times/HeartbeatMediators.h"

namespace korvadia {

namespace {

constexpr Color ON_ITS_WAY = 0x2C6215;

TextRenderer* addFigure(LayoutGroup& line, Color color) {
    auto* const label = line.add<TextRenderer>();
    label->set_textFormat(TextFormatPool::getCalibriBoldText(TextAlign::left, color));
    return label;
}

}  // namespace

ResourceBar::ResourceBar(std::string resourceType, const char* icon, std::string caption, const char* barStyle,
                         Color color)
    : LayoutGroup(row({.gap = scaled(14), .padding = {scaled(6), 0}, .across = Align::center})),
      _resourceType(std::move(resourceType)) {
    add<AssetLoadedImage>(icon);
    _lines = add<LayoutGroup>(column({.gap = scaled(2), .across = Align::stretch}));
    _lines->anchor().percentWidth(100);

    auto& top = *_lines->add<LayoutGroup>(row(scaled(6)));
    auto* const name = addFigure(top, color);
    name->set_text(std::move(caption));
    name->anchor().percentWidth(100);
    _amountLabel = addFigure(top, TextFormatPool::INK);
    _offsetLabel = addFigure(top, ON_ITS_WAY);
    _maximumLabel = addFigure(top, TextFormatPool::INK);
    _bar = _lines->add<ProgressBarWithDualBar>(barStyle);
}

void ResourceBar::colorAmount(Color color) {
    _amountLabel->set_textFormat(TextFormatPool::getCalibriBoldText(TextAlign::left, color));
}

void ResourceBar::refreshData() {
    _amountLabel->set_text(std::to_string(_currentAmount));
    _offsetLabel->set_text("+" + std::to_string(_offset));
    _offsetLabel->set_visible(_offset > 0);
    // Hidden alone, the label would still take up room between the amount and the maximum.
    _offsetLabel->set_includeInLayout(_offset > 0);
    _maximumLabel->set_text("/ " + std::to_string(_maximumAmount));
    _bar->set_maximum(_maximumAmount);
    _bar->set_value(_currentAmount);
    // The second value is a total, not the offset itself: 300 with 200 under way gives 500. A
    // negative offset counts as none, and the sum is made in double so that it can't overflow an
    // int.
    _bar->set_altValue(static_cast<double>(_currentAmount) + std::max(0, _offset));
}

void ResourceBar::draw() {
    if (isInvalid(DATA)) refreshData();
    LayoutGroup::draw();
}

StorageResourceBar::StorageResourceBar(std::string resourceType, const char* icon, std::string caption,
                                       const char* barStyle, Color color)
    : ResourceBar(std::move(resourceType), icon, std::move(caption), barStyle, color),
      _safeMark(add<Quad>(std::max(2, scaled(4)), 1, TextFormatPool::BEIGE)),
      _times(_lines->add<LayoutGroup>(row(scaled(10)))),
      _countdownLabel(_times->add<Label>("", "SMALL_TEXT NO_GLOW")),
      _momentLabel(_times->add<Label>("", "SMALL_TEXT NO_GLOW ALIGN_RIGHT")) {
    // The mark is a child of the row but lies over the bar, so the row must not give it a place of
    // its own.
    _safeMark->set_includeInLayout(false);
    _momentLabel->anchor().percentWidth(100);
}

void StorageResourceBar::set_countdown(int seconds) {
    // The end is kept on the uptime clock, so setting the same number of seconds again still
    // starts them afresh. The factor is a double, as an int product would overflow after some 24
    // days.
    _countdownEndMs = static_cast<double>(uptime()) + seconds * 1000.0;
    change(_countdown, seconds);
}

void StorageResourceBar::onHeartbeat(double) {
    // Computed from the end instead of counted down, so late or missed heartbeats add no error.
    // With the end at 140000 ms and the uptime at 61400 ms, 78.6 is rounded to 79. Past the end it
    // stays at 0.
    change(_countdown, std::max(0, boundedInt(std::round((_countdownEndMs - static_cast<double>(uptime())) / 1000))));
}

// A hidden time keeps its room.
void StorageResourceBar::refreshData() {
    ResourceBar::refreshData();
    // With a maximum of 0, as before the first data, this is true as well; the test for the colour
    // excludes that case, so an empty bar does not turn red.
    const bool isFull = get_currentAmount() >= get_maximumAmount();
    colorAmount(isFull && get_maximumAmount() > 0 ? TextFormatPool::DARK_RED : TextFormatPool::INK);
    _times->set_visible(!isFull && _countdown > 0);
    _countdownLabel->set_text(
        _gettext("Full in %1s", DateUtils::convertSecondsToFormattedString(std::max(0, _countdown))));
    _momentLabel->set_text(_timestamp > 0 ? DateUtils::getColloquialDate(_timestamp) : " ");
}

void StorageResourceBar::draw() {
    ResourceBar::draw();
    _safeMark->set_visible(_safeValue > 0 && get_maximumAmount() > 0);
    if (!_safeMark->get_visible()) return;
    // The bar's bounds are read below, so the column must have been laid out by then.
    _lines->validate();
    const Insets& rim = _bar->get_padding();
    const Rect bar = _bar->boundsIn(this);
    // A safe amount above the maximum puts the mark at the end of the bar. The cast avoids an
    // integer division, which would give 0 for each smaller amount.
    const double share = std::min(1.0, static_cast<double>(_safeValue) / get_maximumAmount());
    // The way the mark's left edge can travel inside the rim. For a bar 208 wide, with rims of 2
    // and a mark of 4, it is 200; a share of 0.3 puts the mark 60 behind the left rim, and a share
    // of 1 makes it end at the right one.
    const double length = bar.width - rim.left - rim.right - _safeMark->get_width();
    _safeMark->place(std::round(bar.x + rim.left + share * length), bar.y + rim.top);
    _safeMark->set_height(bar.height - rim.top - rim.bottom);
}

void wireResourceBars(Wiring& wiring) {
    wiring.mediator<StorageResourceBar, ExtendedHeartbeatMediator, IHeartbeatClient>();
}

}  // namespace korvadia
