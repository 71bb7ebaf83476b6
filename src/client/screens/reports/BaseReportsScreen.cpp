/*
 * Sets up what the report screens share: a notice at the top and below it a paged list, whose taps
 * are raised as events. A subclass has to hand its list to place() before get_list() or
 * hasReports() is used, since `_list` is null until then.
 */
#include "screens/reports/BaseReportsScreen.h"

#include "ui/WidgetTools.h"
#include "widgets/reports/ReportItemRenderer.h"

namespace korvadia {

BaseReportsScreen::BaseReportsScreen(std::string title) : BaseOverlayFrameScreen(make<AnchorLayout>()) {
    set_title(std::move(title));
    _notice->set_isMultiLine(true);
    _notice->set_unscaledHorizontalPadding(20);
    _notice->anchor().top(scaled(24)).sides(scaled(15));
    showNotice({});
}

void BaseReportsScreen::place(LayoutGroup& body, PagedList& list) {
    _list = &list;
    body.anchor().top(scaled(10), _notice).sides(0).bottom(scaled(15));
    list.set_layout(column({.gap = 1, .across = Align::stretch}));
    list.set_rowClass<ReportItemRenderer>();
    // The mode is read at each tap, so it can change without a new listener.
    list.on(ReportItemRenderer::TAPPED, this,
            [this](Ref<ReportData> report) { raise(_isChoosing ? CHOOSE_REPORT : OPEN_REPORT, report); });
    list.on(PagedList::ITEMS_CHANGED, this, [this] { invalidate(DATA); });
}

bool BaseReportsScreen::hasReports() const {  // a row "More..." alone doesn't count
    const auto items = _list->get_dataProvider();
    return items && items->get_length() > 0 && as<ReportData>(items->getItemAt(0));
}

void BaseReportsScreen::showNotice(const std::string& text) {
    _notice->set_text(text);
    setShown(*_notice, !text.empty());
}

}  // namespace korvadia
