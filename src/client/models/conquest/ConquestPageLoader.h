#pragma once

#include "ui/lists/PageLoader.h"

namespace korvadia {

class Injector;

// The pages of the conquests that the player has published.
struct ConquestPageLoader : OffsetPageLoadingService {
    ConquestPageLoader()
        : OffsetPageLoadingService(
              {"ApiConquest", "getSharedConquests", "conquests", "conquests_total", "conquests_length"}) {}
};

// The loader's items are ConquestData.
Ref<PageLoader> createPublishedConquestsPageLoader(Injector& injector);

}  // namespace korvadia
