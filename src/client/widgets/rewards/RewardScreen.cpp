/*
 * Builds the common frame of the reward screens: heading and line, a shaded band with the glowing
 * icon, the ribbon with its text and flame, and a column for further parts. Each view is anchored
 * to one made before it, so the order of creation matters. The flame is shown in
 * initializeComponents and hidden in cleanup.
 */
#include "widgets/rewards/RewardScreen.h"

#include "stage/Image.h"
#include "ui/effects/AnimatedFlameShell.h"
#include "ui/frames/Scale3TiledImageContainer.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

RewardScreen::RewardScreen(bool showTopGradient) : BaseSingleScreen(showTopGradient) {
    _contentContainer->set_showBottomGradient(false);
    _contentContainer->set_layout(column({.padding = {scaled(20), 0}, .across = Align::stretch}));
    auto* const panel = _contentContainer->add<LayoutGroup>(make<AnchorLayout>());

    auto* const heading = panel->add<Label>(_gettext("Congratulations!"), Label::CONGRATULATIONS_TITLE_STYLE);
    heading->anchor().top(0).sides(scaled(30));
    auto* const line = panel->add<AssetLoadedScale3Image>("subscreen_h_line");
    line->anchor().top(scaled(10), heading).sides(scaled(30));

    auto* const band = panel->add<LayoutGroup>(make<AnchorLayout>());
    auto shade = make<Quad>(1, 1, TextFormatPool::SHADE);
    shade->set_alpha(0.5);
    band->set_background(shade);
    band->anchor().top(0, line).sides(0);
    _centerIconGlow = band->add<AssetLoadedImage>("reward-glow");
    _centerIconGlow->set_alpha(0.5);
    // Multiplies the scale that the image already has instead of replacing it: 2 becomes 1.5.
    _centerIconGlow->set_scale(0.75 * _centerIconGlow->get_scaleX());
    _centerIconGlow->anchor().top(0).bottom(scaled(60)).centerX();
    _centerIcon = band->add<LayoutGroup>(make<AnchorLayout>());
    // Centred on the glow, not on the band, as the band has 60 units more room below the glow.
    _centerIcon->anchor().centerX(0, _centerIconGlow).centerY(0, _centerIconGlow);

    auto* const banderole = panel->add<Scale3TiledImageContainer>();
    banderole->anchor().top(0, band).percentWidth(80).centerX();
    _ribbonText = panel->add<Label>("", "YELLOW_TEXT TRAJAN ALIGN_CENTER MULTILINE NO_GLOW");
    // With 65 percent against the ribbon's 80, the text leaves 7.5 percent of the panel's width
    // free at either end of the ribbon.
    _ribbonText->anchor().percentWidth(65).centerX().centerY(0, banderole);
    panel->add<AssetLoadedImage>("line_glow")->anchor().top(0, banderole).centerX();
    _flame = panel->add<AnimatedFlameShell>();
    // The negative distance lets the flame overlap the ribbon by 14 units.
    _flame->anchor().centerX().bottom(scaled(-14), banderole);
    for (auto* view : {static_cast<DisplayObject*>(_centerIcon), _centerIconGlow}) view->set_visible(false);

    _parts = _contentContainer->add<LayoutGroup>(
        column({.gap = scaled(20), .padding = {scaled(20), scaled(30)}, .across = Align::center}));
}

void RewardScreen::initializeComponents() { _flame->show(); }

void RewardScreen::cleanup() { _flame->hide(); }

}  // namespace korvadia
