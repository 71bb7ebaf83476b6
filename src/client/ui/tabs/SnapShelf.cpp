/*
 * Shows items on a band, with separators between them, and selects them by tap, drag or wheel.
 * During a drag or throw, ShelfStrip marks and announces each new middle element it sees without
 * steering the scroller. When the strip rests, the base finds that element already selected and
 * only centres it.
 */
#include "ui/tabs/SnapShelf.h"

#include "controls/Scroller.h"
#include "ui/WidgetTools.h"

namespace korvadia {

namespace {

// While the player drags or throws the strip, it selects each element that comes to its middle.
class ShelfStrip : public BaseSnapToElementScroller {
public:
    ShelfStrip() {
        _scroller->on(BEGIN_INTERACTION, this, [this] { _isThrown = true; });
        _scroller->on(Scroller::SCROLL, this, &ShelfStrip::selectMiddle);
    }
    void updateSelectedElement(BaseSnapElement& element, double seconds) override {
        // A chosen element ends the throw. Otherwise the tween to it would also select the
        // elements it passes.
        _isThrown = false;
        BaseSnapToElementScroller::updateSelectedElement(element, seconds);
    }

private:
    void selectMiddle() {
        auto* const middle = _isThrown ? getSnapElement(_scroller->get_horizontalScrollPosition()) : nullptr;
        if (!middle || middle == get_selectedElement()) return;
        // Marks without updateSelectedElement(), whose scrolling would stop the player's movement.
        mark(*middle);
        raise(SELECTED_ELEMENT, *middle);
    }

    bool _isThrown = false;
};

}  // namespace

SnapShelf::SnapShelf(const char* separatorTextureId)
    : LayoutGroup(make<AnchorLayout>()), _separatorTextureId(separatorTextureId) {
    add<AssetLoadedImage>("snapscroller_background")->anchor().top(0).sides(-scaled(30));
    strip = add<ShelfStrip>();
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
    // The reference stays valid after the move below, because the strip then holds the element.
    const BaseSnapElement& item = *added;
    const bool isFirst = strip->get_numElements() == 0;
    strip->addSnapElement(std::move(added));
    if (isFirst) return;
    const auto separator = make<AssetLoadedImage>(_separatorTextureId);
    // Centres the separator in the gap before the item, so it needs the x that addSnapElement()
    // has just set. For an item at 290 that is 60 wide, with a gap of 10 and a separator of 4, it
    // is 253: the gap runs from 250 to 260.
    separator->place(std::trunc(item.get_x() - (item.get_width() + strip->get_xGap() + separator->get_width()) / 2),
                     centredIn(item.get_height(), separator->get_height()));
    strip->addOtherElement(separator);
}

}  // namespace korvadia
