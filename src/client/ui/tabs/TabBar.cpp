/*
 * Makes a tab bar out of the snapping strip: tabs scroll under a fixed pointer, and the one in the
 * middle is selected. A tap bubbles from the tab's invisible button to the scroller, where the bar
 * selects the tab. The scroller is moved into a clipped container, since the strip itself doesn't
 * clip. Fades at both ends show only while a label is cut there, which is checked after each draw
 * and scroll.
 */
#include "ui/tabs/TabBar.h"

#include "controls/Scroller.h"
#include "ui/Kit.h"
#include "ui/scroll/ScrollerGradients.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

static constexpr int LABEL_PADDING = 12;

TabBarElement::TabBarElement(TabBarData data, int pageIndex)
    : BaseSnapElement(make<AnchorLayout>()),
      tab(std::move(data)),
      pageIndex(pageIndex),
      _textRenderer(add<Label>(tab.label)) {
    _textRenderer->anchor().sides(scaled(LABEL_PADDING)).centerY();
    auto* const button = add<Button>("invisibleButton");
    button->anchor().fill();
    // Passes the tab itself along, from which the bar's listener knows what to select.
    button->on(TRIGGERED, this, [this] { bubble(TRIGGERED, this); });
}

void TabBarElement::updateStyles() {
    using Pool = TextFormatPool;
    _textRenderer->set_textFormat(Pool::getTabbarTextformat(get_isSelected() ? Pool::BEIGE : Pool::YELLOW));
    _textRenderer->set_alpha(get_isSelected() ? 1 : 0.6);
}

TabBar::TabBar()
    : _opening(add<Container>()),
      _background(add<AssetLoadedScale3Image>("tabbar_background")),
      _pointer(add<AssetLoadedImage>("tabbar_indicator")) {
    // The base class has already added the scroller, so the background must be sent behind it.
    setChildIndex(_background, 0);
    _opening->addChild(_scroller);
    _leftFade = _opening->add<Gradient>(scaled(48), 1, 1, TextFormatPool::SHADE, Gradient::LEFT);
    _rightFade = _opening->add<Gradient>(scaled(48), 1, 1, TextFormatPool::SHADE, Gradient::RIGHT);
    // The pointer lies above the tabs and must let taps through to them.
    _pointer->set_touchable(false);
    _scroller->on(Scroller::SCROLL, this, &TabBar::fadeCutLabels);
    _scroller->on(TRIGGERED, this, [this](Ref<Counted> tab, Event& event) {
        // The tap ends here; listeners outside the bar get SELECTED_ELEMENT instead.
        event.stop();
        set_selectedElement(*as<TabBarElement>(tab));
    });
}

void TabBar::set_data(const std::vector<TabBarData>& tabs) {
    removeSnapElements();
    for (const TabBarData& tab : tabs) {
        // The count before adding is the tab's own index, so the pages are numbered from 0 in the
        // order of the data.
        const auto element = make<TabBarElement>(tab, get_numElements());
        // Ends the tab at half the pointer's height above the bottom of the bar, so a centred
        // label stays clear of the pointer's upper half.
        element->set_height(std::trunc(_background->get_height() - _pointer->get_height() / 2));
        addSnapElement(element);
    }
}

// Selects the first tab with this target, and raises SELECTED_ELEMENT even if it was selected
// before. An unknown id changes nothing and returns false.
bool TabBar::setSelectedScreenID(std::string_view screenId) {
    for (int index = 0; index < get_numElements(); ++index) {
        auto& element = static_cast<TabBarElement&>(*elementAt(index));
        if (element.tab.targetId != screenId) continue;
        // The first selection jumps to its place; later ones glide.
        updateSelectedElement(element, get_selectedElement() ? TWEEN_DURATION : 0);
        return true;
    }
    return false;
}

void TabBar::draw() {
    BaseSnapToElementScroller::draw();
    const double width = get_width(), height = std::trunc(_background->get_height());
    // Replaces the height the base has just taken from its scroller, so it has to follow the
    // base's draw.
    takeSize(0, height);
    _background->set_width(width);
    // Cuts the tabs off at the covered ends: with a width of 400 and ends of 30, they show from 30
    // to 370.
    _opening->set_clip(Rect{_coveredEnds, 0, width - 2 * _coveredEnds, height});
    for (auto* fade : {_leftFade, _rightFade}) fade->set_height(height - scaled(12));
    _leftFade->place(_coveredEnds, scaled(10));
    _rightFade->place(width - _coveredEnds - _rightFade->get_width(), scaled(10));
    _pointer->place(std::trunc((width - _pointer->get_width()) / 2), height - _pointer->get_height());
    fadeCutLabels();
}

void TabBar::fadeCutLabels() {
    const auto isCutAt = [this](double edge) {
        // Turns an edge of the bar into a place on the strip, where the tabs have their x.
        edge += _scroller->get_horizontalScrollPosition();
        for (int index = 0; index < get_numElements(); ++index) {
            const BaseSnapElement& tab = *elementAt(index);
            // Only the label counts, without its padding. If the padding scales to 12, a tab at
            // 200 that is 120 wide has its label between 152 and 248: an edge at 160 cuts it, one
            // at 150 doesn't.
            if (std::abs(tab.get_x() - edge) < tab.get_width() / 2 - scaled(LABEL_PADDING)) return true;
        }
        return false;
    };
    _leftFade->set_visible(isCutAt(_coveredEnds));
    _rightFade->set_visible(isCutAt(get_width() - _coveredEnds));
}

PageIndicator::PageIndicator() {
    set_touchable(false);
    set_separatorFactory(Factory<DisplayObject>::of<AssetLoadedImage>("indicator_seperator"));
    set_leftLine(make<AssetLoadedImage>("indicator_line_left"));
    set_rightLine(make<AssetLoadedImage>("indicator_line_right"));
}

}  // namespace korvadia
