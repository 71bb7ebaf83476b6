/*
 * Registers the looks of bevel buttons, link buttons and page indicators with the theme, each
 * under a control type and a style name. wireButtons() hands over one callback that fills the
 * theme; the functions above it each dress one control.
 */
#include "assets/BevelImage.h"
#include "ui/Kit.h"
#include "ui/StyleTokens.h"
#include "ui/buttons/BevelButton.h"
#include "ui/buttons/ButtonInitializer.h"
#include "ui/buttons/KorvaPageIndicator.h"
#include "ui/buttons/LinkButton.h"

namespace korvadia {

namespace {

// Without a face the result is the bare bevel.
Ref<BevelImage> bevelRound(Ref<DisplayObject> face, const std::string& textureName) {
    auto bevel = make<BevelImage>();
    bevel->set_bevelTextureName(textureName);
    if (face) bevel->set_scaledInnerDisplayObject(std::move(face), scaled(8));
    return bevel;
}

void bevelLook(BevelButton& button) {
    const std::string bevel =
        button.hasStyle(BevelButton::BROWN_BEVEL) ? BevelImage::BROWN_BEVEL : BevelImage::BLUE_BEVEL;
    // Both faces get a bevel of the same colour, the pressed one from the texture with "_pressed"
    // added to its name. If there is no pressed face, no skin is set for the down state here.
    button.set_skin(bevelRound(button.innerComponent, bevel));
    if (button.innerComponentPressed)
        button.set_skin(ButtonState::down, bevelRound(button.innerComponentPressed, bevel + "_pressed"));
}

// The tokens give background and border, and the calls after them set letters and sizes. The touch
// area is at least 64 high although the button may be only 42, so that a small link is easy to
// hit.
void linkLook(ButtonWithLabelCropper& button) {
    KorvaButtonInitializer::apply(StyleTokens("BACKGROUND_BROWN BORDER_GOLD_THIN"), button);
    button.set_labelFactory(DefaultInitializer::labelFactory("SIZE_20_TEXT BOLD YELLOW_TEXT"));
    button.set_minHeight(scaled(42));
    button.set_padding({scaled(4), scaled(16)});
    button.set_minTouchSize(0, scaled(64));
}

void overlayIndicatorLook(KorvaPageIndicator& dots) {
    const auto picture = [](const char* name) { return Factory<DisplayObject>::of<AssetLoadedImage>(name); };
    dots.set_symbols(picture("page_indicator"), picture("page_indicator_active"));
    dots.set_separatorFactory(picture("indicator_seperator"));
    dots.set_gap(scaled(14));
    dots.set_minTouchSize(0, scaled(64));
}

// The overlay look with a line added at both ends, so a change to the overlay look shows here too.
void classicIndicatorLook(KorvaPageIndicator& dots) {
    overlayIndicatorLook(dots);
    dots.set_leftLine(make<AssetLoadedImage>("indicator_line_left"));
    dots.set_rightLine(make<AssetLoadedImage>("indicator_line_right"));
}

}  // namespace

void wireButtons(Wiring& wiring) {
    wiring.looks([](Theme& theme) {
        // One function serves all three names: it asks for the brown style itself and gives blue
        // to the rest.
        for (const char* style : {"", BevelButton::BLUE_BEVEL, BevelButton::BROWN_BEVEL})
            theme.set<BevelButton>(style, bevelLook);
        // Must match the style name that LinkButton gives its inner button.
        theme.set<ButtonWithLabelCropper>("link-button", linkLook);
        // Nothing is left to dress: LinkButton reads its alignment from the style name in
        // initialize().
        for (const char* style : {LinkButton::LEFT_ALIGNED, LinkButton::RIGHT_ALIGNED})
            theme.set<LinkButton>(style, [](LinkButton&) {});
        theme.set<KorvaPageIndicator>(KorvaPageIndicator::OVERLAY_STYLE, overlayIndicatorLook);
        theme.set<KorvaPageIndicator>(KorvaPageIndicator::CLASSIC_STYLE, classicIndicatorLook);
    });
}

}  // namespace korvadia
