#include "widgets/boxes/BoxContainer.h"

#include "ui/Kit.h"
#include "ui/text/TitleWithOrnamentalLine.h"

namespace korvadia {

BoxContainer::BoxContainer()
    : LayoutGroup(column({.gap = scaled(10), .padding = scaled(20), .across = Align::stretch})),
      _title(add<TitleWithOrnamentalLine>("HEADER_TEXT")),
      _content(add<LayoutGroup>(column({.gap = scaled(15), .across = Align::center}))) {
    set_background(ground("quest_bg_tasks"));
}

void BoxContainer::setTitle(std::string text) { _title->set_text(std::move(text)); }

void BoxContainer::hideTitle() {
    _title->set_visible(false);
    _title->set_includeInLayout(false);
}

}  // namespace korvadia
