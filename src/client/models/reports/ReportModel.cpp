#include "models/reports/ReportModel.h"

#include "models/reports/DataReport.h"
#include "server/FeatureModel.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

void ReportModel::updateReportsData(int offset) {
    apiService->doApiCall(ApiRequest("ApiReports", "getList")
                              .with("status", "all")
                              .with("folder_id", 0)
                              .with("offset", offset)
                              .onSuccess(this, &ReportModel::onUpdateReportsDataSuccess, offset)
                              .onFailure(this, &ReportModel::onApiRequestFail));
}

void ReportModel::reset() {
    _reports.clear();
    _totalReportsAmount = _unknownReportsCount = 0;
    selectedReportVO = nullptr;
}

void ReportModel::onUpdateReportsDataSuccess(Json result, int offset) {
    if (offset == 0) {
        _reports.clear();
        _unknownReportsCount = 0;
    }
    for (const Json entry : result["reports"].items()) {
        if (DataReport::isReportTypeKnown(entry["type"].text(DataReport::UNKNOWN)))
            _reports[entry["id"].integer()] = parseReportData(entry);
        else
            ++_unknownReportsCount;
    }
    _totalReportsAmount = result["elements_total"].integer();
    _signals->dispatch(ReportSignalMap::ON_UPDATE_REPORTS_DATA_SUCCESS, newestFirst());
}

Ref<ReportData> ReportModel::parseReportData(Json entry) const {
    auto report = make<ReportData>(entry);
    if (report->get_isPublished()) report->publishingOptions.emplace(entry);
    const bool isRevolt = _features->isRevoltWorld && report->reportType == DataReport::TYPE_CONQUERED_TOWN;
    report->iconTextureId =
        DataReport::getIconTextureIdForType(isRevolt ? DataReport::TYPE_FINISHED_REVOLT : report->reportType);
    return report;
}

std::vector<Ref<ReportData>> ReportModel::newestFirst() const {
    std::vector<Ref<ReportData>> all;
    for (const auto& [id, report] : _reports) all.push_back(report);
    return all;
}

Ref<ReportData> ReportModel::getReportVOById(int reportId) const {
    const auto found = _reports.find(reportId);
    return found == _reports.end() ? nullptr : found->second;
}

}  // namespace korvadia
