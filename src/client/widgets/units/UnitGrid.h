#pragma once

#include "ui/captions/TitleWithLine.h"

namespace korvadia {

struct AUnitVo;
class ImageWithBorder;

// Base of the grids of units: a title, and as many columns as fit into the width, which the owner sets.
class UnitGrid : public Control {
public:
    using Units = std::vector<Ref<AUnitVo>>;

    void set_title(const Markup& title);  // shown with the first units
    int get_gap() const { return _gap; }
    void set_gap(int gap) { change(_gap, gap); }  // below the title

protected:
    UnitGrid(double titleShare, Ref<TextRenderer> emptyText);

    void draw() override;
    virtual double refreshLayout();  // gives the height

    void clearElements(const std::string& emptyText);  // shows the text until there are new elements
    void addElement(Ref<Control> element);
    ImageWithBorder* addPicture(const AUnitVo& unit, const TextFormat& amountFormat);

    TitleWithLine* _title = add<TitleWithLine>();
    std::vector<Control*> _elements;
    double _spacing = 0;  // between columns and between rows

private:
    void positionElements(double top);

    TextRenderer* _emptyText;
    double _titleShare;  // of the width
    int _gap = 0;
    bool _hasData = false;
};

}  // namespace korvadia
