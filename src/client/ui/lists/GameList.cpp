/*
 * Shows a text in place of the rows when a list is empty. The label is made on the first call of
 * set_emptyText(), and each draw() decides after the base class has drawn whether it is visible.
 */
#include "ui/lists/GameList.h"

#include "ui/Kit.h"

namespace korvadia {

template <class Kind>
void GameList<Kind>::set_emptyText(const std::string& text, const std::string& styleName) {
    if (text == get_emptyText() && styleName.empty()) return;
    this->invalidate(Control::LAYOUT);
    // Without a new style the label is kept, and with it the style given earlier.
    if (_emptyText && styleName.empty()) return _emptyText->set_text(text);
    if (_emptyText) _emptyText->removeFromParent(true);
    _emptyText = make<Label>(text, styleName.empty() ? Label::MULTILINE_CENTERED_STYLE : styleName);
    _emptyText->set_touchable(false);
    this->addRawChild(_emptyText);
}

template <class Kind>
std::string GameList<Kind>::get_emptyText() const {
    return _emptyText ? _emptyText->get_text() : std::string();
}

template <class Kind>
void GameList<Kind>::draw() {
    Kind::draw();
    if (_emptyText) placeEmptyText();
}

template <class Kind>
void GameList<Kind>::placeEmptyText() {
    const bool isEmpty = this->get_dataProvider() && this->countRows() == 0;
    _emptyText->set_visible(isEmpty);
    if (!isEmpty) return;
    const double margin = scaled(20);
    _emptyText->place(margin, margin);
    _emptyText->set_width(this->get_width() - 2 * margin);
    // The list takes the height of its text: a label of 50 with margins of 20 gives 90.
    this->takeSize(this->get_width(), LayoutItem(*_emptyText).height() + 2 * margin);
}

// The members are defined in this file, so each kind of list in use needs its line here.
template class GameList<GroupedList>;
template class GameList<List>;

}  // namespace korvadia
