#pragma once

#include <span>

#include "models/buildings/BuildingStaticData.h"
#include "models/buildings/BuildingsModel.h"
#include "models/town/TownModel.h"
#include "ui/Kit.h"
#include "widgets/holder/BaseScreen.h"
#include "widgets/holder/ReadingMediator.h"
#include "widgets/holder/SingleScreenHolder.h"

namespace korvadia {

class ImageWithBorder;

// The screen of one building: titled with the building's name, and with a column of parts that stays hidden until the
// data have arrived.
class BuildingScreen : public BaseSingleScreen {
public:
    const std::string& get_buildingId() const { return _buildingId; }

protected:
    explicit BuildingScreen(std::string_view buildingId = {});
    void initializeComponents() override;
    const BuildingStaticData& building() const;

    // Shows the parts or, if `isBuilt` is false, that the town lacks the building. Returns `isBuilt`.
    bool showParts(bool isBuilt = true);
    LayoutGroup* addBeside(Ref<ImageWithBorder> picture);  // returns the column to the right of the picture
    void addPictureAndDescription();
    void addHeading(const std::string& text);

    std::string _buildingId;
    LayoutGroup* const _parts;
};

// The mediator of a building's page. It reads again when the level of a building in the town has changed, as the page
// depends on it.
template <class View>
class BuildingMediator : public ReadingMediator<BaseMediator<View>> {
public:
    void onRegister() override {  // a subclass adds its listeners first
        _buildings->get_updateSignal().add(this, [this](int townId) {
            if (townId == _towns->get_activeTownId()) this->readAfterNews();
        });
        ReadingMediator<BaseMediator<View>>::onRegister();
    }

protected:
    int levelOf(std::string_view building) const {
        return _buildings->getBuildingLevelFor(_towns->get_activeTownId(), building);
    }

    Inject<BuildingsModel> _buildings;
    Inject<TownModel> _towns;
};

// One of several buildings that share a screen, and the view state that opens the screen for it.
struct BuildingView {
    static std::string_view buildingOf(std::span<const BuildingView> views, std::string_view viewstateId);

    std::string_view buildingId, viewstateId, screenId;
};

}  // namespace korvadia
