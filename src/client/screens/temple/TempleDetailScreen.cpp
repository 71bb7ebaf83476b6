/*
 * Fills the temple's detail page with a god's portrait, description, powers and mythical units.
 * The god arrives as the property "selectedGod", becomes the screen's data, and refreshData then
 * builds the content from it. Powers and units are both shown as picture rows, to which costs and,
 * for units, values are added. When the active town changes, the mediator sends the player back to
 * the list of gods.
 */
#include "messages/ViewStates.h"
#include "models/gods/DataPowers.h"
#include "models/town/TownSignals.h"
#include "models/units/UnitsHelper.h"
#include "screens/temple/GodPortrait.h"
#include "screens/temple/InfoRow.h"
#include "screens/temple/TempleHolder.h"
#include "ui/BaseMediator.h"
#include "ui/captions/ImageWithText.h"
#include "ui/captions/TitleWithLine.h"
#include "widgets/holder/BaseDetailScreen.h"
#include "widgets/resources/ResourcesUi.h"
#include "widgets/units/UnitDetailsGrids.h"

namespace korvadia {

class PowerInfoUi : public InfoRow {
public:
    explicit PowerInfoUi(const Power& power) : InfoRow(power.get_stoneTextureId(), 130, power.get_name()) {
        // Costs go in first to stand between the title and the descriptions. A passive power shows
        // none.
        if (!power.passive) addCosts(power);
        // The label starts empty because the text contains markup, which has to go through
        // set_markup and not the constructor.
        addText("", "BEIGE_TEXT")->set_markup(power.get_descriptionText());
        addText("", "YELLOW_TEXT")->set_markup(power.get_effects());
    }

private:
    void addCosts(const Power& power) {
        auto* const costs = _texts->add<LayoutGroup>(row(scaled(24)));
        const auto addCost = [costs](const char* icon, const std::string& amount) {
            auto* const cost = costs->add<ImageWithText>(icon, amount, TextFormatPool::getCalibriBoldText());
            cost->set_fixImageWidth(scaled(32));
            cost->set_gap(scaled(6));
        };
        addCost("favor_big", std::to_string(power.favor));
        // Fury is a percentage and appears only if the power needs some, whereas favor is listed
        // even if it is 0.
        if (power.furyPercentage > 0) addCost("fury_small", std::to_string(power.furyPercentage) + "%");
    }
};

class UnitInfo : public LayoutGroup {
public:
    UnitInfo(const AUnitVo& unit, int width) : LayoutGroup(column({.gap = scaled(10), .across = Align::stretch})) {
        add<InfoRow>(unit.templeTextureId, 170, unit.name)->addText(unit.description, "BEIGE_TEXT");
        addCosts(unit);
        // The unit's actual class decides which grid and which details it gets. A unit that is
        // neither a ground nor a naval unit ends after its costs.
        if (const auto* soldier = dynamic_cast<const UnitGroundVO*>(&unit))
            addValues(*add<UnitDetailsGrid>(6), UnitsHelper::getGroundUnitDetails(*soldier), width);
        else if (const auto* ship = dynamic_cast<const UnitNavalVo*>(&unit))
            addValues(*add<SmallUnitDetailsGrid>(), UnitsHelper::getNavalUnitDetails(*ship), width);
    }

private:
    void addCosts(const AUnitVo& unit) {
        // Copies the unit's resources into a new object, so adding population and favor for the
        // labels leaves the unit itself unchanged.
        ResourcesVo price(unit.resources->get_wood(), unit.resources->get_stone(), unit.resources->get_iron());
        price.population = unit.population;
        price.favor = unit.favor;
        auto* const costs = add<ResourcesUi>("favor-resources", false, false);
        costs->set_height(scaled(60));
        costs->set_labelStrings(price.getResourceLabels("favor-resources"));
    }
    static void addValues(BaseUnitDetailsGrid& grid, UnitsHelper::Details values, int width) {
        grid.setUnitDetailItems(std::move(values));
        // The values start at 120 units and end 130 before the right edge, so the width must
        // already be scaled, as the caller's is.
        grid.setBoundaries(scaled(120), width - scaled(130));
    }
};

// The description of a god, with the god's powers and creatures.
class TempleDetailScreen : public BaseDetailScreen {
public:
    // Setting the same god again does nothing, which avoids building the whole page anew.
    void set_selectedGod(Ref<God> god) {
        if (god != _data.object<God>()) set_data(god);
    }
    // Takes "selectedGod" here and leaves every other property to the base class.
    void setProperty(std::string_view name, const Value& value) override {
        if (!value.to("selectedGod", name, this, &TempleDetailScreen::set_selectedGod))
            BaseDetailScreen::setProperty(name, value);
    }

private:
    void refreshData() override {
        const God& god = *_data.object<God>();
        set_titleText(god.name);
        _contentContainer->set_layout(
            column({.gap = scaled(20), .padding = {scaled(20), scaled(30)}, .across = Align::stretch}));
        // Content is added from scratch below, so the old god's widgets have to go first.
        _contentContainer->clearContent(true);
        _contentContainer->add<GodPortrait>(god);
        _contentContainer->add<Label>(god.description, "MULTILINE YELLOW_TEXT");

        auto* const powers = addSection(_gettext("Divine Powers"));
        for (const std::string& id : god.powers)
            if (const auto power = DataPowers::getNewInstance(id)) powers->add<PowerInfoUi>(*power);
        auto* const units = addSection(_gettext("Mythical units"));
        // The 60 units are the content's side padding of 30, counted twice. The width is read
        // here, while the rows are built.
        for (const auto& unit : god.units) units->add<UnitInfo>(*unit, toInt(get_width() - scaled(60)));
    }

    LayoutGroup* addSection(std::string heading) {
        _contentContainer->add<SectionHeading>(std::move(heading));
        return _contentContainer->add<LayoutGroup>(
            column({.gap = scaled(50), .padding = {0, 0, scaled(30), 0}, .across = Align::stretch}));
    }
};

class TempleDetailScreenMediator : public BaseMediator<TempleDetailScreen> {
    void onRegister() override {
        // The page describes a god chosen in the town that was active before, so it closes instead
        // of updating.
        _activeTownChanged->add(this, [this] { _view->onChangeScreenSignal.dispatch(TempleHolder::GODS, {}); });
    }

    Inject<ActiveTownChangedSignal> _activeTownChanged;
};

void wireTempleDetailScreen(Wiring& wiring) {
    wiring.holderScreen<TempleDetailScreen, TempleDetailScreenMediator>(ViewStates::BUILDING_TEMPLE,
                                                                        TempleHolder::DETAIL);
}

}  // namespace korvadia
