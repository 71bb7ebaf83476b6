#pragma once

#include "controls/LayoutGroup.h"
#include "controls/Value.h"

namespace korvadia {

class Scroller;
struct Wheel;

// An element of a strip. Its x is the place of its middle.
class BaseSnapElement : public LayoutGroup {
public:
    using LayoutGroup::LayoutGroup;

    const Value& get_data() const { return _data; }
    void set_data(Value data);
    bool get_isSelected() const { return _isSelected; }
    void set_isSelected(bool isSelected) { change(_isSelected, isSelected, STYLES); }

protected:
    // Called in this order, each if a change concerns it.
    virtual void updateData() {}
    virtual void updateStyles() {}
    virtual void updateLayout() { placeChildren(); }
    void draw() override;

    Value _data;

private:
    bool _isSelected = false;
};

// Points to the middle of a strip from below, on a line.
class BaseSnapToElementIndicator : public LayoutGroup {
public:
    BaseSnapToElementIndicator();
};

// A strip that always stops with one element in its middle: the selected one.
class BaseSnapToElementScroller : public Control {
public:
    // Raised after every selection, also if the element was selected before.
    static constexpr EventId<BaseSnapElement&> SELECTED_ELEMENT{"change"};
    static constexpr double TWEEN_DURATION = 0.15;

    BaseSnapToElementScroller();

    void addSnapElement(Ref<BaseSnapElement> element);
    void removeSnapElements();
    // Adds a view that moves with the elements and can't be selected. The caller places it.
    void addOtherElement(Ref<DisplayObject> object) { _others->addChild(std::move(object)); }
    void addOtherElementAt(Ref<DisplayObject> object, int index) { _others->addChildAt(std::move(object), index); }
    void addSnapIndicator(Ref<Control> indicator);

    int get_numElements() const { return _elements->numChildren(); }
    BaseSnapElement* elementAt(int index) const { return static_cast<BaseSnapElement*>(_elements->childAt(index)); }
    BaseSnapElement* getSnapElement(double position) const;  // the element in the middle at this scroll position
    BaseSnapElement* get_selectedElement() const { return _selectedElement; }
    void set_selectedElement(BaseSnapElement& element) { updateSelectedElement(element); }
    virtual void updateSelectedElement(BaseSnapElement& element, double seconds = TWEEN_DURATION);

    int get_xGap() const { return _xGap; }
    void set_xGap(int gap) { change(_xGap, gap, STYLES); }
    void set_paddingTop(int padding) { change(_paddingTop, padding, STYLES); }
    void set_paddingBottom(int padding) { change(_paddingBottom, padding, STYLES); }
    double get_snapPosition() const { return get_width() / 2; }
    int get_heightWithoutIndicator() const;

protected:
    void draw() override;
    void onEnterStage() override;
    void onLeaveStage() override;
    void mark(BaseSnapElement& element);  // as the selected one

    Scroller* const _scroller;

private:
    class Layer;
    class Strip;

    void placeElement(int index);
    void updateLayoutOfElements();
    double positionOf(const BaseSnapElement& element) const;
    void scrollTo(const BaseSnapElement& element, double seconds);
    bool onWheel(const Wheel& wheel);
    void onRest();

    Container *_elements, *_others;
    Control* _indicator = nullptr;
    BaseSnapElement* _selectedElement = nullptr;
    BaseSnapElement* _wheelGoal = nullptr;  // where the wheel is turning to
    double _wheelRest = 0;                  // a part of a notch
    int _xGap = 0, _paddingTop = 0, _paddingBottom = 0;
    bool _isSteering = false;  // what the scroller tells now is not the player's doing
    bool _isLeaving = false;
};

}  // namespace korvadia
