#pragma once

#include <optional>

#include "controls/Factory.h"
#include "controls/ListCollection.h"
#include "core/Inject.h"
#include "ui/lists/ListItems.h"

namespace korvadia {

class AError;
class APIService;
class ErrorSignal;

// A page of a list whose exact length the server tells.
struct OffsetPage : IPage {
    OffsetPage(int firstIndex, Json rows, int totalSize) {
        offset = firstIndex;
        sortedData = rows;
        minTotalSize = maxTotalSize = totalSize;
    }
};

// Reads the pages of a lazily filled list. Each request ends with one of the first two signals, in a later turn.
class IPageLoadingService : public Counted, public Listener {
public:
    virtual void loadPageForIndex(int index) = 0;

    Signal<const IPage&> onPageLoadedSignal;
    Signal<> onPageFailedSignal;
    Signal<> onPageRefusedSignal;  // after onPageFailed, if the server has refused the page

    bool isUnasked = false;  // the page is only a look for news: a lost answer is none of the player's business
};

// Reads the pages from the server. The injector makes it.
class BasePageLoadingService : public IPageLoadingService {
protected:
    void onApiRequestFail(AError& error);

    Inject<APIService> apiService;
    Inject<ErrorSignal> errorSignal;
};

// For calls that tell the length of the list and of its pages.
class OffsetPageLoadingService : public BasePageLoadingService {
public:
    void loadPageForIndex(int index) override { loadPage(_pageSize > 0 ? index / _pageSize * _pageSize : 0); }

protected:
    struct Names {
        std::string_view apiClass, method;
        std::string_view rows, totalSize, pageSize;  // in the answer
    };
    explicit OffsetPageLoadingService(const Names& names) : _names(names) {}

private:
    void loadPage(int offset);
    void onPageLoaded(Json result, int offset);

    Names _names;
    int _pageSize = 0;  // from the first answer
};

// Makes an empty item: `ILoadingDataFactory::of<ReportData>()`.
using ILoadingDataFactory = Factory<ILoadingData>;

// Fills a list as the player scrolls: every item begins empty, and reading an item asks for its page. Only one page is
// asked for at a time. The next is that of the item that was read last, as this is still in view.
class PageLoader : public Counted, public Listener {
public:
    static constexpr int LONGEST = 100'000;  // no list gets longer, whatever a server says

    PageLoader(Ref<IPageLoadingService> loadingService, ILoadingDataFactory dataFactory, int initialSize);
    ~PageLoader() override;

    const Ref<ListCollection>& get_dataProvider() const { return _dataProvider; }
    void dispose() { stopListening(); }  // stops loading and keeps the items, as the destructor does

    void lookForMore();  // looks for new items behind the last one, when no other page is under way
    void lookAgain() { checkIfMorePagesShouldBeLoaded(); }  // looks again if that request has failed
    // The server's list has changed: if a page is under way, it is asked for once more.
    void outdatePage() { _isOutdated = _loadingIndex.has_value(); }

    Signal<> pageComing, pageCame;  // before and after the items of a page are filled
    Signal<> pageFailed;            // no page is under way any more; reading an item again asks for its page again
    Signal<> pageRefused;           // the server's list no longer exists, or the player may not read it

private:
    class LoadingDataCache;

    void adjustToSize(int size);
    void onUnloadedIndexRequested(int index);
    void onPageLoaded(const IPage& page);
    void onPageFailed();
    bool updateData(const IPage& page);  // false: the page has brought nothing new
    void checkIfMorePagesShouldBeLoaded();
    void load(int index, bool isUnasked);

    Ref<IPageLoadingService> _loadingService;
    ILoadingDataFactory _dataFactory;
    Ref<LoadingDataCache> _loadingDataCache;
    Ref<ListCollection> _dataProvider;
    std::vector<int> _requestedIndices;  // in the order of reading
    std::optional<int> _loadingIndex;    // the item whose page is under way
    bool _isOutdated = false, _isToLook = false;
};

}  // namespace korvadia
