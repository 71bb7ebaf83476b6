#pragma once

#include "widgets/units/UnitImage.h"

namespace korvadia {

class NumberField;

// A kind of units as a button: a tap chooses all of them, or none. The choice is the `count` of the unit's record.
class BaseUnitSelector : public LayoutGroup {
public:
    static constexpr EventId<> SELECTION_UPDATED{"SELECTION_UPDATED"};  // by the player; bubbles

    const Ref<AUnitVo>& get_unitData() const { return _image->get_unitData(); }
    void set_unitData(Ref<AUnitVo> unit);
    int get_selectedAmount() const { return get_unitData()->count; }
    void set_selectedAmount(int amount);

protected:
    BaseUnitSelector(Ref<AUnitVo> unit, const char* bevel);

    void draw() override;
    virtual void showAmount() = 0;
    void choose(int amount);

private:
    Ref<UnitImage> _image = make<UnitImage>(), _pressedImage = make<UnitImage>();
};

// Shows the number in a field, where the player may type another.
class StandardUnitSelector : public BaseUnitSelector {
public:
    explicit StandardUnitSelector(Ref<AUnitVo> unit);

    void set_isTextInputEnabled(bool isEnabled);

private:
    void showAmount() override;

    NumberField* _field;
};

// Has a tick.
class HeroUnitSelector : public BaseUnitSelector {
public:
    explicit HeroUnitSelector(Ref<AUnitVo> unit);

private:
    void showAmount() override;

    Button* _tick;
};

}  // namespace korvadia
