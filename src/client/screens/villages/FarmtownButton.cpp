/*
 * Builds the button's face once, with blank texts and picture, and fills it when a loot arrives.
 * set_lootData() may be called again on the same button, since it overwrites the picture and all
 * three texts, while set_isActive() leaves the loot alone and changes only whether the button can
 * be pressed and how it looks.
 */
#include "screens/villages/FarmtownButton.h"

#include "ui/WidgetTools.h"

namespace korvadia {

FarmtownButton::FarmtownButton() {
    const auto face = make<LayoutGroup>(row({.gap = scaled(14), .across = Align::center}));
    _picture = face->add<AssetLoadedImage>("");
    auto* const facts = face->add<LayoutGroup>(column({.gap = scaled(2)}));
    _amount = facts->add<Label>("", "BOLD LARGE_TEXT");
    auto* const rest = facts->add<LayoutGroup>(row({.gap = scaled(4), .across = Align::center}));
    rest->add<AssetLoadedImage>("unlock_timer_icon")->resize(scaled(24), scaled(24));
    _time = rest->add<Label>();
    _mood = facts->add<Label>("", "SIZE_20_TEXT");
    face->set_touchable(false);

    set_padding({scaled(12), scaled(14)});
    set_align(Align::start);
    set_pressedOffset({0, 2});
    set_skin(make<AssetLoadedScale9Image>("quest_bg_tasks"));
    set_icon(face);
}

void FarmtownButton::set_lootData(Ref<Loot> loot) {
    _loot = std::move(loot);
    showPicture(*_picture, _loot->get_textureId());
    // The picture gets the same square size again with each loot, whichever texture was put in.
    _picture->resize(scaled(72), scaled(72));
    _amount->set_text(std::to_string(_loot->resourcesAmount));
    _time->set_text(_loot->get_formattedTime());
    // A satisfactionReduction of 5 reads "Mood: -5%".
    _mood->set_text(_gettext("Mood: %1s", "-" + std::to_string(_loot->satisfactionReduction) + "%"));
}

void FarmtownButton::set_isActive(bool isActive) {
    set_isEnabled(isActive);
    set_alpha(isActive ? 1 : 0.5);
    allow(Flaw::faint);
}

}  // namespace korvadia
