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

// Stands between a PagedList and the model that reads its pages: it shows the loading indicator while one is awaited,
// asks again for one that has failed, and reads all of them once more when an order has failed. A part of the mediator:
//     _offers->pageSignal.add(this, [this](const ListPage& page) { _pager.show(page); });
//     _pager.start(_view->get_list(), {this, [this](int offset) { _offers->fetch(offset); }});
class Pager : public Listener {
public:
    // The first page may be asked for in another way, as by the player's rank. It may begin anywhere. A list that has
    // pages already has them read once more.
    void start(PagedList& list, Callable<int> ask, Callable<> askForFirst = {});
    void show(const ListPage& page);

    void set_isQuiet(bool isQuiet) { _isQuiet = isQuiet; }                  // it never shows the loading indicator
    void set_emptyText(std::string text) { _emptyText = std::move(text); }  // of the list, from its next first page on
    // The old rows stay until the first page has come.
    void readAnew() { readAnew(_askForFirst); }
    void readAnew(const Callable<>& askForFirst);  // this once in another way
    void readInBackground();                       // the same without the loading indicator
    void readOther();                              // for what the old rows are of no use, such as another town
    // Reads what comes, in the background: he stays where he is. What he chooses from waits until he has done so.
    void followNews(EditableList& list);
    void remove(const std::vector<Ref<AbstractItemRendererVO>>& deleted);  // the player stays where he is
    void search(const Callable<>& ask);  // a page without items says that nothing was found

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
    int _againFrom = 0;  // the page that comes next, where all are read once more

    Waiting _waiting;
    Inject<ErrorManager> _errors;
    Inject<HeartbeatByMinuteSignal> _minute;
    Inject<LocalMidnightSignal> _midnight;
    Inject<MoreIsUnreadSignal> _moreIsUnread;
    Inject<ReadAgainSignal> _readAgain;
};

}  // namespace korvadia
