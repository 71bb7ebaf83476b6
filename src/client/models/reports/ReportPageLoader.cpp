/*
 * Builds the loader of the published reports' list from an injected ReportPageLoader and a factory
 * for ReportData items.
 */
#include "models/reports/ReportPageLoader.h"

#include "core/Injector.h"
#include "models/reports/ReportData.h"

namespace korvadia {

Ref<PageLoader> createPublishedReportsPageLoader(Injector& injector) {
    return make<PageLoader>(injector.make<ReportPageLoader>(), ILoadingDataFactory::of<ReportData>(), 1);
}

}  // namespace korvadia
