#pragma once

#include "ui/lists/PageLoader.h"

namespace korvadia {

class Injector;

// The pages of the reports that the player has published.
struct ReportPageLoader : OffsetPageLoadingService {
    ReportPageLoader()
        : OffsetPageLoadingService({"ApiReports", "getPublic", "reports", "elements_total", "elements_length"}) {}
};

// The items that it loads are ReportData.
Ref<PageLoader> createPublishedReportsPageLoader(Injector& injector);

}  // namespace korvadia
