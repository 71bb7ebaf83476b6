/*
 * Stacks a ribbon, a backing and a button, from back to front, all centred on each other.
 */
#include "ui/buttons/ActionRibbon.h"

#include "ui/frames/Scale3TiledImageContainer.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

ActionRibbon::ActionRibbon(std::string label)
    : LayoutGroup(make<AnchorLayout>()),
      banderole(add<Scale3TiledImageContainer>()),
      button(add<KorvaButton>(std::move(label), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON)) {
    banderole->anchor().percentWidth(100).center();
    // The size has to be set before the backing is made, since the backing takes its own from it.
    button->resize(scaled(KorvaButton::BIG_WIDTH), scaled(KorvaButton::BIG_HEIGHT));
    button->anchor().center();

    // Covers the ribbon's hems, which would shine through a disabled button.
    const auto backing =
        make<Quad>(button->get_width() - scaled(8), button->get_height() - scaled(8), TextFormatPool::SHADE);
    backing->anchor().center();
    // The ribbon was added first and has index 0, so index 1 puts the backing between it and the
    // button, which moves up to 2.
    addChildAt(backing, 1);
}

}  // namespace korvadia
