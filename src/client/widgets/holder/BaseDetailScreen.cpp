/*
 * Lays out a detail screen as a background with a wrapped title and the content below it.
 * initialize() creates the parts, and layOutContent() then works from the outside in: background,
 * usable width, title, and finally the height that is left for the content. Content is concealed
 * by moving the background in front of it.
 */
#include "widgets/holder/BaseDetailScreen.h"

#include <stdexcept>

#include "ui/WidgetTools.h"
#include "ui/navigation/OverlayFrameOffsets.h"

namespace korvadia {

void BaseDetailScreen::set_titleText(std::string text) {
    // An empty text keeps the present title. A new one also asks for a new size, as its number of
    // lines moves the content.
    if (!text.empty()) change(_titleText, std::move(text), DATA | SIZE);
}

void BaseDetailScreen::set_contentVisible(bool isVisible) {
    if (std::exchange(_contentVisible, isVisible) != isVisible) toggleBackground();
}

void BaseDetailScreen::setProperty(std::string_view name, const Value& value) {
    // Handles the title's property here and passes any other name on to the base class.
    if (!value.to("titleText", name, this, &BaseDetailScreen::set_titleText)) BaseScreen::setProperty(name, value);
}

void BaseDetailScreen::setPaddings() { BG_PADDING_TOP = OverlayFrameOffsets::getAdjustedTopOffset(160); }

void BaseDetailScreen::initialize() {
    BaseScreen::initialize();
    _titleTextRenderer = add(glowText(TextFormatPool::getHeadlineText(TextAlign::center)));
    _titleTextRenderer->set_wordWrap(true);
    initializeBG();
    // The background was added last and would cover the title. This call also applies a visibility
    // that was set before the background existed.
    toggleBackground();
}

void BaseDetailScreen::initializeBG() {
    _background = add<SimpleBackground>();
    if (_navVO) _background->showProcessionOf(_navVO->viewstateId, *this);
}

void BaseDetailScreen::toggleBackground() {
    // Index 0 is behind all children, and the last index is in front of them. Before initialize()
    // there is no background, and only the flag is kept.
    if (_background) setChildIndex(_background, _contentVisible ? 0 : numChildren() - 1);
}

void BaseDetailScreen::layOutContent(double freeBelow) {
    const int top = get_scaledTopPadding(), left = get_scaledLeftPadding(), margins = scaled(60);
    _background->place(left, top);
    _background->resize(std::trunc(get_width() - left - get_scaledRightPadding()),
                        std::trunc(get_height() - top - get_scaledBottomPadding()));
    _visibleRect.width = _background->get_visibleWidth() - margins;
    // A maximum width of 0 sets no limit. With 700 visible and margins of 60, the text gets 640; a
    // maximum of 500 reduces it to 500 and the background to 560.
    if (get_maxWidth() > 0 && get_maxWidth() < _visibleRect.width) {
        _visibleRect.width = get_maxWidth();
        _background->set_width(get_maxWidth() + margins);
    }
    // Needs the final width, and everything below needs the title's resulting height.
    layoutTitle();
    const double titleBottom = _titleTextRenderer->get_y() + _titleTextRenderer->get_height();
    // With a top of 100, a background 900 high, a title that ends at 180 and 120 to keep free, the
    // content gets 100 + 900 - 180 - 120 = 700.
    _visibleRect.height = std::trunc(top + _background->get_height() - titleBottom - freeBelow);
    _contentContainer->place(_background->get_visibleX(), std::trunc(titleBottom + 5));
    _contentContainer->resize(_background->get_visibleWidth(), _visibleRect.height);
    _horizontalCenterX = static_cast<int>(_contentContainer->get_x() + _contentContainer->get_width() / 2);
    refreshFallbackContainer();
}

void BaseDetailScreen::layoutTitle() {
    _titleTextRenderer->set_text(_titleText);
    _titleTextRenderer->set_width(_visibleRect.width);
    // The text wraps at the width just set, so it must be measured now, before layOutContent()
    // reads its height.
    _titleTextRenderer->validate();
    _titleTextRenderer->place(_background->get_x() + scaled(30), std::trunc(_background->get_y() + scaled(20)));
}

std::vector<DisplayObject*> BaseDetailScreen::get_frame() const { return {_background, _titleTextRenderer}; }

// The content's top follows from the title here, so a call of this ends in an exception.
void BaseDetailScreen::setContentContainerDimensionsTopPadding() { throw std::logic_error("not supported yet"); }

}  // namespace korvadia
