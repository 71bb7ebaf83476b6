#pragma once

#include "models/town/TownModel.h"
#include "widgets/holder/ActionScreen.h"
#include "widgets/holder/TargetMediator.h"

namespace korvadia {

// Base of the screens about a classic village. Only a town on the village's island can use them.
class FarmTownScreen : public ActionScreen {
public:
    void set_isOnActiveIsland(bool isThere);
    // Disables all orders, as the data are about to be read again. They stay visible meanwhile.
    virtual void dropData();
    virtual void clearChoice() {}

protected:
    FarmTownScreen(std::string buttonLabel, std::string textFromElsewhere,
                   const char* textStyle = "YELLOW_TEXT TRAJAN MULTILINE ALIGN_CENTER MEDIUM_GLOW");

    void refreshData() override;

private:
    void showContent();

    Label* const _notice;
    bool _isOnActiveIsland = true, _hasShownData = false;
};

template <class View>
class FarmTownMediator : public TargetMediator<View> {
protected:
    virtual void load() = 0;

    void request() override {
        if (checkSameIsland()) load();
    }
    void onActiveTownChanged() override {
        this->_view->clearChoice();
        this->readAnew();
    }
    bool checkSameIsland() {
        if (!this->hasAnswer()) this->_view->dropData();  // it has one while the page is read quietly
        this->_view->set_isOnActiveIsland(isOnActiveIsland());
        return isOnActiveIsland();
    }
    bool isOnActiveIsland() const {
        const auto town = _towns->get_activeTown();
        return town && town->islandId == this->get_target()->islandId;
    }
    void show(const std::string& farmTownName, Value record) {
        this->_view->onChangeHeaderTitleSignal.dispatch(farmTownName);
        TargetMediator<View>::show(std::move(record));
    }

    Inject<TownModel> _towns;
};

}  // namespace korvadia
