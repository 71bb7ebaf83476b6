#pragma once

#include <map>
#include <vector>

#include "core/SignalMap.h"
#include "models/reports/ReportData.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class FeatureModel;

class ReportSignalMap : public ASignalMap {
public:
    // All that have been loaded, the newest first.
    static constexpr EventId<const std::vector<Ref<ReportData>>&> ON_UPDATE_REPORTS_DATA_SUCCESS{
        "com.dravenholt.korvadia.signal.ON_UPDATE_REPORTS_DATA_SUCCESS"};
};

class ReportsDeletedSignal : public Signal<const std::vector<int>&> {};  // their ids

// The player's inbox of reports, page by page.
class ReportModel : public BaseModel {
public:
    void updateReportsData(int offset = 0);  // the first page drops what was loaded
    void reset();

    Ref<ReportData> getReportVOById(int reportId) const;
    int get_totalReportsAmount() const { return _totalReportsAmount; }    // on the server
    int get_unknownReportsCount() const { return _unknownReportsCount; }  // of the loaded pages: they can't be shown

    Ref<ReportData> selectedReportVO;

private:
    void onUpdateReportsDataSuccess(Json result, int offset);
    Ref<ReportData> parseReportData(Json entry) const;
    std::vector<Ref<ReportData>> newestFirst() const;

    Inject<FeatureModel> _features;
    Inject<ReportSignalMap> _signals;

    std::map<int, Ref<ReportData>, std::greater<>> _reports;
    int _totalReportsAmount = 0;
    int _unknownReportsCount = 0;
};

}  // namespace korvadia
