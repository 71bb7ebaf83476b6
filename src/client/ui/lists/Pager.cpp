/*
 * Decides when the pages of a PagedList are read and what becomes of each page that arrives.
 * Questions go out through the callbacks given to start(), which therefore has to come first, and
 * answers come back through show(). A page does not say why it was asked for: show() goes by
 * _coming, which must be set before the question. Requests through askForPage are watched by
 * _waiting, while news and readInBackground ask directly and so show no loading indicator.
 */
#include "ui/lists/Pager.h"

#include "assets/ViewContracts.h"
#include "foundation/texts/Underscore.h"
#include "messages/ErrorSignals.h"
#include "messages/MoreIsUnreadSignal.h"
#include "server/errors/ErrorManager.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/editbars/EditableList.h"
#include "ui/lists/InfiniteListCollection.h"
#include "ui/lists/PagedList.h"
#include "ui/text/Label.h"

namespace korvadia {

void Pager::start(PagedList& list, Callable<int> ask, Callable<> askForFirst) {
    _list = &list;
    _ask = std::move(ask);
    _askForFirst = askForFirst ? std::move(askForFirst) : Callable<>(this, [this] { _ask(0); });
    // Kept because a search puts its own text into the list, and the next ordinary first page has
    // to bring this one back.
    _emptyText = list.get_emptyText();
    list.on(BaseList::LOAD_NEW_LIST_ELEMENTS, this, &Pager::onMore);
    list.on(DisplayObject::REMOVED_FROM_STAGE, this, [this] { _waiting.end(); });
    _readAgain->add(this, &Pager::readAgain);
    _midnight->add(&list, &PagedList::updateListElements);  // rows that said "today" have to say "yesterday"
    _hasPage = bool(list.get_dataProvider());
    _hasPage ? readAgain() : readAnew();
}

void Pager::show(const ListPage& page) {
    if (_coming == AGAIN) {
        // A background page that arrives while the player ticks items is dropped, as it would
        // replace the rows under his hand. After readNews, _hasNews is still set, so the reading
        // begins again when the choosing ends.
        if (_isChoosing && !_waiting.isUnderWay()) return;
        // The offset is stored before asking, so that another try after a failure repeats this
        // page and not the whole reading.
        if (const auto next = _list->showAgain(page)) return _ask(_againFrom = *next);
        _coming = NEXT;
        _hasNews = false;
        return;
    }
    if (std::exchange(_coming, NEXT) == NEXT) return _list->showPage(page);
    _list->set_emptyText(_isSearch ? _gettext("Your search was unsuccessful.") : _emptyText);
    IRetryOffering::offerAround(*_list, false);  // first, as the list needs its room to open at the player's own row
    _list->showFirstPage(page);
    _hasPage = true;
    _hasNews = false;
}

void Pager::readAnew(const Callable<>& askForFirst) {
    _isSearch = false;
    askForPage(askForFirst, FIRST);
}

// Without rows of the ordinary list there is no place to keep, so a search or a missing first page
// leads to a fresh start.
void Pager::readAgain() {
    if (!_hasPage || _coming == FIRST || _isSearch) return readAnew();
    _againFrom = _list->beginAgain();
    askForPage({this, [this] { _ask(_againFrom); }}, AGAIN);
}

void Pager::readInBackground() {
    _isSearch = false;
    _coming = FIRST;
    _askForFirst();
}

// Until the new first page has come, the lowered _hasPage holds back news and makes onMore and
// readAgain read from the start.
void Pager::readOther() {
    _hasPage = false;
    readAnew();
}

void Pager::followNews(EditableList& list) {
    _moreIsUnread->add(this, [this] {
        // Stays set until the new pages have been shown, so news that comes at a bad moment is not
        // lost.
        _hasNews = true;
        readNews();
    });
    _minute->add(this, [this] {
        // While a rereading is under way, readNews would throw away its pages and begin again at
        // the first offset.
        if (_coming != AGAIN) readNews();  // items that arrived while the player was asked something
    });
    list.on(EditableList::EDITING, this, [this](bool isChoosing) {
        _isChoosing = isChoosing;
        readNews();
    });
}

// While the player is asked whether to try again, no other request may replace the failed one.
bool Pager::isReadyForNews() const {
    return _hasNews && _hasPage && !_isChoosing && !_waiting.isUnderWay() && !_errors->get_isShowing();
}

void Pager::readNews() {
    if (!isReadyForNews()) return;
    _coming = AGAIN;
    _ask(_againFrom = _list->beginAgain());
}

void Pager::remove(const std::vector<Ref<AbstractItemRendererVO>>& deleted) {
    _list->remove(deleted);
    const auto rest = _list->get_dataProvider();
    // If just the loading row is left, no item remains whose place could be kept.
    if (rest->get_length() == 1 && as<AbstractItemRendererLoadingVO>(rest->getItemAt(0))) readAnew();  // "More..."
}

void Pager::search(const Callable<>& forResults) {
    _isSearch = true;
    askForPage(forResults, FIRST);
}

void Pager::onMore(int offset) {
    if (!_hasPage || _coming == FIRST) return readAnew();  // the rows on show belong to another list
    askForPage({this, [=, this] { _ask(offset); }}, NEXT);
}

// The question is captured by value: callers pass temporaries, and another try may need it after
// they are gone.
void Pager::askForPage(const Callable<>& question, Page coming) {
    _coming = coming;
    IRetryOffering::offerAround(*_list, false);
    _waiting.ask([question] { question(); }, {this, &Pager::onEnd},
                 _isQuiet ? Waiting::UNSEEN : LoadingUISignal::STANDARD_DELAY);
}

// Another try is offered in the list only while it has no valid rows. News held back by the
// request gets its chance here.
void Pager::onEnd(bool isAnswered) {
    IRetryOffering::offerAround(*_list, !isAnswered && !_hasPage);
    readNews();
}

}  // namespace korvadia
