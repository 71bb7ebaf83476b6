#include "screens/temple/GodSelection.h"

namespace korvadia {

GodSelection::GodSelection(Ref<God> god)
    : LayoutGroup(column({.gap = scaled(-8), .across = Align::center})), _god(god) {
    set_name(god->type);
    on(TOUCH, this, &GodSelection::onTouch);
    auto* const medallion = add<LayoutGroup>(make<AnchorLayout>());
    medallion->resize(scaled(132), scaled(132));
    const auto addPicture = [medallion](const std::string& textureId, double side) {
        auto* const picture = medallion->add<AssetLoadedImage>(textureId);
        picture->resize(scaled(side), scaled(side));
        picture->anchor().center();
        return picture;
    };
    _glow = addPicture("god_worship_glow", 132);
    _glow->set_name("glow");
    addPicture(god->get_textureId(), 92);
    _selector = addPicture("god_selector", 108);
    _selector->set_name("selector");
    add<Label>(god->name, "TRAJAN YELLOW_TEXT SMALL_TEXT");
}

void GodSelection::onTouch(const Touches& touches) {
    if (_tap.follow(touches)) bubble(SELECTED, _god->type);
}

}  // namespace korvadia
