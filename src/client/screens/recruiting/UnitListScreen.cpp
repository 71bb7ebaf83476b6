/*
 * Lists a building's units, each with its count and either its build time and largest amount or
 * the reason why it can't be recruited. The holder passes a recruit list, refreshData() brings
 * `_shown` in line with it, and the list widget draws the rows from there. A signal can also
 * replace a single unit by its index. A tap on a row opens the detail screen with that unit.
 */
#include "models/buildings/DataBuildings.h"
#include "models/town/TownModel.h"
#include "screens/recruiting/RecruitingBuildings.h"
#include "ui/BaseMediator.h"
#include "ui/lists/BaseList.h"
#include "ui/times/ConstructionTime.h"
#include "widgets/buildings/OfferRow.h"
#include "widgets/holder/BaseScreen.h"

namespace korvadia {

class UnitListItemRenderer : public OfferRow<AUnitVo> {
public:
    UnitListItemRenderer() { _requirements->set_wordWrap(true); }

    void set_availablePopulation(int population) { change(_availablePopulation, population); }

private:
    void show(const AUnitVo& unit) override {
        // Two hindrances are kept apart: requirements that are not met, and a maximum of 0
        // although they are met. Only the first one sets the last argument of showOffer().
        const bool isRecruitable = unit.get_isBuildable() && unit.maxBuildableAmount > 0;
        set_name(unit.id);
        showOffer(unit.name, unit.textureId, isRecruitable, !unit.get_isBuildable());
        _picture->set_amountText(std::to_string(unit.count));
        setShown(*_most, isRecruitable);
        setShown(*_requirements, !isRecruitable);
        // Build time and maximum keep their old values here, which nobody sees because their group
        // is hidden. They are set anew before the row shows them again.
        if (!isRecruitable) return _requirements->set_text(obstacleFor(unit));
        _buildTime->startAnew(unit.get_formattedBuildTime());
        _maximum->set_text("+ " + std::to_string(unit.maxBuildableAmount) + " " + _gettext("Max."));
    }

    std::string obstacleFor(const AUnitVo& unit) const {
        if (!unit.get_isBuildable()) return _gettext("Required:") + "\n" + missingRequirementsOf(unit);
        // The requirements are met, so the maximum must be 0. With 3 free population and a unit
        // that takes 5, the text names the population; with 5 or more it names the resources.
        return shortageFor(unit, _availablePopulation);
    }

    int _availablePopulation = 0;
    // Declared before the build time and the maximum, because members are initialized in the order
    // of declaration and both are added to this group.
    LayoutGroup* _most = _texts->add<LayoutGroup>(row(scaled(24)));
    ConstructionTime* _buildTime = _most->add<ConstructionTime>("calibri-construction-time");
    TextRenderer* _maximum = _most->add(glowText(TextFormatPool::getCalibriDefaultText()));
    TextRenderer* _requirements =
        _texts->add(glowText(TextFormatPool::getCalibriDefaultText(TextAlign::left, TextFormatPool::RED)));
};

class UnitListItemRendererMediator : public Mediator {
    void onRegister() override {
        _activeTownChanged->add(this, &UnitListItemRendererMediator::showPopulation);
        _towns->get_updateSignal().add(this, &UnitListItemRendererMediator::showPopulation);
        showPopulation();
    }

    // Looks up the active town at each call, so one method serves both signals. If the town isn't
    // found, the row keeps its last number.
    void showPopulation() {
        if (const auto town = _towns->getTownById(_towns->get_activeTownId()))
            _row->set_availablePopulation(town->resources->population);
    }

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<TownModel> _towns;
    Inject<UnitListItemRenderer> _row;
};

class UnitListScreen : public BaseScreen {
public:
    void updateListDataAtIndex(int index, Ref<AUnitVo> unit) {
        // The index comes from outside and may not fit the rows shown, for example before the
        // first list has arrived. Such an update is dropped.
        if (index >= 0 && index < _shown->get_length()) _shown->setItemAt(std::move(unit), index);
    }

protected:
    UnitListScreen(std::string_view buildingId, std::string_view advisor, const char* detailScreenId)
        : _buildingId(buildingId) {
        _list->set_layout(column({.padding = {scaled(5), 0, scaled(20), 0}, .across = Align::stretch}));
        _list->set_isSelectable(false);
        _list->set_rowClass<UnitListItemRenderer>();
        _list->set_dataProvider(_shown);
        _list->on(UnitListItemRenderer::TAPPED, this, [this, detailScreenId](Ref<AUnitVo> unit) {
            onChangeScreenSignal.dispatch(detailScreenId, {{"selectedUnit", unit}});
        });
        addPromotionFrame(advisor);
    }

private:
    void refreshData() override {
        const auto list = _data.object<RecruitListVo>();
        // Level 0 leaves the rows as they are and shows the building's info instead. The next list
        // with a higher level hides the info again and then updates the rows.
        if (list->currentLevel == 0) return showBuildingInfo(*DataBuildings::getById(_buildingId));
        hideBuildingInfo();
        // Replaces the rows one by one, so that the list keeps its scroll position.
        while (_shown->get_length() > std::ssize(list->units)) _shown->removeItemAt(_shown->get_length() - 1);
        for (int index = 0; const auto& unit : list->units) {
            if (index == _shown->get_length()) _shown->addItem(unit);
            // Compares the pointers, not the contents, so a row is replaced only if the list
            // brings another object. With 3 rows and 5 units, rows 0 to 2 are compared; units 3
            // and 4 are added just before and so need no replacement.
            if (_shown->getItemAt(index).get() != unit.get()) _shown->setItemAt(unit, index);
            ++index;
        }
    }

    void refreshLayout() override {
        BaseScreen::refreshLayout();
        _list->resize(_contentContainer->get_width(), _contentContainer->get_height());
    }

    // Only a view: the text must outlive the screen, as the constants of Barracks and Harbour do.
    const std::string_view _buildingId;
    const Ref<ListCollection> _shown = make<ListCollection>();
    BaseList* _list = _contentContainer->add<BaseList>();
};

struct BarracksUnitsScreen : UnitListScreen {
    BarracksUnitsScreen() : UnitListScreen(Barracks::BUILDING_ID, Barracks::ADVISOR, Barracks::DETAIL) {}
};

struct HarbourUnitsScreen : UnitListScreen {
    HarbourUnitsScreen() : UnitListScreen(Harbour::BUILDING_ID, Harbour::ADVISOR, Harbour::DETAIL) {}
};

template <class Building, class View>
class UnitListScreenMediator : public BaseMediator<View> {
    void onRegister() override {
        _signals->add(Building::UPDATE_LIST, this,
                      [this](int index, Ref<AUnitVo> unit) { this->_view->updateListDataAtIndex(index, unit); });
    }

    Inject<UnitsApiSignalMap> _signals;
};

void wireUnitListScreens(Wiring& wiring) {
    wiring.mediator<UnitListItemRenderer, UnitListItemRendererMediator>();
    wiring.holderScreen<BarracksUnitsScreen, UnitListScreenMediator<Barracks, BarracksUnitsScreen>>(Barracks::VIEWSTATE,
                                                                                                    Barracks::UNITS);
    wiring.holderScreen<HarbourUnitsScreen, UnitListScreenMediator<Harbour, HarbourUnitsScreen>>(Harbour::VIEWSTATE,
                                                                                                 Harbour::UNITS);
}

}  // namespace korvadia
