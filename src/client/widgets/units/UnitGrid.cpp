/*
 * Lays out units in equal cells below a centred title, or shows a text while there are none.
 * Subclasses call clearElements first, then addElement or addPicture for each unit; the first
 * element blanks the text. Both clearing and a new title invalidate the data, and draw takes its
 * height from refreshLayout, which subclasses can extend. Until the first clearElements the
 * control has no height and hides its title.
 */
#include "widgets/units/UnitGrid.h"

#include "models/units/Units.h"
#include "ui/buttons/IndexButton.h"
#include "ui/captions/ImageWithBorder.h"

namespace korvadia {

UnitGrid::UnitGrid(double titleShare, Ref<TextRenderer> emptyText)
    : _emptyText(add(std::move(emptyText))), _titleShare(titleShare) {
    _title->set_horizontalAlign(Align::center);
}

void UnitGrid::set_title(const Markup& title) {
    _title->set_text(title);
    invalidate(DATA);
}

void UnitGrid::clearElements(const std::string& emptyText) {
    // The list is emptied before the elements go, so it holds no pointer to a removed one.
    for (auto* element : std::exchange(_elements, {})) element->removeFromParent(true);
    _emptyText->set_text(emptyText);
    _hasData = true;
    invalidate(DATA);
}

void UnitGrid::addElement(Ref<Control> element) {
    _elements.push_back(add(std::move(element)));
    _emptyText->set_text("");
}

ImageWithBorder* UnitGrid::addPicture(const AUnitVo& unit, const TextFormat& amountFormat) {
    const bool isHero = dynamic_cast<const UnitHeroVo*>(&unit);
    auto picture = make<ImageWithBorder>(unit.textureId);
    picture->set_amountTextFormat(TextFormatPool::getTextformatCopyWithAnOtherColor(
        amountFormat, isHero ? TextFormatPool::YELLOW : TextFormatPool::WHITE));
    // A negative total stands for an unknown number and is shown as a question mark.
    picture->set_amountText(unit.total < 0 ? "?" : std::to_string(unit.total));
    if (unit.casualties != "-0" && unit.casualties != "0") picture->set_damageText(unit.casualties);
    if (unit.total == 0) picture->set_alpha(0.4), picture->allow(Flaw::faint);
    // The index is the element's place in the grid, read before addElement makes the list longer.
    auto button = make<IndexButton>(static_cast<int>(_elements.size()));
    button->set_skin(picture);
    addElement(button);
    return picture.get();
}

void UnitGrid::draw() { takeSize(get_width(), refreshLayout()); }

double UnitGrid::refreshLayout() {
    _title->set_visible(_hasData && !_title->get_text().empty());
    _title->set_width(std::trunc(_titleShare * get_width()));
    _title->validate();
    _title->set_x(centredIn(get_width(), _title->get_width()));
    if (!_hasData) return 0;

    const double top = _title->get_visible() ? _title->get_bottomEdgePosition() + _gap : 0;
    if (_elements.empty()) {
        _emptyText->validate();
        _emptyText->place(centredIn(get_width(), _emptyText->get_width()), top);
        return _emptyText->get_bottomEdgePosition();
    }
    positionElements(top);
    int bottom = 0;
    for (auto* element : _elements) bottom = std::max(bottom, element->get_bottomEdgePosition());
    return bottom;
}

// All rows are as high as the highest element, as only some elements show casualties below.
void UnitGrid::positionElements(double top) {
    double width = 0, height = 0;
    for (auto* element : _elements) {
        element->validate();
        width = std::max(width, std::trunc(element->get_width()));
        height = std::max(height, std::trunc(element->get_height()));
    }
    // At least one column, even if an element is wider than the grid. With a width of 500,
    // elements of 100 and a least gap of 20, 500 / 120 gives 4 columns, and the spacing is
    // floor(100 / 3) = 33. A single column has no gaps to share the rest among, so its spacing is
    // 0, between rows too.
    const int columns = std::max(1, static_cast<int>(get_width() / (width + scaled(20))));
    _spacing = columns > 1 ? std::floor((get_width() - columns * width) / (columns - 1)) : 0;
    for (int i = 0; auto* element : _elements) {
        // The division i / columns is one of integers and gives the row. With 4 columns, element 5
        // lands in column 1 of row 1.
        element->place(i % columns * (width + _spacing), top + i / columns * (height + _spacing));
        ++i;
    }
}

}  // namespace korvadia
