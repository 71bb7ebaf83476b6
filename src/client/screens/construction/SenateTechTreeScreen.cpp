/*
 * Builds the scrolling page of the senate: the senate's own icon on top, then the sorted rows of
 * buildings, then the frames of special ones. The icons get their contents from their own
 * mediators. The page's mediator does what they share: it requests the town's build data, passes
 * the heartbeat on to the stocks and announces when the senate is entered and left.
 */
#include "messages/CrmSignals.h"
#include "messages/ViewStates.h"
#include "models/buildings/BuildingBuildDataModel.h"
#include "models/town/TownModel.h"
#include "screens/construction/TechTreeBuildingIcon.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/WaitingMediator.h"
#include "ui/navigation/OverlayFrameSignalMap.h"
#include "ui/navigation/ScrollableOverlayFrameScreen.h"

namespace korvadia {

// The senate itself, between two ornaments.
class TechTreeHeader : public LayoutGroup {
public:
    TechTreeHeader() : LayoutGroup(make<AnchorLayout>()) {
        auto* senate = add<TechTreeBuildingIcon>(DataBuildings::MAIN);
        senate->anchor().top(0).centerX();
        // Each ornament stretches from 16 inside the header's edge to 24 short of the senate,
        // which must therefore exist first.
        addOrnament().left(scaled(16)).right(scaled(24), senate);
        addOrnament().right(scaled(16)).left(scaled(24), senate);
    }

private:
    // Returns the layout data so that the caller can chain the two sides.
    LayoutData& addOrnament() { return add<AssetLoadedScale3Image>("ornament_scale3")->anchor().top(scaled(62)); }
};

// The four special buildings that share a site, so that a town has only one of them.
class TechTreeSpecialBuildingFrame : public LayoutGroup {
public:
    explicit TechTreeSpecialBuildingFrame(const DataBuildings::Row& buildingIds)
        : LayoutGroup(column({.padding = {scaled(14), scaled(4), 0, scaled(4)}})) {
        set_background(ground("queue_bg"));
        // Takes the ids in pairs, so their number must be even: four ids give one row with 0 and 1
        // and another with 2 and 3.
        for (std::size_t first = 0; first < buildingIds.size(); first += 2) {
            auto* pair = add<LayoutGroup>(row());
            pair->add<TechTreeBuildingIcon>(buildingIds[first]);
            pair->add<TechTreeBuildingIcon>(buildingIds[first + 1]);
        }
    }
};

class SenateTechTreeScreen : public ScrollableOverlayFrameScreen {
public:
    SenateTechTreeScreen() {
        set_title(_gettext("Senate"));
        _scrollContainer->set_layout(column({.padding = {scaled(24), 0, scaled(15), 0}, .across = Align::center}));
        _scrollContainer->add<TechTreeHeader>()->anchor().percentWidth(100);
        for (const auto& buildingIds : DataBuildings::BUILDING_LIST_SORTED_TECH_TREE) {
            auto* icons = _scrollContainer->add<LayoutGroup>(row(scaled(6)));
            for (const auto id : buildingIds) icons->add<TechTreeBuildingIcon>(id);
        }
        auto* frames = _scrollContainer->add<LayoutGroup>(row({.gap = scaled(4), .padding = {scaled(6), 0}}));
        for (const auto& group : DataBuildings::SPECIAL_BUILDING_TECH_TREE)
            frames->add<TechTreeSpecialBuildingFrame>(group);
    }
};

class SenateTechTreeScreenMediator : public WaitingMediator<Mediator> {
    void onRegister() override {
        // Hands the server's time in milliseconds to the model on each beat, so that the stocks
        // can be brought up to date while the page is open.
        _heartbeat->add(this, [this](double serverTimeMs) { _towns->resourceTick(serverTimeMs); });
        _activeTownChanged->add(this, &SenateTechTreeScreenMediator::readBuildData);
        _buildData->get_updateSignal().add(this, [this] { keepAnswer(); });
        _enterSenate->dispatch();
        _frame->showTownSelector();
        readBuildData();
    }

    // Waits without a loading indicator, so that the player can read the tree meanwhile.
    void readBuildData() {
        // With no data for the town the request goes through waitFor(); otherwise the known data
        // counts as the answer and is refreshed if outdated. The same runs after a change of town.
        if (!_buildData->getBuildingBuildDataForTown(_towns->get_activeTownId()))
            return waitFor([this] { _buildData->updateIfOutdated(); }, Waiting::UNSEEN);
        keepAnswer();
        _buildData->updateIfOutdated();
    }

    // The counterpart of the dispatch in onRegister(), so that entering and leaving come in pairs.
    void onRemove() override { _leaveSenate->dispatch(); }

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<BuildingBuildDataModel> _buildData;
    Inject<EnterSenateSignal> _enterSenate;
    Inject<HeartbeatSignal> _heartbeat;
    Inject<LeaveSenateSignal> _leaveSenate;
    Inject<OverlayFrameSignalMap> _frame;
    Inject<TownModel> _towns;
};

void wireSenateTechTreeScreen(Wiring& wiring) {
    wiring.screen<SenateTechTreeScreen, SenateTechTreeScreenMediator>(ViewStates::SENATE_TECH_TREE_SCREEN);
}

}  // namespace korvadia
