/*
 * Opens a dialog that tells what an alliance rank wins of an artifact. The dialog data creates its
 * own dialog, which then reads the levels back from that data and writes them below the artifact's
 * title and picture. One sentence covers all members and is left out if they get nothing; the
 * other covers the top players and changes its wording accordingly.
 */
#include "widgets/endgames/ArtifactsLevelInfoDialog.h"

#include "models/gods/DataArtifacts.h"
#include "ui/Kit.h"
#include "ui/WidgetTools.h"
#include "ui/dialogs/LayoutableDialogMediator.h"
#include "ui/scroll/KorvaScrollContainer.h"
#include "ui/text/TitleWithOrnamentalLine.h"

namespace korvadia {

namespace {

using ArtifactLevels = StaticAllianceArtifactsLevelDistributionData;

std::string levelsOfAll(const ArtifactLevels& levels, const std::string& artifact) {
    return _ngettext("All players in the alliance will receive %s level of the artifact %1s.",
                     "All players in the alliance will receive %s levels of the artifact %1s.", levels.artifactLevels,
                     artifact);
}

// If the members as a whole get no levels, the top players' number is the level itself: 10 players
// and 3 give "The top 10 alliance members will receive level 3 of the artifact". Otherwise the
// number comes on top of what all receive.
std::string levelsOfTheBest(const ArtifactLevels& levels, const std::string& artifact) {
    if (levels.artifactLevels <= 0)
        return _ngettext("The top %s alliance member will receive level %1s of the artifact %2s.",
                         "The top %s alliance members will receive level %1s of the artifact %2s.", levels.topPlayers,
                         levels.topPlayersArtifactLevels, artifact);
    // Two numbers need a plural here, and each call picks its form by one, so the text is joined
    // from two: 10 players and 1 level end in "based on their points. (1 additional artifact
    // level)."
    return _ngettext("The top %s alliance member will receive additional artifact levels, based on their points.",
                     "The top %s alliance members will receive additional artifact levels, based on their points.",
                     levels.topPlayers) +
           " (" +
           _ngettext("%s additional artifact level", "%s additional artifact levels", levels.topPlayersArtifactLevels) +
           ").";
}

}  // namespace

Ref<LayoutableDialog> ArtifactsLevelInfoDialogData::createDialog() const { return make<ArtifactsLevelInfoDialog>(); }

void ArtifactsLevelInfoDialog::createComponents() {
    LayoutableDialog::createComponents();
    // The cast is unchecked, so this dialog must only be opened with ArtifactsLevelInfoDialogData,
    // whose levels must not be null.
    const ArtifactLevels& levels = *static_cast<ArtifactsLevelInfoDialogData&>(*_dialogData).artifactLevelInfoData;
    // An unknown id gives a default ArtifactVo, so the dialog still opens.
    const auto artifact = DataArtifacts::getArtifactData(levels.artifactId).value_or(ArtifactVo());
    auto* const title = add<TitleWithOrnamentalLine>("HEADER_TEXT");
    title->set_text(artifact.title);
    title->anchor().top(scaled(20)).sides(scaled(20));

    addChild(_body);
    // The body hangs below the title, which therefore has to exist first.
    _body->anchor().top(scaled(10), title).sides(scaled(20)).bottom(scaled(20));
    _body->set_layout(column({.gap = scaled(10), .across = Align::stretch}));
    addCentred<AssetLoadedImage>(*_body, artifact.rewardTextureId);
    _body->add<Label>(_gettext("Alliance Rank: ") + std::to_string(levels.allianceRank),
                      Label::MULTILINE_BOLD_CENTERED_STYLE);
    if (levels.artifactLevels > 0) _body->add<Label>(levelsOfAll(levels, artifact.title), "MULTILINE");
    _body->add<Label>(levelsOfTheBest(levels, artifact.title), "MULTILINE");
}

void wireArtifactsLevelInfoDialog(Wiring& wiring) {
    wiring.mediator<ArtifactsLevelInfoDialog, LayoutableDialogMediator, LayoutableDialog>();
}

}  // namespace korvadia
