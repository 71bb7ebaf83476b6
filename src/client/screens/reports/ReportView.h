#pragma once

#include <optional>

#include "foundation/TextFieldTextRendererLinkClickHelper.h"
#include "models/reports/ReportDetailVO.h"
#include "ui/Kit.h"

namespace korvadia {

struct ReportData;

// A report on paper: who acted against whom, then the details, then the result. A tap on a header raises TRIGGERED with
// the header's record.
class ReportView : public LayoutGroup {
public:
    static constexpr EventId<const std::string&> TEXT_LINK_TRIGGERED{"TEXT_LINK_TRIGGERED"};  // bubbles

    explicit ReportView(const ReportData& report);
    void showDate(const ReportData& report);  // call it again later: "today" may have become "yesterday"

private:
    void addHead(const ReportData& report);
    void addSides(const ReportDetailVO& detail);
    void addText(const ReportDetailVO& detail);
    void addFigures(const ReportDetailVO& detail);
    void addArmy(const ReportDetailVO::Army& army);
    void addResources(const ReportDetailVO& detail);
    void addPower(const Power& power);
    void addHeading(const std::string& text);

    Label* _date;
    std::optional<TextFieldTextRendererLinkClickHelper> _links;
};

}  // namespace korvadia
