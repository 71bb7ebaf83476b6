/*
 * Fills and lays out the row of one trade and keeps its countdown running. show() takes over the
 * trade's data, the heartbeat refreshes only the time, and updateLayout() places the parts by
 * hand. The direction stored by show() decides the arrow's picture and side and whether the cancel
 * button may appear; the button in turn limits the width of the town's name. The wiring at the end
 * gives both row types a mediator for the heartbeat.
 */
#include "screens/activities/TradesListItemRenderer.h"

#include "foundation/dates/DateUtils.h"
#include "foundation/texts/StringCropper.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/times/ConstructionTime.h"
#include "ui/times/HeartbeatMediators.h"
#include "widgets/resources/ResourcesUi.h"

namespace korvadia {

TradesListItemRenderer::TradesListItemRenderer(std::string resourcesStyle)
    : _icon(add<ImageWithBorder>("icon_report_trade")),
      _countdown(add<ConstructionTime>("barracks-construction-time")),
      _amounts(add<ResourcesUi>(std::move(resourcesStyle), false, false)) {
    _icon->set_squareLength(scaled(76));
    _amounts->set_centerIconContainer(false);
    _amounts->set_touchable(false);
    _line->set_alpha(0.8);
    _cancelButton->set_name("Trade.cancel");
    _cancelButton->resize(scaled(80), scaled(63));
    // The item is read at the tap, as the row has no trade yet while it is being constructed.
    _cancelButton->on(TRIGGERED, this, [this] { bubble(CANCEL, get_item()); });
}

void TradesListItemRenderer::onHeartbeat(double serverTimeMs) {
    _currentServerTimeInSec = toInt(serverTimeMs / 1000);
    // A row without a trade only keeps the time, for show() to use later.
    if (const auto trade = get_item()) showTime(*trade);
}

void TradesListItemRenderer::showTime(const Trade& trade) {
    _countdown->countDown(DateUtils::getPositiveDurationWithLabels(_currentServerTimeInSec, trade.arrivalAtInSec));
}

void TradesListItemRenderer::show(const Trade& trade) {
    _comesIn = trade.get_isReturn();
    showPicture(*_arrow, _comesIn ? "arrow_incoming" : "arrow_outgoing");
    _townName->set_text(trade.get_otherTownName() +
                        (trade.get_isFarmtownTrade() ? " (" + _gettext("Farming Village") + ")" : ""));
    showTime(trade);
    _amounts->set_labelStrings(trade.resources->getResourceLabels(_amounts->get_styleName()));
    // Goods on their return can't be called back, even if the trade is marked as cancelable.
    _cancelButton->set_visible(trade.isCancelable && !_comesIn);
}

void TradesListItemRenderer::updateLayout() {
    const double width = getDefaultWidth(), height = getDefaultHeight(), margin = scaled(15);
    // Space for the arrow is kept on both sides of the icon, so the text starts at the same place
    // in both directions. With an arrow 30 wide and a scale of 1, the icon spans 50 to 126 and the
    // text starts at 168. An incoming arrow stands at 16, an outgoing one at 130.
    const double iconX = _arrow->get_width() + scaled(20), iconEnd = iconX + scaled(76);
    const double textX = iconEnd + _arrow->get_width() + scaled(12);
    const double cancelX = width - margin - _cancelButton->get_width();
    // At a width of 600 and a scale of 1, an 80 wide button starts at 505 and the name must end at
    // 490. Without the button it may reach 585.
    const double textEnd = (_cancelButton->get_visible() ? cancelX : width) - margin;

    // Places the icons in the row's middle. The button stands higher, as the amounts below it need the whole width.
    const auto level = [&](DisplayObject& part, double x) { part.place(x, centredIn(height, part.get_height())); };
    // The icon is validated first because level() needs its height.
    _icon->validate();
    level(*_icon, iconX);
    level(*_arrow, _comesIn ? iconX - _arrow->get_width() - scaled(4) : iconEnd + scaled(4));
    _cancelButton->place(cancelX, scaled(12));

    _countdown->place(textX, scaled(10));
    StringCropper::crop(*_townName, textEnd - textX, {.maxFontSizeReduction = 0});
    _townName->place(textX, scaled(44));
    // The amounts may run below the button: it ends at 12 + 63 = 75, and they start at 80.
    _amounts->place(textX, scaled(80));
    _amounts->resize(width - margin - textX, scaled(36));

    _line->place(margin, height - _line->get_height());
    _line->set_width(width - 2 * margin);
    takeSize(width, height);
}

void wireTradeRows(Wiring& wiring) {
    wiring.mediator<TradesListItemRenderer, ExtendedHeartbeatMediator, IHeartbeatClient>();
    wiring.mediator<TradesListItemRendererWithGold, ExtendedHeartbeatMediator, IHeartbeatClient>();
}

}  // namespace korvadia
