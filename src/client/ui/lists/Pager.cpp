#include "ui/lists/Pager.h"

#include "assets/ViewContracts.h"
#include "foundation/texts/Underscore.h"
#include "messages/ErrorSignals.h"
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
    list.on(DisplayObject::REMOVED_FROM_STAGE, this, [this] { _waiting.end(); });
    _readAgain->add(this, [this] { readAnew(); });
    readAnew();
}

void Pager::show(const ListPage& page) {
    if (!std::exchange(_isFirst, false)) return _list->showPage(page);
    _list->set_emptyText(_isSearch ? _gettext("Your search was unsuccessful.") : _emptyText);
    _list->showFirstPage(page);
    _hasPage = true;
}

void Pager::readAnew(const Callable<>& askForFirst) {
    _isSearch = false;
    askForPage(askForFirst, true);
}

void Pager::readInBackground() {
    _isSearch = false;
    _isFirst = true;
    _askForFirst();
}

void Pager::readNews() {
    if (!_waiting.isUnderWay()) readInBackground();
}

void Pager::remove(const std::vector<Ref<AbstractItemRendererVO>>& deleted) {
    _list->remove(deleted);
    const auto rest = _list->get_dataProvider();
    if (rest->get_length() == 1 && as<AbstractItemRendererLoadingVO>(rest->getItemAt(0))) readAnew();  // "More..."
}

void Pager::search(const Callable<>& forResults) {
    _isSearch = true;
    askForPage(forResults, true);
}

void Pager::onMore(int offset) {
    if (!_hasPage || _isFirst) return readAnew();  // the rows on show are those of another list
    askForPage({this, [=, this] { _ask(offset); }}, false);
}

void Pager::askForPage(const Callable<>& question, bool isFirst) {
    _isFirst = isFirst;
    IRetryOffering::offerAround(*_list, false);
    _waiting.ask([question] { question(); }, {this, &Pager::onEnd},
                 _isQuiet ? Waiting::UNSEEN : LoadingUISignal::STANDARD_DELAY);
}

void Pager::onEnd(bool isAnswered) { IRetryOffering::offerAround(*_list, !isAnswered && !_hasPage); }

}  // namespace korvadia
