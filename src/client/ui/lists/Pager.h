#pragma once

#include <string>
#include <vector>

#include "core/Callable.h"
#include "core/Inject.h"
#include "core/Ref.h"
#include "server/api/Waiting.h"

namespace korvadia {

struct AbstractItemRendererVO;
class EditableList;
class ErrorManager;
class HeartbeatByMinuteSignal;
class LocalMidnightSignal;
class MoreIsUnreadSignal;
class PagedList;
class ReadAgainSignal;
struct ListPage;

// Reads the pages of a PagedList by a model. It shows the loading indicator meanwhile, offers another try when a page
// has failed, and reads all pages again after an order has failed. A part of the mediator:
//     _offers->pageSignal.add(this, [this](const ListPage& page) { _pager.show(page); });
//     _pager.start(_view->get_list(), {this, [this](int offset) { _offers->fetch(offset); }});
class Pager : public Listener {
public:
    // Asks for the first page, by `askForFirst` if it needs another question, such as one by the player's rank. The
    // first page may begin anywhere. If the list has pages already, they are read again.
    void start(PagedList& list, Callable<int> ask, Callable<> askForFirst = {});
    void show(const ListPage& page);

    void set_isQuiet(bool isQuiet) { _isQuiet = isQuiet; }  // true: never shows the loading indicator
    // the text of an empty list, from the next first page on
    void set_emptyText(std::string text) { _emptyText = std::move(text); }
    // The old rows stay until the first page has come.
    void readAnew() { readAnew(_askForFirst); }
    void readAnew(const Callable<>& askForFirst);  // the same, this time with another question
    void readInBackground();                       // the same without the loading indicator
    void readOther();                              // clears the list first: for another subject, such as another town
    // Reads new items in the background, and keeps the list where the player has scrolled it. While the player ticks
    // items, this waits.
    void followNews(EditableList& list);
    // keeps the list where the player has scrolled it
    void remove(const std::vector<Ref<AbstractItemRendererVO>>& deleted);
    void search(const Callable<>& ask);  // an answer without items is told as "nothing found"

private:
    enum Page { NEXT, FIRST, AGAIN };

    void readAgain();
    bool isReadyForNews() const;
    void readNews();
    void askForPage(const Callable<>& question, Page coming);
    void onMore(int offset);
    void onEnd(bool isAnswered);

    PagedList* _list = nullptr;
    Callable<int> _ask;
    Callable<> _askForFirst;
    std::string _emptyText;
    bool _isQuiet = false, _hasPage = false;
    Page _coming = NEXT;
    bool _isSearch = false;
    bool _hasNews = false, _isChoosing = false;
    int _againFrom = 0;  // while all pages are read again: the next offset

    Waiting _waiting;
    Inject<ErrorManager> _errors;
    Inject<HeartbeatByMinuteSignal> _minute;
    Inject<LocalMidnightSignal> _midnight;
    Inject<MoreIsUnreadSignal> _moreIsUnread;
    Inject<ReadAgainSignal> _readAgain;
};

}  // namespace korvadia
