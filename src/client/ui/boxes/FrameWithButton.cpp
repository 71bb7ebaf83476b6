/*
 * Centres a button on a tiled plate, with scaled(30) kept free above and below it.
 */
#include "ui/boxes/FrameWithButton.h"

namespace korvadia {

FrameWithButton::FrameWithButton(Ref<KorvaButton> button) : LayoutGroup(make<AnchorLayout>()) {
    const auto plate = make<AssetLoadedScale9Image>("bg_resources");
    plate->set_isTiled(true);
    set_background(plate);
    // Only the standard button gets its width here. After this block there is a button in any
    // case, which the setters rely on.
    if (!button) {
        button = make<KorvaButton>(KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        button->set_width(scaled(KorvaButton::DEFAULT_WIDTH));
    }
    _button = add(button);
    _button->anchor().top(scaled(30)).bottom(scaled(30)).centerX();
}

}  // namespace korvadia
