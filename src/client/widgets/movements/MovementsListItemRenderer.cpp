/*
 * Draws one row for a moving command: its type icon, a direction arrow, three lines of text and a
 * cancel button. show() fills in what depends on the command alone, and updateLayout() sets the
 * names, since they are cropped to the room that is left. Each heartbeat stores the server time
 * and refreshes just the countdown.
 */
#include "widgets/movements/MovementsListItemRenderer.h"

#include <algorithm>

#include "foundation/dates/DateUtils.h"
#include "foundation/texts/StringCropper.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/times/ConstructionTime.h"
#include "ui/times/HeartbeatMediators.h"
#include "widgets/movements/MovementsTexturesHelper.h"

namespace korvadia {

static bool comesIn(const IngameCommandData& command) { return command.isIncoming || command.isIncomingAttack; }

MovementsListItemRenderer::MovementsListItemRenderer(Styles styles)
    : _isTimeFirst(styles.isTimeFirst),
      _isIconFirst(styles.isIconFirst),
      _commandTypeImage(add<ImageWithBorder>()),
      _commandTypeTextrenderer(add<Label>("", styles.title)),
      _commandDestinationTextrenderer(add<Label>("", styles.destination)),
      _travelTime(add<ConstructionTime>(styles.time)) {
    _commandTypeImage->set_squareLength(scaled(76));
    _line->set_alpha(0.8);
    _cancelButton->set_name("Movement.cancel");
    _cancelButton->resize(scaled(80), scaled(63));
    // The item is looked up at the tap, so a row that has been given another command cancels the
    // one it shows now.
    _cancelButton->on(TRIGGERED, this, [this] { bubble(CANCEL, get_item()); });
}

void MovementsListItemRenderer::onHeartbeat(double currentTimeMs) {
    // Kept in seconds, the unit that finishAt is compared in, so that show() can count down
    // without waiting for the next heartbeat. At 90000 ms and a finishAt of 150, the span runs
    // from 90 to 150.
    _currentServerTimeInSec = toInt(currentTimeMs / 1000);
    if (const auto command = get_item()) _travelTime->countDown(getTravelTime(*command));
}

std::string MovementsListItemRenderer::getTravelTime(const IngameCommandData& command) const {
    return DateUtils::getPositiveDurationWithLabels(_currentServerTimeInSec, toInt(command.finishAt));
}

void MovementsListItemRenderer::show(const IngameCommandData& command) {
    showPicture(*_arrow, comesIn(command) ? "arrow_incoming" : "arrow_outgoing");
    _commandTypeImage->set_imageTextureId(MovementsTexturesHelper::getCommandTextureById(command.commandType));
    _travelTime->countDown(getTravelTime(command));
    // updateLayout() reads this visibility, and the detail arrow's, to find where the texts must
    // end.
    _cancelButton->set_visible(isCancelButtonVisible(command));
    _detailArrow->set_visible(isDetailArrowVisible(command));
}

void MovementsListItemRenderer::showNames(const IngameCommandData& command, double room) {
    // Starts again from the full name each time, so a row that has become wider does not keep a
    // shortened one.
    _commandTypeTextrenderer->set_text(command.commandName);
    _commandDestinationTextrenderer->set_text(command.isAttackOnAttackSpot ? _gettext("Bandits Camp")
                                                                           : command.destinationTownName);
    for (auto* text : {_commandTypeTextrenderer, _commandDestinationTextrenderer})
        StringCropper::crop(*text, room, {.maxFontSizeReduction = 0});
}

void MovementsListItemRenderer::updateLayout() {
    const double width = getDefaultWidth(), margin = scaled(15);
    const double iconX = _isIconFirst ? 0 : _arrow->get_width() + scaled(20);
    const double iconEnd = iconX + scaled(76);
    // At a scale of 1 and an arrow 30 wide, the icon starts at 0 and the texts at 118 if the icon
    // is first; otherwise they start at 50 and 168.
    const double textX = iconEnd + _arrow->get_width() + scaled(12);
    const double detailX = width - margin - _detailArrow->get_width();
    const double cancelX = detailX - margin - _cancelButton->get_width();
    const double textEnd = _cancelButton->get_visible() ? cancelX : _detailArrow->get_visible() ? detailX : width;
    // The names must be set before the loop below measures the lines.
    if (const auto command = get_item()) showNames(*command, textEnd - margin - textX);

    Control* lines[]{_commandTypeTextrenderer, _commandDestinationTextrenderer, _travelTime};
    if (_isTimeFirst) std::ranges::reverse(lines);
    const double gap = scaled(4);  // the hourglass is higher than its line
    double y = margin - gap;
    for (auto* line : lines) {
        line->validate();
        line->place(textX, y);
        y += line->get_height() + gap;
    }
    // The loop starts one gap high and adds a gap after each of the three lines, so taking off two
    // leaves the margin, the lines and no gaps. At a scale of 1, lines of 20, 20 and 24 end at 79;
    // the icon needs 91, and the row becomes 106 high.
    const double height = std::max<double>(y - 2 * gap, margin + scaled(76)) + margin;

    const auto centre = [&](DisplayObject& part, double x) { part.place(x, centredIn(height, part.get_height())); };
    _commandTypeImage->validate();
    centre(*_commandTypeImage, iconX);
    // Incoming commands have the arrow before the icon, in the space kept by iconX. With the icon
    // first there is no such space, so the arrow stays behind it in both directions.
    centre(*_arrow, !_isIconFirst && get_item() && comesIn(*get_item()) ? iconX - _arrow->get_width() - scaled(4)
                                                                        : iconEnd + scaled(4));
    centre(*_cancelButton, cancelX);
    centre(*_detailArrow, detailX);
    _line->place(margin, height);
    _line->set_width(width - 2 * margin);
    takeSize(width, height + _line->get_height());
}

void wireMovementRows(Wiring& wiring) {
    // Lets the row receive the time as an IHeartbeatClient.
    wiring.mediator<MovementsListItemRenderer, ExtendedHeartbeatMediator, IHeartbeatClient>();
}

}  // namespace korvadia
