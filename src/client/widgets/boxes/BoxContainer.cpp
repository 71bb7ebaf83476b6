/*
 * Stacks a title above a column for the content. Views go into that inner column, so the title
 * stays first, and `setTitle` brings back a title that was hidden.
 */
#include "widgets/boxes/BoxContainer.h"

#include "ui/WidgetTools.h"
#include "ui/text/TitleWithOrnamentalLine.h"

namespace korvadia {

BoxContainer::BoxContainer()
    : LayoutGroup(column({.gap = scaled(10), .padding = scaled(20), .across = Align::stretch})),
      _title(add<TitleWithOrnamentalLine>("HEADER_TEXT")),
      _content(add<LayoutGroup>(column({.gap = scaled(15), .across = Align::center}))) {
    set_background(ground("quest_bg_tasks"));
}

void BoxContainer::setTitle(std::string text) {
    _title->set_text(std::move(text));
    setShown(*_title, true);
}

void BoxContainer::hideTitle() { setShown(*_title, false); }

}  // namespace korvadia
