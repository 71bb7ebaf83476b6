#pragma once

#include "messages/NavigationObject.h"
#include "models/reports/ReportData.h"

namespace korvadia {

// Leads to a report's screen, or to the screen that publishes it:
//     _navigate->dispatch(ReportNavigationTarget::chain(path, report));
struct ReportNavigationTarget : NavigationTarget {
    static Ref<NavigationChain> chain(const NavigationPath& path, Ref<ReportData> report,
                                      Ref<INavigationObject> back = {}) {
        auto target = make<ReportNavigationTarget>();
        target->reportData = std::move(report);
        auto chain = make<NavigationChain>(path, target);
        chain->backNavigationObject = std::move(back);
        return chain;
    }

    Ref<ReportData> reportData;
};

}  // namespace korvadia
