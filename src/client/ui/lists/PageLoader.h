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

// A page of a list whose length the server tells exactly.
struct OffsetPage : IPage {
    OffsetPage(int firstIndex, Json rows, int totalSize) {
        offset = firstIndex;
        sortedData = rows;
        minTotalSize = maxTotalSize = totalSize;
    }
};

// Where the pages of a lazily filled list come from. Each request ends with one of the two signals, in a later turn.
class IPageLoadingService : public Counted, public Listener {
public:
    virtual void loadPageForIndex(int index) = 0;

    Signal<const IPage&> onPageLoadedSignal;
    Signal<> onPageFailedSignal;
    Signal<> onPageRefusedSignal;  // after that one

    bool isUnasked = false;  // the page is only a look for news: a lost answer is none of the player's business
};

// One that asks the server. It is made by the injector.
class BasePageLoadingService : public IPageLoadingService {
protected:
    void onApiRequestFail(AError& error);

    Inject<APIService> apiService;
    Inject<ErrorSignal> errorSignal;
};

// One of a server that tells how long its list and its pages are.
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
    int _pageSize = 0;  // the first answer tells it
};

// Makes an empty item: `ILoadingDataFactory::of<ReportData>()`.
using ILoadingDataFactory = Factory<ILoadingData>;

// Fills a list as the player scrolls: every item begins empty, and reading one asks for its page. One page comes at a
// time, and that of the item read last goes first: it is still in view.
class PageLoader : public Counted, public Listener {
public:
    static constexpr int LONGEST = 100'000;  // whatever a server says

    PageLoader(Ref<IPageLoadingService> loadingService, ILoadingDataFactory dataFactory, int initialSize);
    ~PageLoader() override;

    const Ref<ListCollection>& get_dataProvider() const { return _dataProvider; }
    void dispose() { stopListening(); }  // the items stay as they are; its end does the same

    void lookForMore();                                     // behind the last item, once no other page is under way
    void lookAgain() { checkIfMorePagesShouldBeLoaded(); }  // if that was lost
    // The server's list has changed: a page that is under way is asked for once more.
    void outdatePage() { _isOutdated = _loadingIndex.has_value(); }

    Signal<> pageComing, pageCame;  // before and after the items of a page are filled
    Signal<> pageFailed;            // nothing is under way any more; reading an item again asks for its page again
    Signal<> pageRefused;           // the server's list has gone, or is not for the player

private:
    class LoadingDataCache;

    void adjustToSize(int size);
    void onUnloadedIndexRequested(int index);
    void onPageLoaded(const IPage& page);
    void onPageFailed();
    bool updateData(const IPage& page);  // false: it has brought nothing new
    void checkIfMorePagesShouldBeLoaded();
    void load(int index, bool isUnasked);

    Ref<IPageLoadingService> _loadingService;
    ILoadingDataFactory _dataFactory;
    Ref<LoadingDataCache> _loadingDataCache;
    Ref<ListCollection> _dataProvider;
    std::vector<int> _requestedIndices;  // in the order of reading
    std::optional<int> _loadingIndex;    // its page is under way
    bool _isOutdated = false, _isToLook = false;
};

}  // namespace korvadia
