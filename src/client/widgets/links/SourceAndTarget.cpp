/*
 * Stacks two link headers with an arrow between them, all hidden until links arrive. Both setters
 * go through show().
 */
#include "widgets/links/SourceAndTarget.h"

namespace korvadia {

SourceAndTarget::SourceAndTarget()
    : LayoutGroup(column({.gap = scaled(6), .across = Align::stretch})),
      _source(add(makeSide("icon_report_town_src"))),
      _arrow(add<ArrowHeader>(ArrowHeader::STYLE_REPORT_SCREEN)),
      _target(add(makeSide("icon_report_town_target"))) {
    _arrow->setPaddings({0, 0, scaled(44), 0});
    // The list's type is spelled out because the pointers are of different classes.
    for (auto* part : std::initializer_list<Control*>{_source, _arrow, _target}) setShown(*part, false);
}

Ref<LinkHeader> SourceAndTarget::makeSide(const char* picture) {
    auto side = make<LinkHeader>(LinkItem::PAPER_STYLE);
    side->set_imageTextureId(picture);
    side->set_imageBorderTextureId("");
    side->set_firstGap(scaled(14));
    side->set_linkItemProperties([](LinkItem& item) {
        item.setPaddings({scaled(6), scaled(6)});
        item.set_secondGap(scaled(8));
    });
    return side;
}

void SourceAndTarget::show(LinkHeader& side, LinkHeader::Records links) {
    // Has to come before the move, which takes the links away.
    setShown(side, !links.empty());
    side.set_linkHeaderVOList(std::move(links));
    // Judged from both sides after every call, so source and target may be set in either order.
    setShown(*_arrow, _source->get_visible() && _target->get_visible());
}

}  // namespace korvadia
