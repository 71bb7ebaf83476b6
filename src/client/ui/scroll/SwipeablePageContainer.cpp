/*
 * Sets pages in a row inside a scroll container that snaps to them, and keeps the dots in step.
 * Adding or clearing pages only invalidates; draw then sizes the pages, keeps the shown one in
 * place and lays the dots over the lower edge. Scrolling selects a dot, and a tapped dot scrolls
 * the row.
 */
#include "ui/scroll/SwipeablePageContainer.h"

#include "controls/ScrollContainer.h"
#include "ui/Kit.h"
#include "ui/buttons/KorvaPageIndicator.h"

namespace korvadia {

SwipeablePageContainer::SwipeablePageContainer(std::string pageIndicatorStyleName)
    : _screenContainer(add<ScrollContainer>(row())),
      _pageIndicator(add<KorvaPageIndicator>(std::move(pageIndicatorStyleName))) {
    _screenContainer->set_snapsToPages(true);
    _screenContainer->set_minPageThrowVelocity(1.5);
    _screenContainer->set_clipsContent(false);
    _screenContainer->set_scrollBars(Scroller::Bars::none);
    _screenContainer->allow(Flaw::cut | Flaw::unreachable);
    _screenContainer->on(Scroller::SCROLL, this, &SwipeablePageContainer::onScroll);
    _pageIndicator->on(CHANGE, this, &SwipeablePageContainer::onDotTapped);
}

void SwipeablePageContainer::addPage(Ref<DisplayObject> page) {
    _screenContainer->addChild(std::move(page));
    invalidate(DATA);
}

void SwipeablePageContainer::clearPages() {
    _screenContainer->removeChildren(true);
    invalidate(DATA);
}

DisplayObject* SwipeablePageContainer::getPageAtIndex(int index) const { return _screenContainer->childAt(index); }
void SwipeablePageContainer::set_clipsContent(bool clips) { _screenContainer->set_clipsContent(clips); }

void SwipeablePageContainer::scrollToPage(int index) {
    // Pages added since the last draw need their widths first, as the target depends on them.
    validate();
    _screenContainer->scrollToPageIndex(index, 0, 0.2);
}

double SwipeablePageContainer::get_relativePageIndex() const {
    const double page = _screenContainer->get_pageWidth();
    // At a page width of 400, a position of 600 gives 1.5. Before there is a width, the answer is
    // 0 instead of a division by zero.
    return page > 0 ? _screenContainer->get_horizontalScrollPosition() / page : 0;
}

void SwipeablePageContainer::draw() {
    const While placing(_isPlacing);
    // The shown page is read before the resize, since the old position means another page at a new
    // width.
    const int pages = _screenContainer->numChildren(), shown = _screenContainer->get_horizontalPageIndex();
    const double width = std::trunc(get_width());
    const bool isResized = width != _screenContainer->get_width();
    for (int i = 0; i < pages; ++i) {
        getPageAtIndex(i)->set_width(width);
        if (_adjustsPageHeight) getPageAtIndex(i)->set_height(get_height());
    }
    _screenContainer->resize(width, _adjustsPageHeight ? get_height() : NOT_SET);
    // Page 2 lies at 800 when pages are 400 wide, and must move to 1000 when they become 500 wide.
    if (isResized) _screenContainer->set_horizontalScrollPosition(shown * width);
    _screenContainer->validate();
    // Without adjusted heights the container takes its height from the row, so the row must be
    // validated before this. The dots below are placed by the height that results.
    takeSize(0, _adjustsPageHeight ? 0 : _screenContainer->get_height());

    _pageIndicator->set_pageCount(pages);
    _pageIndicator->set_visible(pages > 1);
    _pageIndicator->validate();
    _pageIndicator->place(std::trunc((width - _pageIndicator->get_width()) / 2),
                          std::trunc(get_height() - _pageIndicator->get_height() - scaled(10)));
}

void SwipeablePageContainer::onScroll() {
    _pageIndicator->set_selectedIndex(_screenContainer->get_horizontalPageIndex());
    raise(Scroller::SCROLL);
}

void SwipeablePageContainer::onDotTapped() {
    const int index = _pageIndicator->get_selectedIndex();
    _screenContainer->scrollToPageIndex(index, 0, 0.1);
    bubble(SWIPEABLE_PAGE_INDICATOR_CHANGED, index);
}

}  // namespace korvadia
