#pragma once

#include "core/JsonValue.h"
#include "models/reports/ReportData.h"

namespace korvadia {

// A part of a report that the player may hide from others when he publishes it.
struct PublishedPart {
    std::string_view reportType;
    std::string_view name;
    std::string_view requestKey;
    bool ReportPublishingOptions::* isHidden;

    static std::vector<PublishedPart> partsOf(std::string_view reportType);
};

// A report that is being published. The request always says whether the defending units are hidden, even for types
// without them.
struct PublishReportData : Counted {
    explicit PublishReportData(Ref<ReportData> report) : report(std::move(report)) {}
    JsonValue get_params() const;

    Ref<ReportData> report;
    std::vector<std::string_view> shownParts;  // the keys of the parts that others may see
};

}  // namespace korvadia
