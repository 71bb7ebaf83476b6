/*
 * Shows labels for durations, arrival and server time, countdown styles, and travel times for
 * marches.
 */
#include "playtest/gallery/GalleryPage.h"
#include "ui/times/ArrivalTimeLabel.h"
#include "ui/times/ConstructionTime.h"
#include "ui/times/ServertimeLabel.h"
#include "ui/times/TravelTimeUI.h"

namespace korvadia {

void showTimes(GalleryPage& page) {
    auto* labels = page.darkPart("Labels");
    auto* way = labels->add<DurationLabel>("Laufzeit");
    // 3725 seconds are 3600 + 120 + 5, so 1 hour, 2 minutes and 5 seconds, the same time the
    // countdowns below carry as fixed text.
    way->set_duration(3725);
    way->set_iconTextureId("travel_time_icon");
    auto* arrival = labels->add<ArrivalTimeLabel>("Ankunft");
    arrival->set_duration(3725);
    arrival->set_lineVisibility(true);
    labels->add<ServertimeLabel>();

    auto* clocks = page.darkPart("Countdowns", flow({.gap = scaled(24), .align = Align::center}));
    for (const char* style : {"barracks-construction-time", "benefit-end-time", "calibri-construction-time",
                              "calibri-yellow-construction-time", "estimated-arrival-time", "travel-time"})
        clocks->add<ConstructionTime>(style)->set_text("01h 02m 05s");

    auto* ways = page.part("Marches");
    // Covers no time at all and more than a day: 90061 is 86400 + 3600 + 60 + 1, one of each unit.
    for (const int seconds : {0, 90061}) ways->add<TravelTimeUI>()->set_travelTimeSecs(seconds);
}

}  // namespace korvadia
