// A new page of reports costs the same in a full inbox as in an empty one.

#include <iostream>

#include "Painted.h"
#include "Report.h"
#include "models/reports/ReportModel.h"
#include "playtest/Script.h"
#include "ui/lists/BaseList.h"

using namespace korvadia;

namespace {

struct Costs {
    double page = 1e9, frame = 1e9;  // in ms
};

constexpr int PAGE = 25, TOTAL = 10000;

// The ids and times fall as the offset rises, so that pages taken one after another join without
// duplicates: offset 25 starts with id 999975, and each report is a minute older than the one
// before.
ListPage pageOf(int offset, int count) {
    std::vector<Ref<ReportData>> reports;
    for (int i = 0; i < count; ++i) {
        const auto report = reports.emplace_back(make<ReportData>());
        report->id = 1000000 - offset - i;
        report->subject = "Pylos supports Sparta";
        report->iconTextureId = "icon_report_support";
        report->status = ReportData::STATUS_READ;
        report->timestamp = 1700000000 - 60 * (offset + i);
    }
    return {reports, offset, TOTAL};
}

Costs measure(int count) {
    PracticeGameSettings settings;
    settings.assets = KORVADIA_SOURCE "/build/assets";
    settings.world = "reports";
    settings.language = "en";
    PracticeGame game{settings};
    Script script{game, std::cerr};
    script.runAll("enter\n open ReportsScreen\n rest");
    auto* const list = script.player.look().find<BaseList>();
    // The opened screen is expected to hold the first page already. For 2,000 reports, the rest
    // comes as one page of 1,975 from offset 25, and the timed pages follow from offset 2,000.
    int next = PAGE;
    const auto add = [&](int more) {
        game.get<ReportSignalMap>().dispatch(ReportSignalMap::ON_UPDATE_REPORTS_DATA_SUCCESS, pageOf(next, more));
        next += more;
    };
    game.inTurn([&] { add(count - PAGE); });
    script.player.rest();
    // A list that is missing or too short would make both inboxes look equally cheap, so the run
    // ends here.
    if (!list || list->get_dataProvider()->get_length() < count) throw std::runtime_error("They are not listed");

    Costs costs;
    double position = 0, way = 17;
    // The sign turns after each run, so that the next one scrolls back over the same reports
    // instead of going on towards the end.
    for (int run = 0; run < 10; ++run, way = -way) {
        costs.page = std::min(costs.page, bench::paintedMs(game, 1, [&] { add(PAGE); }));
        const auto scroll = [&] { list->set_verticalScrollPosition(position += way); };
        costs.frame = std::min(costs.frame, bench::paintedMs(game, 30, scroll));
    }
    return costs;
}

}  // namespace

int main() {
    bench::Report report("Reports: 2,000 in the inbox beside 50");
    const Costs few = measure(50), many = measure(2000);
    report.beside("a page more", many.page, "ms", few.page, 1.5);
    report.beside("a frame of scrolling", many.frame, "ms", few.frame, 1.5);
    return report.status();
}
