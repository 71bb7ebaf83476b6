/*
 * Shows the culture level, the culture points, the battle points and a row for each celebration on
 * offer. The mediator loads the agora data, and the loaded signal fills the view and rebuilds the
 * rows; the battle points come from a model of their own and are refreshed separately. A row's
 * start event bubbles up to the mediator, which starts the celebration at once or, for Olympic
 * Games, first asks the player to confirm the gold. News about celebrations and from the spell
 * watch leads to another read.
 */
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/activities/SpellWatch.h"
#include "models/agora/BuildingAgoraModel.h"
#include "models/villages/BattlepointsModel.h"
#include "screens/agora/CelebrationListItemRenderer.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/captions/IconWithText.h"
#include "ui/dialogs/GoldSpending.h"
#include "ui/dialogs/PremiumDialogData.h"
#include "ui/navigation/ScrollableOverlayFrameScreen.h"
#include "ui/scroll/KorvaScrollContainer.h"
#include "widgets/holder/ReadingMediator.h"

namespace korvadia {

// The head of the screen. Its labels start out blank and get their content from two independent
// sources, the agora data and the battle points.
class AgoraCultureDisplay : public LayoutGroup {
public:
    AgoraCultureDisplay()
        : LayoutGroup(
              column({.gap = scaled(8), .padding = {0, scaled(18), scaled(8), scaled(18)}, .across = Align::stretch})) {
        _level = add<Label>("", "NO_GLOW BOLD LARGE_TEXT ALIGN_CENTER");
        auto* progress = add<LayoutGroup>(row({.gap = scaled(10), .across = Align::center}));
        progress->add<AssetLoadedImage>("culture_points");
        _points = progress->add<ProgressBarWithText>(true, "NewUiProgressBarBlue");
        _points->set_height(scaled(ProgressBarWithText::DEFAULT_HEIGHT));
        _points->anchor().percentWidth(100);
        auto* figures = add<LayoutGroup>(row({.across = Align::center}));
        _towns = figures->add<Label>("", "NO_GLOW BOLD");
        _towns->anchor().percentWidth(100);
        _battlepoints = addFigure(*figures, "battlepoint_icon", "0");
    }

    void set_agoraData(const AgoraData& agora) {
        _level->set_text(_gettext("Culture level %1s", agora.cultureLevel));
        // The bar's maximum is kept at 1 or more so that its range is never empty, while the text
        // shows the real number: 5 points with 0 needed give a maximum of 1 and the text "5 / 0".
        _points->set_maximum(std::max(1, agora.neededCulturalPointsForNextLevel));
        _points->set_value(agora.culturePoints);
        _points->set_text(std::to_string(agora.culturePoints) + " / " +
                          std::to_string(agora.neededCulturalPointsForNextLevel));
        _towns->set_text(_gettext("Cities: %1s", agora.playerTownSum));
    }

    void set_battlepoints(int points) { _battlepoints->set_text(std::to_string(points)); }

private:
    Label *_level, *_towns;
    ProgressBarWithText* _points;
    IconWithText* _battlepoints;
};

class AgoraCultureScreen : public ScrollableOverlayFrameScreen {
public:
    AgoraCultureScreen() {
        set_title(_gettext("Agora"));
        _scrollContainer->set_layout(
            column({.gap = scaled(10), .padding = {scaled(20), scaled(20)}, .across = Align::stretch}));
        // The labels are blank until the first data arrives, so the whole block is hidden until
        // set_agoraData makes it visible.
        _culture->set_visible(false);
    }

    void set_agoraData(const AgoraData& agora) {
        _culture->set_agoraData(agora);
        _culture->set_visible(true);
        // The rows are built anew on each load. Without this step a second load would append its
        // rows below the old ones.
        _celebrations->removeChildren(true);
        // The list can hold empty references. They are skipped because a row reads its celebration
        // as soon as it is constructed.
        for (const auto& celebration : agora.get_celebrationsAsList())
            if (celebration) _celebrations->add<CelebrationListItemRenderer>(celebration);
    }

    void set_battlepoints(int points) { _culture->set_battlepoints(points); }

private:
    // These initializers run in the order of declaration and before the constructor's body.
    // Swapping the two members would put the celebrations above the culture block.
    AgoraCultureDisplay* _culture = _scrollContainer->add<AgoraCultureDisplay>();
    LayoutGroup* _celebrations =
        _scrollContainer->add<LayoutGroup>(column({.gap = scaled(10), .across = Align::stretch}));
};

class AgoraCultureScreenMediator : public ReadingMediator<Mediator> {
    using Self = AgoraCultureScreenMediator;

    void onRegister() override {
        _agora->agoraSignalMap->add(AgoraSignalMap::CULTURE_DATA_LOADED, this, &Self::onCultureData);
        _view->on(CelebrationListItemRenderer::START_CELEBRATION, this, &Self::onStartCelebration);
        _battlepoints->get_updateSignal().add(this, &Self::showBattlepoints);
        // the end of a celebration brings a culture point
        _celebrations->get_updateSignal().add(this, [this] { readAfterNews(); });
        _spells.start([this] { readAfterNews(); });
        ReadingMediator::onRegister();
    }
    void request() override { _agora->loadAgoraData(); }
    void onActiveTownChanged() override {}  // the parts of this screen follow the active town by themselves

    // The battle points are set along with the agora data, so the block doesn't become visible
    // with the "0" it was built with.
    void onCultureData(Ref<AgoraData> agora) {
        _view->set_agoraData(*agora);
        showBattlepoints();
    }

    void showBattlepoints() { _view->set_battlepoints(_battlepoints->get_battlepointsForActivePlayer()); }

    void onStartCelebration(Ref<CelebrationData> celebration) {
        // The type is copied because the dialog's callback needs it later, after this function has
        // returned.
        const std::string type = celebration->celebrationType;
        if (type != Celebration::OLYMPIC_GAMES) return _agora->startCelebration(type);
        // The amount also selects the plural form. The two English texts are alike, but a
        // translation may need different ones.
        const int gold = celebration->requiredResources->gold;
        // Nothing has been started at this point. The call to the model sits in the dialog's
        // callback and is made only when that callback runs.
        _showDialog->dispatch(
            make<PremiumDialogData>(GoldSpending::CELEBRATE_OLYMPIC_GAMES, _gettext("Olympic Games"),
                                    _ngettext("Do you really want to hold Olympic Games for %s gold?",
                                              "Do you really want to hold Olympic Games for %s gold?", gold),
                                    Callable<>(this, [this, type] { _agora->startCelebration(type); })));
    }

    Inject<AgoraCultureScreen> _view;
    Inject<BattlepointsModel> _battlepoints;
    Inject<BuildingAgoraModel> _agora;
    Inject<CelebrationsModel> _celebrations;
    Inject<ShowDialogSignal> _showDialog;
    SpellWatch _spells;
};

void wireAgoraCultureScreen(Wiring& wiring) {
    wiring.screen<AgoraCultureScreen, AgoraCultureScreenMediator>(ViewStates::AGORA_TAB_SCREEN / "AgoraCultureScreen");
}

}  // namespace korvadia
