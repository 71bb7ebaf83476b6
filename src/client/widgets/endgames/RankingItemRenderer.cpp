/*
 * Draws the header and the rows of an alliance ranking in four columns that line up. A row depends
 * on two inputs: the alliance it shows and a table of artifact levels by rank, which is set
 * separately. show fills the texts and then looks the rank up in that table to decide about the
 * prize button. A tap on the button sends the levels found there up the display tree.
 */
#include "widgets/endgames/RankingItemRenderer.h"

#include "foundation/texts/StringUtils.h"
#include "stage/Image.h"
#include "ui/WidgetTools.h"

namespace korvadia {

namespace {

// The shares add up to 100, and their order is that of the header's titles: rank, name, cities,
// domination.
constexpr std::array RANKING_COLUMNS{15, 40, 20, 25};  // per cent
constexpr const char* RANKING_TEXT = "BOLD SMALL_TEXT ALIGN_CENTER MULTILINE";

// Header and rows must pass the same padding, or the percentages would be taken of different
// widths.
Ref<LinearLayout> rankingColumns(double padding) { return row({.padding = {padding, 0}, .across = Align::center}); }

}  // namespace

RankingListHeader::RankingListHeader(const std::array<std::string, 4>& titles)
    : LayoutGroup(rankingColumns(scaled(12))) {
    set_background(ground("quest_bg_tasks"));
    for (std::size_t i = 0; i < titles.size(); ++i)
        add<Label>(titles[i], RANKING_TEXT)->anchor().percentWidth(RANKING_COLUMNS[i]);
}

RankingItemRenderer::RankingItemRenderer() : AbstractItemRenderer(make<AnchorLayout>()) {
    _rankingRowBackground = add<AssetLoadedScale3Image>("list_gradient");
    _rankingRowBackground->anchor().fill();
    auto* const columns = add<LayoutGroup>(rankingColumns(scaled(12)));
    columns->set_minHeight(scaled(50));
    columns->anchor().fill();
    const auto addText = [&](int column) {
        auto* const text = columns->add<Label>("", RANKING_TEXT);
        text->anchor().percentWidth(RANKING_COLUMNS[column]);
        return text;
    };
    _rank = addText(0);
    // The button shares the name's column, so that the other columns stand below their titles.
    auto* const name = columns->add<LayoutGroup>(row({.gap = scaled(6), .across = Align::center}));
    name->anchor().percentWidth(RANKING_COLUMNS[1]);
    _artifactInfoButton = name->add<Button>("invisibleButton");
    _artifactInfoButton->resize(scaled(48), scaled(48));
    // The touch area is larger than the 48 by 48 button, so that it is easier to hit.
    _artifactInfoButton->set_minTouchSize(scaled(72), scaled(50));
    // Reads _shownLevels at the tap, not now, so a row that is reused for another alliance sends
    // that one's levels.
    _artifactInfoButton->on(TRIGGERED, this, [this] { bubble(ARTIFACT_BTN_TRIGGERED, _shownLevels); });
    setShown(*_artifactInfoButton, false);
    _allianceName = name->add<Label>("", RANKING_TEXT);
    _allianceName->anchor().percentWidth(100);
    _ownedCities = addText(2);
    _domination = addText(3);
    add<Quad>(1, 1, 0x9C6F2E)->anchor().sides(0).bottom(0);
}

void RankingItemRenderer::set_artifactLevels(StaticAllianceArtifactLevelDistributionModel::Table levels) {
    _artifactLevels = std::move(levels);
    // The button depends on the table as well as on the alliance, so a new table makes the shown
    // data stale.
    invalidate(DATA);
}

void RankingItemRenderer::show(const RankingVo& alliance) {
    _rank->set_text(std::to_string(alliance.rank));
    _allianceName->set_text(alliance.allianceName);
    _ownedCities->set_text(std::to_string(alliance.validCitiesAmount));
    // Goes through the virtual setter, so that a derived row can present the domination in its own
    // way.
    setDominationText(StringUtils::withDecimalSign(toText(alliance.dominationPercentage)) + "%");
    _rankingRowBackground->set_textureName(alliance.isInLastStand ? "list_red_gradient" : "list_gradient");
    // Gold at full strength marks the player's own row in other lists.
    _rankingRowBackground->set_alpha(alliance.isInLastStand ? 0.85 : 0.25);
    // Rows that are not odd have no plate, whichever texture and strength were set above.
    _rankingRowBackground->set_visible(alliance.isOddRow);
    showArtifact(alliance.rank);
}

// With prizes for ranks 1 to 3, rank 2 shows its button and rank 5 keeps an empty space in its
// place. With an empty table the name takes that space too.
void RankingItemRenderer::showArtifact(int rank) {
    const auto levels = _artifactLevels.find(rank);
    _shownLevels = levels == _artifactLevels.end() ? nullptr : levels->second;
    setShown(*_artifactInfoButton, !_artifactLevels.empty());
    // a hidden button keeps its room, so that all names begin at the same place
    _artifactInfoButton->set_visible(bool(_shownLevels));
    // Name and skin below need the levels, and without them the button is invisible anyway.
    if (!_shownLevels) return;
    _artifactInfoButton->set_name("prize-" + std::to_string(rank));
    _artifactInfoButton->set_skin(make<AssetLoadedImage>(_shownLevels->artifactId + "_small_square"));
}

}  // namespace korvadia
