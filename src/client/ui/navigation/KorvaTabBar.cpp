/*
 * Shows TabData entries as buttons with icon, caption and badge, and tracks which one is selected.
 * A tap on an enabled tab goes through `set_selectedItem`, which marks the buttons and raises
 * CHANGE; a tap on a disabled one only bubbles TRIGGERED_INACTIVE. When an entry changes, its
 * button refreshes and the bar is invalidated too. Vertical tabs have a fixed width and fit their
 * captions to it, while horizontal tabs get their widths from the bar, which first measures the
 * captions.
 */
#include "ui/navigation/KorvaTabBar.h"

#include <numeric>

#include "foundation/texts/StringCropper.h"
#include "ui/Kit.h"
#include "ui/guidance/TutorialUiRegistry.h"
#include "ui/navigation/SimpleBadge.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

// An icon over a label, and a badge. A disabled tab stays enabled as a button, so that a tap on it can be answered.
class KorvaTabBar::Tab : public KorvaButton {
public:
    Tab(Ref<TabData> tab, bool isHorizontal)
        : KorvaButton("", isHorizontal ? "TAB_BUTTON_HORIZONTAL" : "TAB_BUTTON_VERTICAL"),
          data(std::move(tab)),
          _isHorizontal(isHorizontal) {
        set_name(data->id);
        resize(isHorizontal ? NOT_SET : scaled(132), scaled(120));
        set_isQuickHitArea(true);
        data->changed.add(this, [this] { invalidate(DATA); });
    }

    // The width that the label needs with letters so many pixels smaller than usual.
    double neededWidth(int reduction) {
        // Brings the caption and its letters up to date before they are measured.
        validate();
        if (_letters) {
            const int size = toInt(_letters->size) - reduction;
            // Starts from the stored letters, not the current ones, so reductions do not add up:
            // size 30 with a reduction of 3 gives 27, whatever was tried before.
            _caption->set_textFormat(TextFormatPool::getTextformatCopyWithAnOtherFontSize(*_letters, size));
            _face->invalidate(LAYOUT);
            _face->validate();
        }
        return std::ceil(_face->get_width()) + scaled(20);
    }

    const Ref<TabData> data;

protected:
    void onEnterStage() override {
        KorvaButton::onEnterStage();
        invalidate(DATA);
    }
    void draw() override {
        KorvaButton::draw();
        if (isInvalid(DATA)) refreshData();
        _picture->set_textureName(get_isSelected() ? data->tabIconPressedTextureId : data->tabIconTextureId);
        // The face needs its final size before it can be centred. In a tab 132 wide, a face 101
        // wide goes to x = 15, as the half pixel is cut off.
        _face->validate();
        _face->place(std::trunc((get_width() - _face->get_width()) / 2),
                     std::trunc((get_height() - _face->get_height()) / 2));
        _badge->place(get_width() - _badge->get_width() - scaled(2), scaled(2));
    }

private:
    void refreshData() {
        set_alpha(data->get_isEnabled() ? 1 : 0.55);
        if (!data->get_isEnabled()) allow(Flaw::faint);
        _badge->set_amount(data->get_badgeAmount());
        _badge->set_visible(data->get_badgeAmount() > 0);
        if (!data->get_guidanceIdentifier().empty()) registerForGuidance(*this, data->get_guidanceIdentifier());

        // Forgets the letters with the old caption, so that a tab without a label is measured by
        // its icon alone.
        _letters = nullptr;
        if (_caption) std::exchange(_caption, nullptr)->removeFromParent(true);
        if (data->get_label().empty()) return;
        _caption = _face->add<Label>(data->get_label(), "CALIBRI BOLD SIZE_20_TEXT NO_GLOW WHITE_TEXT ALIGN_CENTER");
        _caption->validate();
        // A horizontal caption keeps its full width here, because `shareRoom` settles size and
        // width later. A vertical one must fit the fixed width now.
        if (_isHorizontal)
            _letters = _caption->get_textFormat();
        else
            fitCaption(get_width() - scaled(20));
    }

    // Breaks a caption into two lines where a single line would get tiny.
    void fitCaption(double room) {
        // Only a caption with a space can break. At a room of 112, one that is 150 wide with a
        // space gets two lines under a smaller icon; without a space it is cropped to one line
        // under the large icon.
        const bool hasTwoLines = _caption->get_width() > room && data->get_label().find(' ') != std::string::npos;
        const double side = scaled(hasTwoLines ? 56 : 72);
        _picture->resize(side, side);
        if (!hasTwoLines) return StringCropper::crop(*_caption, room, {StringCropper::ANY, StringCropper::ANY});
        _caption->set_wordWrap(true);
        _caption->set_width(room);
        StringCropper::cropHeight(*_caption, scaled(50), {StringCropper::ANY, StringCropper::ANY});
    }

    const bool _isHorizontal;
    // Members are initialized in the order of declaration: the picture needs the face, and `data`
    // above.
    LayoutGroup* _face = add<LayoutGroup>(column({.across = Align::center}));
    AssetLoadedImage* _picture = _face->add<AssetLoadedImage>(data->tabIconTextureId);
    Label* _caption = nullptr;
    Ref<const TextFormat> _letters;  // the letters for a caption that has room
    SimpleBadge* _badge = add<SimpleBadge>();
};

KorvaTabBar::KorvaTabBar(bool isHorizontal)
    : LayoutGroup(isHorizontal ? row(scaled(4)) : column(scaled(6))), _isHorizontal(isHorizontal) {}

// The cast is unchecked, so every child of the bar must be a Tab.
KorvaTabBar::Tab& KorvaTabBar::tabAt(int index) const { return static_cast<Tab&>(*childAt(index)); }

void KorvaTabBar::addTab(Ref<TabData> data) {
    add<Tab>(data, _isHorizontal)->on(TRIGGERED, this, [this, data] { onTapped(data); });
    // A new label may need another width, so the room is shared afresh.
    data->changed.add(this, [this] { invalidate(SIZE); });
    if (numChildren() == 1) set_selectedItem(data);
}

void KorvaTabBar::removeTab(int index) {
    // Must be read before the removal destroys the tab. If the selected tab goes, the first one
    // left takes over, or none.
    const bool wasSelected = tabAt(index).data == _selected;
    removeChildAt(index, true);
    if (wasSelected) set_selectedItem(numChildren() > 0 ? tabAt(0).data : nullptr);
}

void KorvaTabBar::onTapped(const Ref<TabData>& data) {
    if (data->get_isEnabled())
        set_selectedItem(data);
    else
        bubble(TRIGGERED_INACTIVE);
}

void KorvaTabBar::set_selectedItem(Ref<TabData> data) {
    // Selecting the same tab again raises no CHANGE.
    if (_selected == data) return;
    _selected = std::move(data);
    for (int i = 0; i < numChildren(); ++i) tabAt(i).set_isSelected(tabAt(i).data == _selected);
    raise(CHANGE);
}

DisplayObject* KorvaTabBar::get_selectedTab() const {
    for (int i = 0; i < numChildren(); ++i)
        if (tabAt(i).data == _selected) return &tabAt(i);
    return nullptr;
}

void KorvaTabBar::draw() {
    // Comes before the group's own drawing, so that it lays out the tabs with their new widths.
    if (_isHorizontal && isInvalid(SIZE | LAYOUT)) shareRoom();
    LayoutGroup::draw();
}

// Gives all tabs the same width if the widest label allows it. Otherwise each tab gets what it needs, and a share of
// the rest. If even that is too wide, all letters shrink a little.
void KorvaTabBar::shareRoom() {
    const int count = numChildren();
    // The gaps between tabs are not for sharing: three tabs have two gaps.
    const double room = _room - scaled(4) * (count - 1);
    std::vector<double> widths(count);
    double needed = 0;
    // The first round measures the usual letters, which also restores them when there is room
    // again. Each further round takes one pixel off all captions, until they fit or the limit is
    // reached.
    for (int reduction = 0; reduction == 0 || (needed > room && reduction <= scaled(4)); ++reduction) {
        for (int i = 0; i < count; ++i) widths[i] = tabAt(i).neededWidth(reduction);
        needed = std::accumulate(widths.begin(), widths.end(), 0.0);
    }
    // The count is tested first, as an empty range has no maximum.
    const bool areEqual = count > 0 && std::ranges::max(widths) * count <= room;
    // With a room of 600, needs of 100, 150 and 180 give 200 each. Needs of 100, 150 and 250 rule
    // that out, so the spare 100 is split and the tabs get 133, 183 and 283. If the needs exceed
    // the room, nothing is taken away and the bar grows wider than it.
    for (int i = 0; i < count; ++i)
        tabAt(i).set_width(std::floor(areEqual ? room / count : widths[i] + std::max(0.0, room - needed) / count));
}

}  // namespace korvadia
