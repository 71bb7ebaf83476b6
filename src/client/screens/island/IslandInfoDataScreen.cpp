/*
 * Shows the summary of an island and, if it has a wonder, a section with the wonder's picture,
 * name, level and alliance. The parts are built once in the constructor and stay hidden until
 * refreshData fills them from the island record. A tap on the alliance link leaves the screen as a
 * signal with the alliance's id, and the mediator passes that id to the navigator.
 */
#include "core/Mediator.h"
#include "messages/ViewStates.h"
#include "models/links/ViewstateNavigator.h"
#include "screens/island/IslandInfoTabs.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/captions/LevelBar.h"
#include "widgets/holder/BaseScreen.h"
#include "widgets/links/LinkItem.h"
#include "widgets/towns/IslandSummary.h"

namespace korvadia {

class IslandInfoDataScreen : public BaseScreen {
public:
    IslandInfoDataScreen() {
        _contentContainer->set_layout(column({.gap = scaled(30), .padding = scaled(30), .across = Align::stretch}));
        // There is no record yet at this point, so the empty summary stays hidden until the first
        // refreshData.
        _summary->set_visible(false);
        addWonder();
        addPromotionFrame("captain");
    }

    Signal<int> switchToAllianceProfileSignal;

private:
    // Builds the section without any data. It relies on _wonder, which its initialiser has made
    // before the constructor's body runs, and it sets the pointers that refreshData uses later.
    void addWonder() {
        setShown(*_wonder, false);
        _wonder->add<AssetLoadedScale3Image>("subscreen_h_line");
        auto* const line = _wonder->add<LayoutGroup>(row({.gap = scaled(24), .across = Align::center}));
        _picture = line->add<ImageWithBorder>();
        auto* const beside = line->add<LayoutGroup>(column({.gap = scaled(10), .across = Align::stretch}));
        beside->anchor().percentWidth(100);
        _name = beside->add<Label>("", "YELLOW_TEXT TRAJAN MULTILINE");
        _level = beside->add<LevelBar>();
        _level->set_text(_gettext("Level:"));
        _level->set_gap(scaled(10));
        // The maximum is the same for each wonder, so it is set once here and refreshData only
        // changes the level.
        _level->set_levels(Wonder::MAX_EXPANSION_STAGE);

        _alliance = _wonder->add<LinkItem>();
        _alliance->set_name("alliance");
        _alliance->set_iconTextureId("city_info_alliance");
        _alliance->set_firstGap(scaled(12));
        _alliance->set_hasLine(false);
        // Reads _allianceId at the moment of the tap, so the one listener stays right when another
        // island is shown.
        _alliance->on(TRIGGERED, this, [this] { switchToAllianceProfileSignal.dispatch(_allianceId); });
    }

    void refreshData() override {
        const IslandInfoVo& island = *_data.object<IslandInfoVo>();
        _summary->show(island);
        _summary->set_visible(true);
        setShown(*_wonder, island.wonder != nullptr);
        // An island without a wonder leaves the old texts and the old alliance id in place. They
        // can't be seen or tapped, because the whole section has just been hidden.
        if (!island.wonder) return;
        _picture->set_imageTextureId(island.wonder->type + "_icon");
        _name->set_text(island.wonder->translatedName);
        _level->set_level(island.wonder->expansionStage);
        _alliance->set_valueText(island.wonder->playersAllianceName);
        _allianceId = island.wonder->playersAllianceId;
    }

    // The initialisers add the children in the order of declaration, so the summary stands above
    // the wonder.
    IslandSummary* _summary = _contentContainer->add<IslandSummary>();
    LayoutGroup* _wonder = _contentContainer->add<LayoutGroup>(column({.gap = scaled(24), .across = Align::stretch}));
    ImageWithBorder* _picture;
    Label* _name;
    LevelBar* _level;
    LinkItem* _alliance;
    // Stays 0 until a wonder has been shown; until then the link is hidden with its section.
    int _allianceId = 0;
};

class IslandInfoDataMediator : public Mediator {
    void onRegister() override {
        _view->switchToAllianceProfileSignal.add(this, [this](int id) { _navigator->openAllianceProfileScreen(id); });
    }

    Inject<IslandInfoDataScreen> _view;
    Inject<ViewstateNavigator> _navigator;
};

void wireIslandInfoDataScreen(Wiring& wiring) {
    wiring.holderScreen<IslandInfoDataScreen, IslandInfoDataMediator>(ViewStates::ISLAND_INFO, IslandInfoTabs::INFO);
}

}  // namespace korvadia
