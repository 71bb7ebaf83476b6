#include "models/conquest/ConquestPageLoader.h"

#include "core/Injector.h"
#include "models/conquest/ConquestData.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

void ConquestPageLoader::loadPage(int offset) {
    apiService->doApiCall(ApiRequest("ApiConquest", "getSharedConquests")
                              .with("offset", offset)
                              .onSuccess(this, &ConquestPageLoader::onPageLoaded, offset)
                              .onFailure(this, &ConquestPageLoader::onApiRequestFail));
}

void ConquestPageLoader::onPageLoaded(Json result, int offset) {
    if (_pageSize <= 0) _pageSize = result["conquests_length"].integer();
    onPageLoadedSignal.dispatch(OffsetPage(offset, result["conquests"], result["conquests_total"].integer()));
}

Ref<PageLoader> createPublishedConquestsPageLoader(Injector& injector) {
    return make<PageLoader>(injector.make<ConquestPageLoader>(), ILoadingDataFactory::of<ConquestData>(), 1);
}

}  // namespace korvadia
