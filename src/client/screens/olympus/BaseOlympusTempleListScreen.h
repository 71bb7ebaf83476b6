#pragma once

#include "screens/olympus/BaseOlympusTabScreen.h"
#include "screens/olympus/TempleFilter.h"

namespace korvadia {

class BannerBox;
class PagedList;
class Scroller;

// The background of the list, which scrolls with it: the tab's head, and the box round the temples.
class TempleGround : public LayoutGroup {
public:
    explicit TempleGround(const Ref<LayoutGroup>& head);
    double get_top() const { return _top; }  // where the first temple begins
    void follow(const Scroller& list);

    BannerBox* box;
    Signal<> topChanged;

protected:
    void draw() override;

private:
    LayoutGroup* _rows;
    double _top = 0, _gone = 0;
};

// Base of the tabs that list temples, page by page. The view keeps order and filter, as it gets a new mediator whenever
// the player returns.
class BaseOlympusTempleListScreen : public BaseOlympusTabScreen {
public:
    using Temples = std::vector<Ref<TempleVO>>;
    enum Order { BY_OCEAN, AZ, ZA };

    BaseOlympusTempleListScreen();

    void setTemplesData(Temples temples);  // the list keeps its scroll position
    void sortTempleList(Order order);      // like a new filter, a new order scrolls the list to its top
    void set_filter(std::optional<TempleFilter> filter);
    const std::optional<TempleFilter>& get_filter() const { return _filter; }

protected:
    static constexpr int LIST_ITEMS_PER_PAGE = 15;

    LayoutGroup* const _parts;
    TempleGround* _ground;
    PagedList* _baseList;
    Order _order = BY_OCEAN;

private:
    Temples getShownTemples() const;
    void showFromTop();
    void onLoadMoreListItems(int offset);

    const Ref<LinearLayout> _rows = column({.across = Align::stretch});
    Temples _temples;
    std::optional<TempleFilter> _filter;
    int _loaded = 0;  // how many temples have been loaded; 0: none
};

}  // namespace korvadia
