/*
 * Asks the server for the player's reports, keeps the ReportData objects up to date and announces
 * the results through ReportSignalMap. Lists go from askForPage to onPage, which may ask again
 * until it has something to show; a single report goes through updateReportDetailData to
 * readDetail and the parser. Publishing, unpublishing, marking and deleting change the local
 * reports or tell the lists after the server's success.
 */
#include "models/reports/ReportModel.h"

#include "core/Number.h"
#include "models/reports/DataReport.h"
#include "models/reports/PublishReportData.h"
#include "models/reports/ReportParser.h"
#include "server/FeatureModel.h"
#include "server/api/APIService.h"
#include "server/errors/Errors.h"

namespace korvadia {

namespace {

// The items must be ReportData, although the lists pass them as their base type.
JsonValue idsOf(const ReportModel::Reports& reports) {
    JsonValue ids = JsonValue::array();
    for (const auto& report : reports) ids.append(as<ReportData>(report)->id);
    return ids;
}

}  // namespace

void ReportModel::updateReportsData(int offset) {
    askForPage({ApiRequest("ApiReports", "getList").with("status", "all").with("folder_id", 0),
                ReportSignalMap::ON_UPDATE_REPORTS_DATA_SUCCESS, offset},
               offset);
}

void ReportModel::updatePublishedReportsData(int offset) {
    askForPage(
        {ApiRequest("ApiReports", "getPublic"), ReportSignalMap::ON_UPDATE_PUBLISHED_REPORTS_DATA_SUCCESS, offset},
        offset);
}

void ReportModel::askForPage(const PageQuestion& question, int offset) {
    ask(ApiRequest(question.list).with("offset", offset), {this, &ReportModel::onPage, question, offset});
}

// If none of a page's reports can be shown, the next page is read.
void ReportModel::onPage(Json result, PageQuestion question, int offset) {
    // Offset 0 begins a list anew, and so does the count of unknown reports. The inbox and the
    // published reports share this set.
    if (offset == 0) _unknownReports.clear();
    std::vector<Report> reports;
    const auto entries = result["reports"].items();
    for (const Json entry : entries) {
        if (!DataReport::isReportTypeKnown(entry["type"].text(DataReport::UNKNOWN))) {
            _unknownReports.insert(entry["id"].integer());  // a set, as the next page may contain the same report again
            continue;
        }
        const auto& report = reports.emplace_back(make<ReportData>(entry));
        // The list entry itself carries the hide flags, so it is read a second time as options.
        if (report->get_isPublished()) report->publishingOptions.emplace(entry);
        setIcon(*report);
    }
    // The end counts the entries received, with the unknown ones. The sum is made as a double and
    // then bounded, so it can't overflow an int.
    const int total = result["elements_total"].integer(), end = boundedInt(double(offset) + entries.size());
    // An empty page has offset == end and ends the search, which would otherwise ask for the same
    // offset again and again. With 30 reports in total, a page of 10 unknown ones at offset 0
    // leads to a question at offset 10.
    if (reports.empty() && offset < end && end < total) return askForPage(question, end);
    ListPage page(reports, question.offset, total);
    // The page starts at the offset first asked for and spans the skipped entries too: if offset 0
    // brought 10 unknown reports and offset 10 brought 10 more with a known one, the span is 20.
    page.span = end - question.offset;
    _signals->dispatch(question.news, page);
}

// Depends on reportType, so it must run after the entry or the head was read. In a revolt world a
// conquered town gets the icon of a finished revolt.
void ReportModel::setIcon(ReportData& report) const {
    const bool isRevolt = _features->isRevoltWorld && report.reportType == DataReport::TYPE_CONQUERED_TOWN;
    report.iconTextureId =
        DataReport::getIconTextureIdForType(isRevolt ? DataReport::TYPE_FINISHED_REVOLT : report.reportType);
}

static ApiRequest askForOwn(const ReportData& report) {
    return ApiRequest("ApiReports", "get")
        .withVersion(3)
        .with("report_id", report.id)
        .with("option_report_as_array", true);
}

void ReportModel::updateReportDetailData(const Report& report) {
    // A linked report is asked for by its public id, the player's own by its report id.
    auto request = report->isLinkedReport
                       ? ApiRequest("ApiReports", "getPublished").withMethod("GET").with("public_id", report->publicId)
                       : askForOwn(*report);
    request.onSuccess(this, &ReportModel::readDetail, report).onFailure(this, [=, this](AError& error) {
        onApiRequestFail(error);
        // The general handling comes first; the refusal is announced only if the server answered
        // with an error result, not for other failures.
        if (error.is<APIResultError>()) _signals->dispatch(ReportSignalMap::ON_REPORT_REFUSED, report);
    });
    apiService->doApiCall(request.inBackgroundUnlessAwaited());
}

void ReportModel::readDetail(Json result, Report report) {
    // The order matters: setIcon needs the type from the head, and the parser needs the type, the
    // icon and the publishing options.
    report->readHead(result["report"]);
    setIcon(*report);
    // For a linked report the options say what to mask. For an own report the answer's public id
    // is taken over, and if it is empty the options go too, since get_isPublished is true if
    // either of them is there.
    if (report->isLinkedReport)
        report->publishingOptions.emplace(result["publishing_options"]);
    else if (report->publicId = result["public_report_id"].text(); report->publicId.empty())
        report->publishingOptions.reset();
    report->detailVO = _parser->parse(result, *report);
    _signals->dispatch(ReportSignalMap::ON_UPDATE_REPORT_DETAIL_DATA_SUCCESS, report);
}

void ReportModel::publishReport(const Ref<PublishReportData>& publishData) {
    const Report report = publishData->report;
    // Taken before the request, so that the flags stored on success are those that were sent, even
    // if shownParts changes meanwhile.
    const JsonValue hidden = publishData->get_params();
    // The proof of success is the report itself: once published, its answer has a
    // public_report_id.
    give(ApiRequest("ApiReports", "publishReport")
             .withVersion(2)
             .with("report_id", report->id)
             .with("params", hidden)
             .provenBy(askForOwn(*report), [](Json own, int) { return !own["public_report_id"].text().empty(); })
             .onSuccess(this, [=, this](Json) {
                 // The options alone make get_isPublished true; the public id arrives when the
                 // detail is read again.
                 report->publishingOptions.emplace(hidden);
                 _signals->dispatch(ReportSignalMap::ON_PUBLISH_REPORT_SUCCESS, report);
             }));
}

void ReportModel::unpublishReport(const Report& report) {
    give(ApiRequest("ApiReports", "unpublishReport").with("report_id", report->id).onSuccess(this, [=, this](Json) {
        // Both must go, as either one alone would keep the report published in get_isPublished.
        report->publicId.clear();
        report->publishingOptions.reset();
        _signals->dispatch(ReportSignalMap::ON_UNPUBLISH_REPORT_SUCCESS, report);
    }));
}

void ReportModel::markReportsAsRead(const Reports& reports) {
    give(ApiRequest("ApiReports", "markManyAsRead")
             .with("report_ids", idsOf(reports))
             .safeToRepeat()
             .onSuccess(this, [=, this](Json) {
                 // The captured list holds references to the reports, so the objects in the lists
                 // change too. No changedSignal is sent for each of them, just one signal for all.
                 for (const auto& report : reports) as<ReportData>(report)->status = ReportData::STATUS_READ;
                 _signals->dispatch(ReportSignalMap::ON_REPORTS_MARKED_AS_READ);
             }));
}

void ReportModel::deleteReports(const Reports& reports) {
    // The list must not be empty, because the proof takes its first report: if the server has no
    // answer for that one, the deletion counts as done.
    give(ApiRequest("ApiReports", "deleteMany")
             .with("report_ids", idsOf(reports))
             .provenBy(askForOwn(*as<ReportData>(reports.front())), [](Json own, int) { return !own; })
             .onSuccess(this, [=, this](Json) { _deleted->dispatch(reports); }));
}

}  // namespace korvadia
