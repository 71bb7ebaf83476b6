#pragma once

#include <map>

#include "models/units/UnitsHelper.h"
#include "widgets/buildings/OfferDetailScreen.h"

namespace korvadia {

class BaseUnitDetailsGrid;
class IconWithMultilineGlowText;
class NumberField;
class ResourcesUi;
class Slider;

// One unit with its values, the choice of an amount, and the price of that.
class BaseUnitsDetailScreen : public OfferDetailScreen {
public:
    static constexpr EventId<const std::string&> SENTRY_MESSAGE{"SENTRY_MESSAGE"};  // bubbles

    Signal<int, Ref<AUnitVo>> onOrderUnits;

    void set_selectedUnit(Ref<AUnitVo> unit);
    void set_favorCostModifier(int percentLess);
    void set_availablePopulation(int population) { change(_availablePopulation, population, DATA); }
    void update(const Value& recruitList) override;  // takes the new record of its unit from the list
    void setProperty(std::string_view name, const Value& value) override;

    using Amounts = std::map<std::string, int>;  // by the units' ids
    Amounts get_choice() const;
    void set_choice(Amounts amounts) { _earlierAmounts = std::move(amounts), _hasAmount = false; }

protected:
    explicit BaseUnitsDetailScreen(bool isGround);

private:
    void addAmountControls();
    void refreshData() override;
    void refreshLayout() override;
    void setUnitDetailItems();
    void addGrid(Ref<BaseUnitDetailsGrid> grid, UnitsHelper::Details rows);
    void refreshRange();
    void onAmountTyped();
    void showAmount();
    void showTotals();
    bool isRecruitable() const { return _unit->get_isBuildable() && _unit->maxBuildableAmount > 0; }
    int get_amount() const;

    const bool _isGround;
    Ref<AUnitVo> _unit;
    std::string _unitInGrids;
    int _favorDiscount = 0, _availablePopulation = 0;
    // whether the amount was preset to half of the maximum; after that only the player changes it
    bool _hasAmount = false;
    Amounts _earlierAmounts;

    LayoutGroup *_gridGroup, *_amountControls;
    std::vector<BaseUnitDetailsGrid*> _grids;
    IconWithMultilineGlowText* _passive;
    ResourcesUi* _totals;
    KorvaButton* _maxButton;
    NumberField* _field;
    Slider* _slider;
    TextRenderer* _requirements;
};

}  // namespace korvadia
