#pragma once

#include <set>

#include "core/SignalMap.h"
#include "models/reports/ReportData.h"
#include "server/sync/ReadingModel.h"
#include "ui/lists/InfiniteListCollection.h"

namespace korvadia {

class FeatureModel;
class ReportParser;
struct PublishReportData;

class ReportSignalMap : public ASignalMap {
public:
    using Report = Ref<ReportData>;
    static constexpr EventId<const ListPage&> ON_UPDATE_REPORTS_DATA_SUCCESS{
        "com.dravenholt.korvadia.signal.ON_UPDATE_REPORTS_DATA_SUCCESS"};
    static constexpr EventId<const ListPage&> ON_UPDATE_PUBLISHED_REPORTS_DATA_SUCCESS{
        "com.dravenholt.korvadia.signal.ON_UPDATE_PUBLISHED_REPORTS_DATA_SUCCESS"};
    static constexpr EventId<Report> ON_UPDATE_REPORT_DETAIL_DATA_SUCCESS{
        "com.dravenholt.korvadia.signal.ON_UPDATE_REPORT_DETAIL_DATA_SUCCESS"};
    static constexpr EventId<Report> ON_REPORT_REFUSED{"com.dravenholt.korvadia.signal.ON_REPORT_REFUSED"};
    static constexpr EventId<Report> ON_PUBLISH_REPORT_SUCCESS{
        "com.dravenholt.korvadia.signal.ON_PUBLISH_REPORT_SUCCESS"};
    static constexpr EventId<Report> ON_UNPUBLISH_REPORT_SUCCESS{
        "com.dravenholt.korvadia.signal.ON_UNPUBLISH_REPORT_SUCCESS"};
    static constexpr EventId<> ON_REPORTS_MARKED_AS_READ{"com.dravenholt.korvadia.signal.ON_REPORTS_MARKED_AS_READ"};
};

class ReportsDeletedSignal : public Signal<const std::vector<Ref<AbstractItemRendererVO>>&> {};

// The player's reports: reads the pages of his inbox and of his published reports, and the content of each report.
class ReportModel : public ReadingModel {
public:
    using Report = Ref<ReportData>;
    using Reports = std::vector<Ref<AbstractItemRendererVO>>;  // reports that were selected in a list

    void updateReportsData(int offset = 0);
    void updatePublishedReportsData(int offset = 0);
    int get_unknownReportsCount() const { return int(_unknownReports.size()); }  // on the pages that were loaded

    // Reads the whole report, and after its publication also its new public id.
    void updateReportDetailData(const Report& report);
    void publishReport(const Ref<PublishReportData>& publishData);
    void unpublishReport(const Report& report);
    void markReportsAsRead(const Reports& reports);
    void deleteReports(const Reports& reports);

private:
    struct PageQuestion {
        ApiRequest list;
        EventId<const ListPage&> news;
        int offset;  // the offset of the page's first report
    };
    void askForPage(const PageQuestion& question, int offset);
    void onPage(Json result, PageQuestion question, int offset);
    void readDetail(Json result, Report report);
    void setIcon(ReportData& report) const;

    Inject<FeatureModel> _features;
    Inject<ReportParser> _parser;
    Inject<ReportSignalMap> _signals;
    Inject<ReportsDeletedSignal> _deleted;

    std::set<int> _unknownReports;  // the ids of reports that the game can't show
};

}  // namespace korvadia
