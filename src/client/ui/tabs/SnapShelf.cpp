#include "ui/tabs/SnapShelf.h"

#include "ui/WidgetTools.h"

namespace korvadia {

SnapShelf::SnapShelf(const char* separatorTextureId)
    : LayoutGroup(make<AnchorLayout>()), _separatorTextureId(separatorTextureId) {
    add<AssetLoadedImage>("snapscroller_background")->anchor().top(0).sides(-scaled(30));
    strip = add<BaseSnapToElementScroller>();
    strip->anchor().top(0).sides(-scaled(30));
    strip->set_xGap(scaled(40));
    strip->set_paddingTop(scaled(20));
    strip->addSnapIndicator(make<BaseSnapToElementIndicator>());
    strip->on(TRIGGERED, this, [this](Ref<Counted> tapped) {
        if (const auto item = as<BaseSnapElement>(tapped); item && !item->get_isSelected())
            strip->set_selectedElement(*item);
    });
}

void SnapShelf::addItem(Ref<BaseSnapElement> added) {
    const BaseSnapElement& item = *added;
    const bool isFirst = strip->get_numElements() == 0;
    strip->addSnapElement(std::move(added));
    if (isFirst) return;
    const auto separator = make<AssetLoadedImage>(_separatorTextureId);
    separator->place(std::trunc(item.get_x() - (item.get_width() + strip->get_xGap() + separator->get_width()) / 2),
                     centredIn(item.get_height(), separator->get_height()));
    strip->addOtherElement(separator);
}

}  // namespace korvadia
