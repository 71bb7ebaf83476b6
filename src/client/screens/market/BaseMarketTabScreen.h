#pragma once

#include "models/buildings/BuildingBuildDataModel.h"
#include "models/buildings/BuildingsModel.h"
#include "models/town/TownModel.h"
#include "ui/Kit.h"
#include "ui/WaitingMediator.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "widgets/trade/TownMeansMediator.h"

namespace korvadia {

class HintTextDisplay;
class KorvaScrollContainer;

// Base of the marketplace's tabs. If the town has no marketplace, only a hint is shown in place of the tab's content.
class BaseMarketTabScreen : public BaseOverlayFrameScreen {
public:
    void showNoBuildingHint(const std::string& requirements);
    void hideNoBuildingHint();

protected:
    explicit BaseMarketTabScreen(std::string title);
    void showHint(std::string title, const Markup& text);

    LayoutGroup* _content;  // a column, as large as the tab

private:
    KorvaScrollContainer* _hintRoom;
    HintTextDisplay* _hint;
};

// Keeps a tab up to date with the active town: its resources, its marketplace, and what the tab itself reads.
template <class View>
class MarketTabMediator : public TownMeansMediator<WaitingMediator<Mediator>> {
protected:
    void onRegister() override {  // a subclass adds its listeners before it calls this
        _activeTownChanged->add(this, [this] {
            checkMarketplace();
            read();
        });
        _buildings->get_updateSignal().add(this, &MarketTabMediator::checkBuildingLevel);
        _buildData->get_updateSignal().add(this, &MarketTabMediator::checkBuildingLevel);
        TownMeansMediator<WaitingMediator<Mediator>>::onRegister();
        checkMarketplace();
    }
    virtual void read() {}  // called when another town becomes active
    virtual void checkBuildingLevel() {
        if (getMarketLevel() > 0) return _view->hideNoBuildingHint();
        const auto market =
            _buildData->getBuildingBuildDataForTownForSpecificBuilding(_towns->get_activeTownId(), "market");
        _view->showNoBuildingHint(market ? market->get_requirementsText() : "");
    }
    int getMarketLevel() const { return _buildings->getBuildingLevelFor(_towns->get_activeTownId(), "market"); }

    Inject<View> _view;
    Inject<BuildingsModel> _buildings;

private:
    void checkMarketplace() {
        if (getMarketLevel() <= 0) _buildData->updateIfOutdated();
        checkBuildingLevel();
    }

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<BuildingBuildDataModel> _buildData;
};

}  // namespace korvadia
