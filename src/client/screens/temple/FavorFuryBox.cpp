/*
 * Shows a god's favor and fury as two bars, with a forecast below that counts down to full favor.
 * updateFavorFury fills the bars, chooses which parts of the forecast are visible and keeps the
 * target time, while each heartbeat keeps the current time. Both then call
 * calculateRemainingFavorTime, so the countdown is refreshed whichever of the two arrives last.
 */
#include "screens/temple/FavorFuryBox.h"

#include "foundation/dates/DateUtils.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/times/ConstructionTime.h"
#include "ui/times/HeartbeatMediators.h"

namespace korvadia {

namespace {

void fillBar(ProgressBarWithText& bar, int value, int most, std::string text) {
    bar.set_maximum(most);
    bar.set_value(value);
    bar.set_text(std::move(text));
}

}  // namespace

FavorFuryBox::FavorFuryBox(bool showFury)
    : LayoutGroup(column({.gap = scaled(2), .padding = scaled(8), .along = Align::center, .across = Align::stretch})) {
    set_background(make<Scale9ImageWithFrame>("resources_background"));
    resize(scaled(FIXED_WIDTH), scaled(FIXED_HEIGHT));
    set_touchable(false);
    _favorBar = addBar("blue_progressbar");
    _furyBar = addBar("red_progressbar");
    // The fury bar exists even when it is hidden, so updateFavorFury can fill it without a null
    // check.
    setShown(*_furyBar, showFury);

    _forecast = add<LayoutGroup>(column({.gap = scaled(2), .along = Align::center, .across = Align::center}));
    _forecast->anchor().percentHeight(100);
    _description = _forecast->add<Label>("", "TRAJAN YELLOW_TEXT SIZE_20_TEXT");
    _countdown = _forecast->add<ConstructionTime>("barracks-construction-time");
    // With these values favor equals its maximum, 0 of 0, so the box counts as full until the
    // first real update.
    updateFavorFury(0, 0, NOT_SET, 0, 0);
}

ProgressBarWithText* FavorFuryBox::addBar(const char* style) {
    auto* const bar = add<ProgressBarWithText>(style);
    bar->set_height(scaled(31));
    return bar;
}

void FavorFuryBox::updateFavorFury(int favor, int maxFavor, double maxFavorReachedAt, int fury, int maxFury) {
    fillBar(*_favorBar, favor, maxFavor, _gettext("Favor: %1s/%2s", favor, maxFavor));
    fillBar(*_furyBar, fury, maxFury, _gettext("Fury: %1s/%2s", fury, maxFury));
    // NaN and infinity both fail isfinite. If favor is neither full nor growing, the whole
    // forecast disappears, not just the countdown.
    const bool isFull = favor == maxFavor, isGrowing = !isFull && std::isfinite(maxFavorReachedAt);
    _description->set_text(isFull ? _gettext("Maximum favor reached") : _gettext("Maximum favor reached in:") + " ");
    setShown(*_forecast, isFull || isGrowing);
    setShown(*_countdown, isGrowing);
    _maxFavorReachedAt = maxFavorReachedAt;
    calculateRemainingFavorTime();
}

void FavorFuryBox::onHeartbeat(double currentTimeInMs) {
    _currentTimeInMs = currentTimeInMs;
    calculateRemainingFavorTime();
}

void FavorFuryBox::calculateRemainingFavorTime() {
    // The current time is unknown before the first heartbeat. updateFavorFury must set the
    // countdown's visibility before it calls this, because a hidden countdown isn't updated.
    if (!_countdown->get_visible() || std::isnan(_currentTimeInMs)) return;
    // A target 90000 ms ahead gives 90 seconds. A target in the past gives 0 instead of a negative
    // time.
    const double seconds = std::max(0.0, _maxFavorReachedAt - _currentTimeInMs) / 1000;
    const std::string text = DateUtils::convertSecondsToFormattedString(seconds);
    text.size() == _countdown->get_text().size() ? _countdown->set_text(text) : _countdown->startAnew(text);
}

void wireFavorFuryBox(Wiring& wiring) { wiring.mediator<FavorFuryBox, ExtendedHeartbeatMediator, IHeartbeatClient>(); }

}  // namespace korvadia
