/*
 * Shows a picture, shrunk to fit its slot, beside a title and a description that are set
 * separately.
 */
#include "widgets/endgames/PowerIconInSlotWithText.h"

#include "ui/WidgetTools.h"

namespace korvadia {

PowerIconInSlotWithText::PowerIconInSlotWithText() : LayoutGroup(row({.gap = scaled(16), .across = Align::center})) {
    auto* const slot = add<LayoutGroup>(make<AnchorLayout>());
    slot->add<AssetLoadedImage>("inventory_slot")->anchor().top(0).left(0);
    _icon = slot->add<AssetLoadedImage>("");
    _icon->anchor().centerX().centerY();
    auto* const texts = add<LayoutGroup>(column({.gap = scaled(4), .across = Align::stretch}));
    texts->anchor().percentWidth(100);
    _title = texts->add<Label>("", "BOLD MULTILINE");
    _description = texts->add<Label>("", "MULTILINE");
}

void PowerIconInSlotWithText::setPower(const IStashable& item) {
    showPicture(*_icon, item.get_textureId());
    const double width = _icon->get_width(), height = _icon->get_height();
    // Scales by the longer side and never enlarges: if scaled(90) is 90, a picture of 180 by 120
    // becomes 90 by 60, and one of 60 by 40 stays. The 1.0 in the maximum prevents a division by
    // zero for a picture without a size.
    const double scale = std::min(1.0, scaled(90) / std::max({width, height, 1.0}));
    _icon->resize(width * scale, height * scale);
}

}  // namespace korvadia
