/*
 * Registers with the theme the functions that give progress bars their textures, padding and
 * caption format. Bars of the two tables share one function for each table, which finds its row
 * again from the style names of the bar it is given. The other styles have a function each, with
 * the texture names written in it. setBar() and setCaption() do the common part for both kinds.
 */
#include "ui/bars/ProgressbarInitializer.h"

#include <algorithm>

#include "assets/AssetLoadedScale9Image.h"
#include "controls/Theme.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "ui/bars/DualColorProgressBarWithText.h"
#include "ui/bars/ProgressBarWithDualBar.h"
#include "ui/bars/ProgressBarWithIconAndText.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

namespace {

constexpr const char* DARK = "progressbar_background";
constexpr const char* PAPER = "progressbar_paper_background";

// A row without a third value gets the dark background.
struct BarLook {
    std::string_view styleName;
    const char* fill;
    const char* background = DARK;
};
// The last row is also what barLookOf() falls back on when no name matches, so new rows belong
// above it.
constexpr BarLook CAPTIONED_BARS[]{
    {"barracks-progress-bar-name", "progressbar_fill_orange"},
    {"blue_progressbar", "progressbar_fill_blue"},
    {"red_progressbar", "progressbar_fill_red"},
    {"orange_progressbar", "progressbar_fill_orange"},
    {"townoverview-progress-bar", "progressbar_fill_green"},
    {"expansion-progress-bar", "progressbar_fill_green"},
    {"farmTownDetailProgressBar", "progressbar_fill_green"},
    {"NewUiProgressBarBlue", "progressbar_fill_blue", PAPER},
    {"NewUiProgressBarGreen", "progressbar_fill_green", PAPER},
    {"NewUiProgressBarRed", "progressbar_fill_red", PAPER},
    {"townOverviewProgressBarBlue", "progressbar_fill_blue"},
    {"townOverviewProgressBarGreen", "progressbar_fill_green"},
    {"townOverviewProgressBarRed", "progressbar_fill_red"},
    {"iron-progress-bar", "progressbar_fill_blue"},  // white letters would be lost on silver
    {"techTreeProgressBarGreen", "progressbar_fill_green"},
    {"techTreeProgressBarRed", "progressbar_fill_red"},
    {"", "progressbar_fill_orange"},
};
// The name iron-progress-bar is in both tables without a clash, because each table is registered
// for its own class of bar. Here too the last row is the fallback.
constexpr BarLook DUAL_BARS[]{{"wood-progress-bar", "progressbar_fill_wood"},
                              {"stone-progress-bar", "progressbar_fill_stone"},
                              {"iron-progress-bar", "progressbar_fill_iron"}};

// Makes a new image on each call, so no two bars, and no two fills of one bar, share a display
// object.
Ref<AssetLoadedScale9Image> barPart(const char* textureName) { return make<AssetLoadedScale9Image>(textureName); }

void setBar(ProgressBar& bar, const BarLook& look) {
    auto background = barPart(look.background);
    background->resize(scaled(200), scaled(30));
    bar.set_background(background);
    auto fill = barPart(look.fill);
    fill->resize(scaled(16), scaled(16));
    bar.set_fill(fill);
    bar.set_padding(scaled(4));
}

// The padding is vertical first, then horizontal. It counts when the bar takes its size from the
// caption: the bar is then wider than the caption by twice scaled(12).
void setCaption(ProgressBarWithText& bar) {
    bar.set_textFormat(TextFormatPool::getCalibriBoldText(TextAlign::center, TextFormatPool::WHITE));
    bar.set_textPadding({scaled(2), scaled(12)});
}

template <class Bar, std::size_t count>
const BarLook& barLookOf(const Bar& bar, const BarLook (&looks)[count]) {
    // The first row in table order wins if a bar has several of the names. The result refers to
    // the table itself, which lives as long as the program, so a caller may keep it.
    const auto found = std::ranges::find_if(looks, [&](auto& look) { return bar.hasStyle(look.styleName); });
    return found == std::end(looks) ? looks[count - 1] : *found;
}

void captionedBar(ProgressBarWithText& bar) {
    setBar(bar, barLookOf(bar, CAPTIONED_BARS));
    setCaption(bar);
}

void dualBar(ProgressBarWithDualBar& bar) {
    const auto& look = barLookOf(bar, DUAL_BARS);
    setBar(bar, look);
    // The second fill has the same texture as the main one; only the transparency set in
    // set_dualFillSkinn() tells them apart.
    bar.set_dualFillSkinn(barPart(look.fill));
}

void miniBar(ProgressBar& bar) {
    bar.set_background(barPart("progressbar_mini_background"));
    bar.set_fill(barPart("progressbar_mini_fill"));
    bar.set_padding(scaled(2));
}

// Gives textures and padding alone; the direction of the bar is not set here.
void verticalBar(ProgressBar& bar) {
    bar.set_background(barPart("progressbar_vertical_background"));
    bar.set_fill(barPart("progressbar_vertical_fill"));
    bar.set_padding(scaled(4));
}

}  // namespace

void ProgressbarInitializer::setup(Theme& theme) {
    // The registered function is not told which row it was registered for, so adding a style takes
    // only a new row in the table.
    for (auto& look : CAPTIONED_BARS) theme.set<ProgressBarWithText>(std::string(look.styleName), captionedBar);
    for (auto& look : DUAL_BARS) theme.set<ProgressBarWithDualBar>(std::string(look.styleName), dualBar);
    theme.set<ProgressBar>("mini progressbar", miniBar);
    theme.set<ProgressBar>("vertical-progress-bar", verticalBar);
    theme.set<DualColorProgressBarWithText>("DUAL_COLOR_PROGRESS_BAR_BLUE_GREEN",
                                            [](DualColorProgressBarWithText& bar) {
                                                // This look needs no style name, since it is passed
                                                // straight to setBar(), which reads only the two
                                                // textures.
                                                setBar(bar, {{}, "progressbar_fill_blue", PAPER});
                                                setCaption(bar);
                                                bar.set_secondFillSkin(barPart("progressbar_fill_green"));
                                            });
    theme.set<ProgressBarWithIconAndText>("PROGRESS_BAR_WITH_ICON_AND_TEXT", [](ProgressBarWithIconAndText& bar) {
        setBar(bar, {{}, "progressbar_fill_green", PAPER});
        setCaption(bar);
    });
}

}  // namespace korvadia
