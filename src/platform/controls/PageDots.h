#pragma once

#include "controls/Factory.h"
#include "controls/Layout.h"

namespace korvadia {

class Touches;

// A symbol for each page, one of them selected. CHANGE comes when the player taps another symbol.
class PageDots : public Control {
public:
    explicit PageDots(std::string styleName = {}) : Control(std::move(styleName)) {}

    int get_pageCount() const { return _pageCount; }
    void set_pageCount(int count) { change(_pageCount, count, DATA); }
    int get_selectedIndex() const { return _selectedIndex; }
    void set_selectedIndex(int index) { change(_selectedIndex, index, SELECTED); }

    void set_symbols(Factory<DisplayObject> normal, Factory<DisplayObject> selected);
    void set_gap(double gap) { change(_gap, gap, STYLES); }
    void set_padding(const Insets& padding) { change(_padding, padding, STYLES); }
    const Insets& get_padding() const { return _padding; }

protected:
    void initialize() override;
    // Runs the two steps, the first when pages, symbols or the selection have changed.
    void draw() override;
    virtual void refreshSymbols();
    virtual void layoutSymbols();
    const std::vector<Ref<DisplayObject>>& get_shownSymbols() const { return _shown; }

private:
    void onTouch(const Touches& touches);

    int _pageCount = 0, _selectedIndex = 0;
    Factory<DisplayObject> _normal, _selected;
    std::vector<Ref<DisplayObject>> _shown;
    int _shownIndex = -1;
    double _gap = 8;
    Insets _padding;
};

}  // namespace korvadia
