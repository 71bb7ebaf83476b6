#include "ui/lists/Pager.h"

#include "foundation/texts/Underscore.h"
#include "messages/ErrorSignals.h"
#include "messages/LoadingUISignal.h"
#include "ui/lists/InfiniteListCollection.h"
#include "ui/lists/PagedList.h"
#include "ui/text/Label.h"

namespace korvadia {

void Pager::start(PagedList& list, Callable<int> ask, Callable<> askForFirst) {
    _list = &list;
    _ask = std::move(ask);
    _askForFirst = askForFirst ? std::move(askForFirst) : Callable<>(this, [this] { _ask(0); });
    _emptyText = list.get_emptyText();
    list.on(BaseList::LOAD_NEW_LIST_ELEMENTS, this, &Pager::onMore);
    list.on(DisplayObject::REMOVED_FROM_STAGE, this, &Pager::endWait);
    _loader->add(this, &Pager::onLoading);
    _readAgain->add(this, [this] { readAnew(); });
    readAnew();
}

void Pager::show(const ListPage& page) {
    if (std::exchange(_isFirst, false)) {
        _list->set_emptyText(_isSearch ? _gettext("Your search was unsuccessful.") : _emptyText);
        _list->showFirstPage(page);
        _hasPage = true;
    } else {
        _list->showPage(page);
    }
    endWait();
}

void Pager::readAnew(const Callable<>& askForFirst) {
    _isSearch = false;
    ask(askForFirst);
}

void Pager::readInBackground() {
    _isSearch = false;
    _isFirst = true;
    _askForFirst();
}

void Pager::search(const Callable<>& forResults) {
    _isSearch = true;
    ask(forResults);
}

void Pager::ask(const Callable<>& forFirst) {
    _isFirst = true;
    wait();
    forFirst();
}

void Pager::onMore(int offset) {
    if (!_hasPage || _isFirst) return readAnew();  // the rows on show are those of another list
    _isFirst = false;
    wait();
    _ask(offset);
}

void Pager::wait() {
    if (!_isQuiet) _loader->dispatch(true);
    _isWaiting = _hasIndicator = true;
}

void Pager::endWait() {
    _isWaiting = false;
    if (std::exchange(_hasIndicator, false)) _loader->dispatch(false);
}

// Whoever has asked last has the indicator. It ends without a page when the request has failed.
void Pager::onLoading(bool isShown) {
    _hasIndicator = false;
    if (!isShown && std::exchange(_isWaiting, false) && !_hasPage) _list->offerFirstPage();
}

}  // namespace korvadia
