/*
 * Lists which parts of which report types can be hidden on publication, and turns the player's
 * choice into the flags of the publishing request. The rows are shared with the report parser,
 * which asks partsOf whether a hidden flag has a meaning for the type it reads.
 */
#include "models/reports/PublishReportData.h"

#include <algorithm>

#include "foundation/texts/Underscore.h"
#include "models/reports/DataReport.h"

namespace korvadia {

namespace {

using Options = ReportPublishingOptions;
using Report = DataReport;

constexpr PublishedPart PUBLISHED_PARTS[] = {
    {Report::TYPE_ESPIONAGE, _id("Units"), "hide_def_units", &Options::isToHideDefenseUnits},
    {Report::TYPE_ESPIONAGE, _id("Buildings"), "hide_buildings", &Options::isToHideBuildings},
    {Report::TYPE_ESPIONAGE, _id("Silver coins used"), "hide_payed_iron", &Options::isToHidePaidSilver},
    {Report::TYPE_ESPIONAGE, _id("Resources"), "hide_resources", &Options::isToHideResources},
    {Report::TYPE_ESPIONAGE, _id("God"), "hide_god", &Options::isToHideGod},
    {Report::TYPE_FIGHT, _id("The attacker's troops"), "hide_att_units", &Options::isToHideAttackUnits},
    {Report::TYPE_FIGHT, _id("The defenders's troops"), "hide_def_units", &Options::isToHideDefenseUnits},
    {Report::TYPE_FIGHT, _id("Booty"), "hide_resources", &Options::isToHideResources},
    {Report::TYPE_FIGHT_FOR_SUPPORTERS, _id("The defenders's troops"), "hide_def_units",
     &Options::isToHideDefenseUnits},
    {Report::TYPE_POWER_CAST, _id("Espied troops"), "hide_def_units", &Options::isToHideDefenseUnits}};

}  // namespace

// A type without rows gives an empty list: nothing of it can be hidden.
std::vector<PublishedPart> PublishedPart::partsOf(std::string_view reportType) {
    std::vector<PublishedPart> parts;
    std::ranges::copy_if(PUBLISHED_PARTS, std::back_inserter(parts),
                         [&](const PublishedPart& part) { return part.reportType == reportType; });
    return parts;
}

JsonValue PublishReportData::get_params() const {
    JsonValue params = JsonValue::object();
    // Stands before the loop so that a type with its own row for this key, such as a fight, can
    // replace the default by the player's choice.
    params.set("hide_def_units", true);
    // A part is hidden unless its key is in shownParts, so an empty shownParts hides all that the
    // type offers. A fight with only "hide_resources" in shownParts sends hide_resources as false,
    // hide_att_units and hide_def_units as true.
    for (const PublishedPart& part : PublishedPart::partsOf(report->reportType))
        params.set(part.requestKey, !std::ranges::count(shownParts, part.requestKey));
    return params;
}

}  // namespace korvadia
