#pragma once

#include "controls/FieldOrder.h"
#include "ui/choices/AmountPanel.h"
#include "widgets/amounts/AmountSelection.h"

namespace korvadia {

class NumberField;
class PositionableSlider;

// Slides up from the lower edge of the stage to set the amount of one tile. Every new amount is in the tile at once,
// and raises CHANGE, which bubbles. A screen has one footer, centred at the screen's top.
//     footer->set_selection(tile);  footer->set_maxAmount(unit->total);  footer->set_iconTextureId(unit->textureId);
//     footer->show();
class AmountFooter : public AmountPanel, public ISharedField {
public:
    static constexpr EventId<const std::string&> SHOW_TOAST{"showToastMessage"};  // bubbles

    AmountFooter();

    // The footer starts at the tile's value, or at the maximum if that is 0. Without an icon the footer ignores the
    // value.
    void set_selection(Ref<AmountSelection> tile);
    void set_iconTextureId(std::string id) { change(_iconTextureId, std::move(id)); }
    void set_minAmount(int amount) { change(_minAmount, amount); }
    int get_maxAmount() const { return _maxAmount; }
    void set_maxAmount(int amount) { change(_maxAmount, amount); }
    void set_steps(int steps) { change(_steps, steps); }  // of the minus and plus buttons
    void set_secondaryListener(Callable<> listener) { change(_secondaryListener, std::move(listener)); }

    // for a wider screen: the width of the footer's ground, from its parent's left edge
    void set_groundWidth(double width);

    int get_currentValue() const;
    void setCurrentValueNoAmountSelectionUpdate(int value);
    void updateAmountSelection();

    void show();  // if the footer is sliding out, it is shown again afterwards
    void hide();
    bool get_isClosingOrClosed() const { return _open != this; }
    Rect get_confirmButtonGuidanceRectangle() const { return _confirm->boundsIn(nullptr); }

    bool goOn(bool isBackward) override;  // goes on to the neighbouring tile, at that one's value

    DisplayObject* hitTest(Point local, bool forTouch = true) override { return Container::hitTest(local, forTouch); }

protected:
    void initialize() override;
    void draw() override;
    void onLeaveStage() override;

private:
    bool isBound() const { return _selection && !_selection->isDisposed(); }
    void bind();
    void followTile();
    void refreshLayout();
    void onSliderChange();
    void onFieldEdited();
    void onFieldLeft();

    void slide(double openness, double (*ease)(double), Callable<> done);
    void onOpened();
    void onClosed();
    double get_openness() const { return _openness; }
    void set_openness(double openness);

    Ref<AmountSelection> _selection;
    std::string _iconTextureId;
    int _minAmount = 0, _maxAmount = 0, _steps = 0;
    Callable<> _secondaryListener;
    double _openness = 0;  // how much of the panel is in view, from 0 to 1
    bool _isSlidingOut = false, _isOpeningPending = false, _isTileUpdateBlocked = false;
    bool _isSelectionNew = false, _isGoingOn = false;

    Container* _panel = add<Container>();
    DisplayObject* _base = _panel->add<AssetLoadedImage>("slider_base");
    DisplayObject* _iconPlate = _panel->add<AssetLoadedImage>("slider_base_iron_bg1");
    DisplayObject* _centrePlate = _panel->add<AssetLoadedImage>("slider_base_iron_bg2");
    DisplayObject* _confirmPlate = _panel->add<AssetLoadedImage>("slider_base_iron_bg3");
    DisplayObject* _leftLeaves = _panel->add<AssetLoadedImage>("slider_corner_leaves_left");
    DisplayObject* _rightLeaves = _panel->add<AssetLoadedImage>("slider_corner_leaves_right");
    AssetLoadedImage* _icon = _panel->add<AssetLoadedImage>("icon_iron");
    PositionableSlider* _slider;
    NumberField* _field;
    Button* _confirm = _panel->add<Button>("button-confirm");
};

}  // namespace korvadia
