/*
 * Fills a list on demand: reading an empty item notes its index, and the loader asks the service
 * for the page that holds it. The service turns the index into an offset and the answer into an
 * OffsetPage, whose rows are written into items that are already in the list. The set
 * _loadingIndex marks a request under way and keeps checkIfMorePagesShouldBeLoaded from starting a
 * second one. An answer or a failure clears it and lets waiting indices have their turn, except
 * that an outdated page is asked for again under the same index.
 */
#include "ui/lists/PageLoader.h"

#include <algorithm>
#include <stdexcept>

#include "messages/AError.h"
#include "messages/ErrorSignals.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/errors/Errors.h"

namespace korvadia {

// The two flags are taken before any signal goes out, because PageLoader::onPageFailed may start
// the next request at once, and load() overwrites isUnasked. A refusal lowers isUnasked first, so
// that the loader treats it as a real failure and not as a look for news to repeat later.
void BasePageLoadingService::onApiRequestFail(AError& error) {
    const bool isRefused = error.is<APIResultError>();  // has been shown as a toast
    const bool isSilent = isUnasked && error.is<APIError>();
    isUnasked &= !isRefused;
    onPageFailedSignal.dispatch();
    if (isRefused)
        onPageRefusedSignal.dispatch();
    else if (!isSilent)
        errorSignal->dispatch(&error);
}

// The offset is bound to the success callback, so onPageLoaded knows where the rows belong without
// finding it in the answer.
void OffsetPageLoadingService::loadPage(int offset) {
    apiService->doApiCall(ApiRequest(_names.apiClass, _names.method)
                              .with("offset", offset)
                              .onSuccess(this, &OffsetPageLoadingService::onPageLoaded, offset)
                              .onFailure(this, &OffsetPageLoadingService::onApiRequestFail));
}

void OffsetPageLoadingService::onPageLoaded(Json result, int offset) {
    // Until a first answer has told the page size, loadPageForIndex asks for offset 0 whatever the
    // index. With a size of 25, index 60 then leads to offset 50.
    if (_pageSize <= 0) _pageSize = result[_names.pageSize].integer();
    onPageLoadedSignal.dispatch(OffsetPage(offset, result[_names.rows], result[_names.totalSize].integer()));
}

// Holds the items, and tells a collection how to read them. Only the loader adds items.
class PageLoader::LoadingDataCache : public ListDescriptor {
public:
    int getLength(Counted*) override { return static_cast<int>(items.size()); }
    Ref<Counted> peekItemAt(Counted*, int index) override { return at(index); }
    // Reading an empty item through here is what starts the loading. peekItemAt gives the same
    // item without asking for its page.
    Ref<Counted> getItemAt(Counted*, int index) override {
        const auto item = at(index);
        if (item && item->isLoading) unloadedIndexRequestedSignal.dispatch(index);
        return item;
    }
    void addItemAt(Counted*, Ref<Counted> item, int index) override {
        // An item that is no ILoadingData makes the cast throw std::bad_cast before the vector
        // changes.
        items.insert(items.begin() + std::clamp(index, 0, getLength(this)), &dynamic_cast<ILoadingData&>(*item));
    }
    Ref<Counted> removeItemAt(Counted*, int index) override {
        // at() throws for an index out of range, so erase never sees one. The copied reference
        // keeps the item alive for the caller.
        const auto item = items.at(index);
        items.erase(items.begin() + index);
        return item;
    }
    int getItemIndex(Counted*, const Counted* item) override {
        const auto found = std::ranges::find_if(items, [&](auto& one) { return one.get() == item; });
        return found == items.end() ? -1 : static_cast<int>(found - items.begin());
    }
    void setItemAt(Counted*, Ref<Counted>, int) override { throw std::logic_error("setItemAt is not supported"); }
    void removeAll(Counted*) override { throw std::logic_error("removeAll is not supported"); }

    Ref<ILoadingData> at(int index) const { return index >= 0 && index < std::ssize(items) ? items[index] : nullptr; }

    std::vector<Ref<ILoadingData>> items;
    Signal<int> unloadedIndexRequestedSignal;
};

// Members are made in the order of their declaration, so _loadingDataCache has to stay declared
// before _dataProvider, which is built from it.
PageLoader::PageLoader(Ref<IPageLoadingService> loadingService, ILoadingDataFactory dataFactory, int initialSize)
    : _loadingService(std::move(loadingService)),
      _dataFactory(std::move(dataFactory)),
      _loadingDataCache(make<LoadingDataCache>()),
      _dataProvider(make<ListCollection>(_loadingDataCache, _loadingDataCache)) {
    _loadingService->onPageLoadedSignal.add(this, &PageLoader::onPageLoaded);
    _loadingService->onPageFailedSignal.add(this, &PageLoader::onPageFailed);
    _loadingService->onPageRefusedSignal.add(this, [this] { pageRefused.dispatch(); });
    _loadingDataCache->unloadedIndexRequestedSignal.add(this, &PageLoader::onUnloadedIndexRequested);
    adjustToSize(initialSize);
}

PageLoader::~PageLoader() = default;

// Grows and shrinks at the end, so the items that stay keep their indices, on which
// _requestedIndices relies. A total of 250000 gives LONGEST items, a negative one gives none.
void PageLoader::adjustToSize(int size) {
    size = std::clamp(size, 0, LONGEST);
    while (_dataProvider->get_length() < size) {
        const auto item = _dataFactory();
        item->isLoading = true;
        _dataProvider->addItem(item);
    }
    while (_dataProvider->get_length() > size) _dataProvider->removeItemAt(_dataProvider->get_length() - 1);
}

// An index that is read again moves to the back, where the next request is taken from: reading 3,
// 7, 3 leaves 7, 3, and 3 is loaded first.
void PageLoader::onUnloadedIndexRequested(int index) {
    std::erase(_requestedIndices, index);
    _requestedIndices.push_back(index);
    checkIfMorePagesShouldBeLoaded();
}

// Waiting indices go before the look for more, and the wish to look is cleared only when its turn
// comes. It reads the page of the last item, whose answer also tells a grown total. In an empty
// list the index is -1, which OffsetPageLoadingService turns into offset 0 with a page size of 25.
void PageLoader::checkIfMorePagesShouldBeLoaded() {
    if (_loadingIndex) return;
    if (!_requestedIndices.empty())
        load(_requestedIndices.back(), false);
    else if (std::exchange(_isToLook, false))
        load(_dataProvider->get_length() - 1, true);
}

void PageLoader::lookForMore() {
    _isToLook = true;
    checkIfMorePagesShouldBeLoaded();
}

void PageLoader::load(int index, bool isUnasked) {
    _loadingIndex = index;
    _loadingService->isUnasked = isUnasked;
    _loadingService->loadPageForIndex(index);
}

void PageLoader::onPageLoaded(const IPage& page) {
    // The stale page is dropped unseen. _loadingIndex stays set, so no other request can slip in.
    if (std::exchange(_isOutdated, false)) return _loadingService->loadPageForIndex(*_loadingIndex);
    pageComing.dispatch();
    const int length = _dataProvider->get_length();
    // Brings the length into the page's range: 50 items grow to 60 if both limits are 60, and stay
    // 50 if the limits are 30 and 80. This has to come before updateData, which stops at the first
    // index without an item.
    adjustToSize(length > page.maxTotalSize ? page.maxTotalSize : std::max(length, page.minTotalSize));
    const bool hasBroughtAny = updateData(page);
    const auto asked = std::exchange(_loadingIndex, std::nullopt);
    // Drops indices that are filled or lie behind the end, and the one asked for if its page
    // filled nothing, or it would be asked for endlessly. If index 60 brought the first page,
    // items 0 to 24, it stays and is asked for next.
    std::erase_if(_requestedIndices, [&](int index) {  // the first page comes first, whichever is asked for
        const auto item = _loadingDataCache->at(index);
        return (index == asked && !hasBroughtAny) || !item || !item->isLoading;
    });
    pageCame.dispatch();
    checkIfMorePagesShouldBeLoaded();
}

bool PageLoader::updateData(const IPage& page) {
    bool hasBroughtAny = false;
    int index = page.offset;
    for (const Json row : page.sortedData.items()) {
        const auto item = _loadingDataCache->at(index);
        if (!item) break;
        // The flag falls before updateItemAt, so a reader that reacts to the update does not ask
        // for this page again. Rows for items that were filled before count as nothing new.
        hasBroughtAny |= std::exchange(item->isLoading, false);
        item->update(row, page);
        _dataProvider->updateItemAt(index++);
    }
    return hasBroughtAny;
}

// A failed look for news keeps its wish but is not repeated here, which could go on without end
// while the server is out of reach. After any other failure the waiting indices are dropped, so
// nothing loads until an item is read or a look is asked for.
void PageLoader::onPageFailed() {
    _loadingIndex.reset();
    _isOutdated = false;
    if (_loadingService->isUnasked) {
        _isToLook = true;
        // the page to which the player has scrolled meanwhile
        if (!_requestedIndices.empty()) load(_requestedIndices.back(), false);
        return;
    }
    _requestedIndices.clear();
    pageFailed.dispatch();
}

}  // namespace korvadia
