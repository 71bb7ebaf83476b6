/*
 * Joins the page service for published conquests with a factory for ConquestData rows into one
 * loader.
 */
#include "models/conquest/ConquestPageLoader.h"

#include "core/Injector.h"
#include "models/conquest/ConquestData.h"

namespace korvadia {

Ref<PageLoader> createPublishedConquestsPageLoader(Injector& injector) {
    return make<PageLoader>(injector.make<ConquestPageLoader>(), ILoadingDataFactory::of<ConquestData>(), 1);
}

}  // namespace korvadia
