/*
 * Shows the units that the town has defeated and lost, in two tabs that draw on one answer. The
 * mediator asks the model for the wall's data, adds the description of the building and gives the
 * result to WallHolder, which keeps it and passes it to its screens. Each WallScreen reads two of
 * the four unit lists and rebuilds its content at every refresh. Without a wall in the active
 * town, the building's description takes the place of the units.
 */
#include "messages/ViewStates.h"
#include "models/buildings/DataBuildings.h"
#include "models/units/Units.h"
#include "models/wall/BuildingWallModel.h"
#include "ui/NewsWatch.h"
#include "ui/captions/TitleWithLine.h"
#include "widgets/buildings/BuildingScreen.h"
#include "widgets/units/UnitImage.h"

namespace korvadia {

// Units from the town's battles: first those of its attacks, then those of its defence.
class WallScreen : public BaseScreen {
protected:
    using Units = WallDataVo::Units WallDataVo::*;
    // Takes pointers to members and not the lists themselves, because there is no WallDataVo yet.
    // refreshData() applies them to whichever answer is current.
    WallScreen(Units attacking, Units defending) : _attacking(attacking), _defending(defending) {
        _contentContainer->set_layout(
            column({.gap = scaled(20), .padding = {scaled(20), scaled(30)}, .across = Align::stretch}));
    }

private:
    void refreshData() override {
        const WallDataVo& wall = *_data.object<WallDataVo>();
        // Needs the buildingData that the mediator has filled in. The call after this line hides
        // the description again once the town has a wall.
        if (!wall.activeCityHasWall) return showBuildingInfo(*wall.buildingData);
        hideBuildingInfo();
        // The groups are added afresh each time, so without this the headings and units would pile
        // up.
        _contentContainer->clearContent(true);
        addGroup(_gettext("As attacker"), wall.*_attacking);
        addGroup(_gettext("As defender"), wall.*_defending);
    }
    void addGroup(std::string title, const WallDataVo::Units& units) {
        _contentContainer->add<SectionHeading>(std::move(title));
        auto* const group = _contentContainer->add<LayoutGroup>(flow({.gap = scaled(14), .align = Align::center}));
        for (const auto& unit : units) group->add<UnitImage>(unit);
        if (units.empty()) group->add<Label>(_gettext("None so far."), "BEIGE_TEXT");
    }

    Units _attacking, _defending;
};

struct WallDefeatsScreen : WallScreen {
    WallDefeatsScreen() : WallScreen(&WallDataVo::offenseDefeats, &WallDataVo::defenseDefeats) {}
};

struct WallLossesScreen : WallScreen {
    WallLossesScreen() : WallScreen(&WallDataVo::offenseLosses, &WallDataVo::defenseLosses) {}
};

// Both tabs show parts of the same answer.
class WallHolder : public BaseScreenHolder {
public:
    // Keeps the answer as well as passing it on, since onScreenNavigatorChanged() needs it for the
    // tab that is then shown.
    void set_data(Value wall) { updateScreenData(_wall = std::move(wall)); }

private:
    void preinitialize() override {
        _headerTitle = _gettext("City wall");
        // These names must match those under which wireWallHolder() registers the screens.
        addTabbarScreen("WallDefeatsScreen", _gettext("Defeats"));
        addTabbarScreen("WallLossesScreen", _gettext("Losses"));
    }
    void onScreenNavigatorChanged() override { updateScreenData(_wall); }

    Value _wall;
};

class WallHolderMediator : public BuildingMediator<WallHolder> {
    void onRegister() override {
        _answers->add(this, [this](Ref<WallDataVo> wall) {
            wall->buildingData = DataBuildings::getById("wall");
            show(wall);
        });
        _news.start([this] { return hasAnswer(); }, [this] { readAfterNews(); });
        BuildingMediator::onRegister();
    }
    void request() override { _wall->getWallData(); }

    NewsWatch _news;
    Inject<BuildingWallModel> _wall;
    Inject<WallDataSignal> _answers;
};

void wireWallHolder(Wiring& wiring) {
    wiring.holder<WallHolder, WallHolderMediator>(ViewStates::BUILDING_WALL);
    wiring.holderScreen<WallDefeatsScreen>(ViewStates::BUILDING_WALL, "WallDefeatsScreen");
    wiring.holderScreen<WallLossesScreen>(ViewStates::BUILDING_WALL, "WallLossesScreen");
}

}  // namespace korvadia
