/*
 * Presents the special buildings of a construction site as a list and leads from a tapped entry to
 * its construction view. The view state tells the left site from the right one, and the matching
 * group of ids is looked up in the static data and handed to the list. The row type draws a
 * building, and the mediator turns a tap on it into navigation.
 */
#include "messages/ViewStates.h"
#include "models/buildings/BuildingStaticData.h"
#include "models/buildings/DataBuildings.h"
#include "models/buildings/SelectedBuildingNavigationTarget.h"
#include "ui/Kit.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/lists/AbstractItemRenderer.h"
#include "ui/lists/BaseList.h"
#include "widgets/holder/BaseScreen.h"
#include "widgets/holder/SingleScreenHolder.h"

namespace korvadia {

class SpecialBuildingsScreenItemRenderer : public BaseSingleSelectItemRenderer<BuildingStaticData> {
public:
    SpecialBuildingsScreenItemRenderer()
        : BaseSingleSelectItemRenderer(
              row({.gap = scaled(24), .padding = {scaled(14), scaled(30)}, .across = Align::center})) {
        _texts->anchor().percentWidth(100);
    }

private:
    void show(const BuildingStaticData& building) override {
        _icon->set_imageTextureId(building.iconTextureId);
        _name->set_text(building.name);
        _description->set_text(building.description);
    }

    // The order of these members matters: _texts must exist before _name and _description are
    // added to it, and _icon is added first so that it comes before the texts in the row.
    ImageWithBorder* _icon = add<ImageWithBorder>();
    LayoutGroup* _texts = add<LayoutGroup>(column({.gap = scaled(4), .across = Align::stretch}));
    Label* _name = _texts->add<Label>("", "TRAJAN YELLOW_TEXT MULTILINE");
    Label* _description = _texts->add<Label>("", "BEIGE_TEXT SMALL_TEXT MULTILINE");
};

// The four special buildings of a site, of which the town can build one.
class SpecialBuildingsInfoScreen : public BaseSingleScreen {
    void initializeComponents() override {
        onChangeHeaderTitleSignal.dispatch(_gettext("Special buildings"));
        _contentContainer->set_layout(column({.gap = scaled(16), .padding = {scaled(20), 0}, .across = Align::center}));
        _contentContainer
            ->add<Label>(_gettext("Only one of the following buildings can be built on this construction site:"),
                         "BEIGE_TEXT MULTILINE ALIGN_CENTER")
            ->anchor()
            .percentWidth(80);

        // The flag serves as the index into the groups: false reads entry 0 for the left site,
        // true entry 1 for the right. Any view state other than the right one counts as left.
        const bool isRight = _navVO->viewstateId == ViewStates::SPECIAL_BUILDING_RIGHT_INFO_SCREEN;
        std::vector<Ref<BuildingStaticData>> group;
        for (const auto id : DataBuildings::SPECIAL_BUILDING_GROUPS[isRight])
            group.push_back(DataBuildings::getById(id));
        auto* const list = _contentContainer->add<BaseList>();
        list->anchor().percentWidth(100).percentHeight(100);
        list->set_rowClass<SpecialBuildingsScreenItemRenderer>();
        list->show(group);
    }
};

class SpecialBuildingsInfoScreenMediator : public Mediator {
    void onRegister() override {
        // The listener sits on the screen rather than on a row, so one handler serves the whole
        // list, and the tapped building comes with the event.
        _view->on(SpecialBuildingsScreenItemRenderer::TAPPED, this, [this](Ref<BuildingStaticData> building) {
            _navigation->dispatch(
                SelectedBuildingNavigationTarget::chain(ViewStates::BUILDING_CONSTRUCTION, building->id));
        });
    }

    Inject<NavigationSignal> _navigation;
    Inject<SpecialBuildingsInfoScreen> _view;
};

void wireSpecialBuildingsInfoScreens(Wiring& wiring) {
    // Both sites get the same view, mediator and screen id; the view tells them apart by its view
    // state when it builds its contents.
    for (const auto site :
         {ViewStates::SPECIAL_BUILDING_LEFT_INFO_SCREEN, ViewStates::SPECIAL_BUILDING_RIGHT_INFO_SCREEN})
        SingleScreenHolder::enter<SpecialBuildingsInfoScreen, SpecialBuildingsInfoScreenMediator>(wiring, site,
                                                                                                  "singleScreenId");
}

}  // namespace korvadia
