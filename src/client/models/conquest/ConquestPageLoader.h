#pragma once

#include "ui/lists/PageLoader.h"

namespace korvadia {

class Injector;

// The pages of the conquests that the player has published.
class ConquestPageLoader : public BasePageLoadingService {
public:
    void loadPageForIndex(int index) override { loadPage(_pageSize > 0 ? index / _pageSize * _pageSize : 0); }

private:
    void loadPage(int offset);
    void onPageLoaded(Json result, int offset);

    int _pageSize = 0;  // the first answer tells it
};

// Its items are ConquestData.
Ref<PageLoader> createPublishedConquestsPageLoader(Injector& injector);

}  // namespace korvadia
