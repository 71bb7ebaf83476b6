/*
 * Centres a count on the red plate and takes the plate's size as its own, so that an owner can
 * place the badge by its width.
 */
#include "ui/navigation/SimpleBadge.h"

#include "ui/Kit.h"

namespace korvadia {

SimpleBadge::SimpleBadge() : LayoutGroup(make<AnchorLayout>()) {
    const auto* const plate = add<AssetLoadedImage>("badge_red");
    resize(plate->get_width(), plate->get_height());
    _number = add<Label>("", "CALIBRI BOLD SIZE_20_TEXT WHITE_TEXT NO_GLOW");
    _number->anchor().center();
}

void SimpleBadge::set_amount(int amount) { _number->set_text(textOf(amount)); }

}  // namespace korvadia
