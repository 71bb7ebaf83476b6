/*
 * Shows the towns' names as pages of a list, one town to a page, and reports the town at which the
 * player's scrolling ends. Jumps made by the code raise the same list events, so _isJumping marks
 * them, and they are not reported as a choice. The arrows scroll without this mark and count as
 * the player's doing. The setters mostly mark what is stale, and draw() then brings the list to
 * the selected town.
 */
#include "widgets/header/CitySelector.h"

#include "controls/List.h"
#include "foundation/texts/StringCropper.h"
#include "models/town/TownVo.h"
#include "ui/Kit.h"
#include "ui/StyleTokens.h"

namespace korvadia {

namespace {

// A town's name, in letters that are small enough to fit. It is never cut.
class CitySelectorItemRenderer : public ItemRenderer {
public:
    explicit CitySelectorItemRenderer(const char* letters) : _name(add<Label>("", letters)) {}

protected:
    void draw() override {
        const auto* const town = item<TownVo>();
        if (!town || !_owner || !isInvalid(DATA | SIZE)) return;
        _name->validate();
        // The style's format is kept at the first drawing and put back before each fitting.
        // Otherwise a short name would keep the small letters of a long one that was shown before
        // it.
        if (!_format) _format = _name->get_textFormat();
        _name->set_textFormat(_format);
        _name->set_text(town->name);
        takeSize(_owner->get_width(), _owner->get_height());
        StringCropper::crop(*_name, get_width() - scaled(8), {StringCropper::ANY, StringCropper::ANY, 1});
        _name->validate();
        // Whole pixels: 25 pixels of free width put the name at 12.
        _name->place(std::trunc((get_width() - _name->get_width()) / 2),
                     std::trunc((get_height() - _name->get_height()) / 2));
    }

private:
    Label* _name;
    Ref<const TextFormat> _format;  // the format by its style
};

}  // namespace

CitySelector::CitySelector(bool allowDoubleTap, std::string styleName)
    : LayoutGroup(make<AnchorLayout>(), std::move(styleName)),
      _taps(allowDoubleTap),
      _list(add<List>()),
      _left(addArrow("city_selector_arrow_left", -1)),
      _right(addArrow("city_selector_arrow_right", 1)) {
    const bool hasPlate = hasStyle(MAIN_HEADER_STYLE);
    const int margin = hasPlate ? scaled(16) : 0;
    set_height(scaled(hasPlate ? 64 : 40));
    if (hasPlate) set_background(make<AssetLoadedScale3Image>("city_selector_background"));
    _left->anchor().left(margin).centerY();
    _right->anchor().right(margin).centerY();
    _list->anchor().left(0, _left).right(0, _right).top(0).bottom(0);

    _list->set_rowFactory(
        Factory<ItemRenderer>::of<CitySelectorItemRenderer>("CALIBRI BOLD MEDIUM_TEXT WHITE_TEXT NO_GLOW"));
    _list->set_isSelectable(false);
    _list->set_snapsToPages(true);
    _list->set_scrollBars(Scroller::Bars::none);
    _list->set_horizontalScrollPolicy(Scroller::Policy::on);
    _list->set_verticalScrollPolicy(Scroller::Policy::off);
    _list->on(TOUCH, &_taps, &ATouchHelper::onTouch);
    // The finger takes over from the arrows, so the next arrow counts from the page that is then
    // on show.
    _list->on(BEGIN_INTERACTION, this, [this] { _goal.reset(); });
    _list->on(Scroller::SCROLL_START, this, [this] {
        if (!_isJumping) _moving = this;
    });
    _list->on(Scroller::SCROLL, this, &CitySelector::onScroll);
    _list->on(Scroller::SCROLL_COMPLETE, this, &CitySelector::onScrollComplete);
    for (const auto& [tap, trigger] : {std::pair{TouchHelper::SINGLE_TAP_EVENT, CITY_LIST_TRIGGER},
                                       {TouchHelper::DOUBLE_TAP_EVENT, JUMP_TO_CITY_TRIGGER}})
        _taps.on(tap, this, [this, told = trigger](const Touch& touch) {
            if (_isListEnabled && isTouchedAt(touch.in(*this))) bubble(told);  // else the finger was pulled away
        });
}

void CitySelector::initialize() { StyleTokens::markRead(get_styleName()); }

// The last town leads round to the first.
Button* CitySelector::addArrow(const char* picture, int step) {
    auto* const arrow = add<Button>();
    arrow->set_icon(make<AssetLoadedImage>(picture));
    arrow->set_name(step < 0 ? "CitySelector.left" : "CitySelector.right");
    arrow->set_isQuickHitArea(true);
    arrow->on(TRIGGERED, this, [this, step] {
        const int count = static_cast<int>(_townIds.size());
        if (count == 0) return;
        // Counting from the goal lets quick taps add up: with 5 towns, two taps to the right from
        // page 3 lead to 4 and then to 0. Adding count keeps a step to the left from going below
        // 0: (0 - 1 + 5) % 5 = 4.
        _goal = (_goal.value_or(_pageIndex) + step + count) % count;
        _list->scrollToPageIndex(*_goal, 0, 0.5);
    });
    return arrow;
}

void CitySelector::enlargeSwitchButtonHitArea(double touchWidth, double touchHeight) {
    for (auto* arrow : {_left, _right}) arrow->set_minTouchSize(touchWidth, touchHeight);
}

void CitySelector::set_citiesList(const std::vector<Ref<TownVo>>& towns) {
    const While jumping(_isJumping);
    _townIds.clear();
    for (const auto& town : towns) _townIds.push_back(town->id);
    _list->stopScrolling();
    _list->show(towns);
    // The selected town may stand at another index now, so draw() looks it up again.
    invalidate(DATA);
}

// After a swipe the id is already set, so the mediator's answer changes nothing and the list
// doesn't jump.
void CitySelector::set_activeTown(const TownVo& town) { change(_selectedTownId, town.id, SELECTED); }

void CitySelector::set_isListEnabled(bool isEnabled) {
    // SELECTED makes draw() bring the list back to the selected town if its scrolling is stopped
    // halfway.
    if (!change(_isListEnabled, isEnabled, SELECTED)) return;
    const While jumping(_isJumping);
    _list->stopScrolling();
    _list->set_touchable(isEnabled);
}

void CitySelector::onTownListUpdated() {
    // The caller doesn't say which town was renamed, so each item is updated.
    for (int index = 0; index < static_cast<int>(_townIds.size()); ++index)
        _list->get_dataProvider()->updateItemAt(index);
}

int CitySelector::findPageIndex(int townId) const {
    const auto found = std::ranges::find(_townIds, townId);
    return found == _townIds.end() ? -1 : static_cast<int>(found - _townIds.begin());
}

void CitySelector::draw() {
    const While jumping(_isJumping);
    for (auto* arrow : {_left, _right}) arrow->set_visible(_isListEnabled && _townIds.size() > 1);
    LayoutGroup::draw();
    const double inner = _left->get_x() + _left->get_width();  // each arrow also takes taps on its end of the plate
    // If the left arrow stands at 16 and is 20 wide, inner is 36: its area begins at -16 and ends
    // at its own right edge. The right arrow's area begins at its left edge and is as wide. The
    // positions are known only after the layout above.
    _left->set_hitArea(Rect{-_left->get_x(), -_left->get_y(), inner, get_height()});
    _right->set_hitArea(Rect{0, -_right->get_y(), inner, get_height()});
    if (isInvalid(SIZE))
        _list->set_layout(
            tiles({.tile = Point{_list->get_width(), _list->get_height()}, .columns = 1, .rows = 1, .isPaged = true}));
    if (isInvalid(DATA | SELECTED | SIZE)) showSelectedTown();
}

void CitySelector::showSelectedTown() {
    const int index = findPageIndex(_selectedTownId);
    // A town that isn't in the list leaves the page as it is.
    if (index < 0) return;
    _pageIndex = index;
    _list->stopScrolling();
    _list->invalidate(LAYOUT);  // so that the list counts its pages anew
    _list->scrollToPageIndex(index, 0, 0);
}

void CitySelector::onScroll() {
    if (_isJumping) return;
    _taps.onScroll();
    const int index = _list->get_horizontalPageIndex();
    // std::exchange stores the new page and returns the former one: from 2 to 3 is ascending, from
    // 3 to 2 is not.
    if (index != _pageIndex) _isAscending = index > std::exchange(_pageIndex, index);
}

void CitySelector::onScrollComplete() {
    if (_moving == this) _moving = nullptr;
    _goal.reset();
    if (_isJumping || _townIds.empty()) return;
    // Of three towns, page 3 is taken as 2. The list must not be empty here, as the upper bound
    // would then be below the lower one.
    _selectedTownId = _townIds[std::clamp<int>(_list->get_horizontalPageIndex(), 0, _townIds.size() - 1)];
    bubble(TOWN_SELECTED, _selectedTownId, _isAscending);
}

void CitySelector::dispose() {
    forgetTap();
    LayoutGroup::dispose();
}

}  // namespace korvadia
