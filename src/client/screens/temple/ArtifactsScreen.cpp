/*
 * Lists artifacts in the temple, one panel each, with owned ones in full strength and the others
 * faint. The mediator picks the source of the data: the level model, which is followed through its
 * signal, or single flags if artifact levels are switched off. Either way an ArtifactOwnerVO
 * reaches the screen through set_data(), and refreshData() creates or updates the panels from it.
 * The level switch must be set on the screen before the first data arrive.
 */
#include "messages/ViewStates.h"
#include "models/gods/DataArtifacts.h"
#include "models/gods/God.h"
#include "models/gods/PlayerArtifactLevels.h"
#include "models/player/PlayerModel.h"
#include "screens/temple/InfoRow.h"
#include "screens/temple/TempleHolder.h"
#include "server/FeatureModel.h"
#include "ui/BaseMediator.h"
#include "ui/WidgetTools.h"
#include "widgets/holder/BaseScreen.h"

namespace korvadia {

class ArtifactInfoUI : public InfoRow {
public:
    // The order of these calls is the order of the texts. Whether there are levels is settled here
    // for good: it picks the effect text and shows or hides the level line. The bonus line stays
    // hidden until setBonus() gets a text.
    ArtifactInfoUI(const ArtifactVo& artifact, bool hasLevels) : InfoRow(artifact.textureId, 170, artifact.title) {
        _level = addText("", "BOLD WHITE_TEXT");
        addText(artifact.description, "BEIGE_TEXT");
        addText(hasLevels ? artifact.effectWithLevels : artifact.effect, "YELLOW_TEXT");
        _bonus = addText("", "BOLD WHITE_TEXT");
        _acquire = addText(artifact.acquire, "YELLOW_TEXT");
        _acquire->set_alpha(0.8);
        setShown(*_level, hasLevels);
        setShown(*_bonus, false);
    }

    void set_isOwned(bool isOwned) {
        _picture->set_alpha(isOwned ? 1 : 0.6);
        _texts->set_alpha(isOwned ? 1 : 0.85);  // less faint than the picture, as the texts must be readable
        // The hint on how to get the artifact is of use only while it isn't owned, and an empty
        // one would leave a gap.
        setShown(*_acquire, !isOwned && !_acquire->get_text().empty());
    }
    void set_artifactLevel(int level) { _level->set_text(_gettext("Level %1s", level)); }
    void setBonus(const std::string& text) {
        _bonus->set_text(text);
        setShown(*_bonus, !text.empty());
    }

private:
    Label *_level, *_bonus, *_acquire;
};

// The screen's data are an ArtifactOwnerVO.
class ArtifactsScreen : public BaseScreen {
public:
    static constexpr int PADDING_VERTICAL = 30;

    ArtifactsScreen() {
        _contentContainer->set_layout(column({.gap = scaled(PADDING_VERTICAL),
                                              .padding = {scaled(PADDING_VERTICAL), scaled(30), scaled(20), scaled(30)},
                                              .across = Align::stretch}));
    }

    // Read only when a panel is created, so a later change has no effect on panels that exist
    // already.
    bool isArtifactsLevelSystemEnabled = false;

private:
    // An id without an entry in the owner's data gets no panel, while an entry with level 0 gets a
    // faint one. New panels are added at the end, so those made in the first pass follow the order
    // of getAllIds(), and an artifact that turns up later comes last.
    void refreshData() override {
        const ArtifactOwnerVO& owner = *_data.object<ArtifactOwnerVO>();
        for (const std::string& id : DataArtifacts::getAllIds()) {
            if (!owner.ownershipData.contains(id)) continue;
            ArtifactInfoUI& panel = panelOf(id);
            panel.set_isOwned(owner.getForType(id) > 0);
            panel.set_artifactLevel(owner.getForType(id));
            panel.setBonus(owner.getBonusDescriptionForType(id));
        }
    }

    // The slot is held by reference: a new id first gets a null pointer in the map, which is then
    // replaced by the panel. Later refreshes find that panel and only change its values.
    ArtifactInfoUI& panelOf(const std::string& id) {
        auto*& panel = _artifactUIs[id];
        if (panel) return *panel;
        panel =
            _contentContainer->add<ArtifactInfoUI>(*DataArtifacts::getArtifactData(id), isArtifactsLevelSystemEnabled);
        panel->set_name(id);
        return *panel;
    }

    std::map<std::string, ArtifactInfoUI*> _artifactUIs;
};

class ArtifactsScreenMediator : public BaseMediator<ArtifactsScreen> {
    // The switch is passed on first, because both ways below set data and so may create panels.
    // Without levels no signal is followed, and the list stays as it was when the screen was
    // registered.
    void onRegister() override {
        _view->isArtifactsLevelSystemEnabled = _features->isArtifactLevelsEnabled;
        if (!_features->isArtifactLevelsEnabled) return showWonOnes();
        _levels->get_updateSignal().add(this, &ArtifactsScreenMediator::showLevels);
        showLevels();
    }

    void showLevels() { _view->set_data(_levels->getOwnedArtifacts()); }

    // Builds the same kind of object as the level model delivers, so the screen needs no second
    // way to read its data. Each artifact has its own source: the world wonders, the domination
    // flag and the olympus flag.
    void showWonOnes() {
        const auto owner = make<ArtifactOwnerVO>();
        owner->setArtifactOwnership(DataArtifacts::ARTIFACT_ZEUS_SPARK, God::hasWorldWondersArtifact());
        owner->setArtifactOwnership(DataArtifacts::ARTIFACT_ATHENAS_CORNUCOPIA, _player->dominationArtifactUnlocked);
        owner->setArtifactOwnership(DataArtifacts::ARTIFACT_GOLDEN_FLEECE, _player->olympusArtifactUnlocked);
        _view->set_data(owner);
    }

    Inject<FeatureModel> _features;
    Inject<PlayerArtifactLevels> _levels;
    Inject<PlayerModel> _player;
};

void wireArtifactsScreen(Wiring& wiring) {
    wiring.holderScreen<ArtifactsScreen, ArtifactsScreenMediator>(ViewStates::BUILDING_TEMPLE, TempleHolder::ARTIFACTS);
}

}  // namespace korvadia
