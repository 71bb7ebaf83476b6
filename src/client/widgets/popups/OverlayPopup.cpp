/*
 * Frames the screens of a navigator as a sheet with title, close button and a scrolled room.
 * navigate() shows the screen that the chain names next and hands it the same chain, and titles
 * arrive through onSetTitle() or from the screen itself, both ending in showTitle(). Changes of
 * content or town selector invalidate the size, whereupon draw() lays out the frame and
 * limitContent() passes the free height down to the scroll container and the navigator. The
 * mediator at the end ties the close event and the town signal to the view.
 */
#include "widgets/popups/OverlayPopup.h"

#include <cmath>
#include <stdexcept>

#include "core/Mediator.h"
#include "messages/ViewStates.h"
#include "ui/Kit.h"
#include "ui/SetTitleEvent.h"
#include "ui/frames/StageShade.h"
#include "ui/navigation/NotBuildYetContent.h"
#include "ui/navigation/OverlayFrameOffsets.h"
#include "ui/scroll/KorvaScrollContainer.h"
#include "ui/text/CroppedLabel.h"
#include "widgets/header/CitySelector.h"

namespace korvadia {

static constexpr const char* POPUP_TITLE_STYLE = "CALIBRI ALIGN_CENTER BLACK_TEXT HEADER_TEXT NO_GLOW BOLD";

OverlayPopup::OverlayPopup() : Screen(make<AnchorLayout>()) {
    add<StageShade>(0.4)->set_includeInLayout(false);
    _citySelector = add<CitySelector>(true, CitySelector::MAIN_HEADER_STYLE);
    _citySelector->anchor()
        .top(scaled(OverlayFrameOffsets::getAdjustedTopOffset(73)))
        .left(scaled(142))
        .right(scaled(143));

    _popup = add<LayoutGroup>(make<AnchorLayout>());
    _popup->anchor().sides(scaled(30));
    const auto paper = make<AssetLoadedScale9Image>("dialog_bg_with_frame");
    paper->set_isTiled(true);
    _popup->set_background(paper);
    _closeButton = _popup->add<KorvaButton>("", "BUTTON_CLOSE");
    _closeButton->anchor().top(scaled(7)).right(scaled(20));
    _closeButton->on(TRIGGERED, this, [this] { bubble(CLOSE); });
    auto* const line = _popup->add<AssetLoadedScale3Image>("ornament_scale_double3");
    line->set_smoothing(false);
    line->set_touchable(false);
    line->anchor().top(scaled(-5), _closeButton).sides(scaled(10));

    _room = _popup->add<KorvaScrollContainer>(column({.across = Align::stretch}));
    _room->anchor().top(scaled(6), line).sides(scaled(6));
    _popup->add<Container>()->anchor().top(scaled(6), _room);  // the lower margin
    _room->set_gradients(make<SimpleScrollerGradients>());
    _navigator = _room->add<ScreenNavigator>();
    _navigator->set_sizesToContent(true);
    _navigator->on(SetTitleEvent::SET_TITLE, this, &OverlayPopup::onSetTitle);
    // Content that grows or shrinks by itself must lead to a new draw(), or the height limits
    // would stay those of the old content.
    _navigator->on(RESIZE, this, [this] { invalidate(SIZE); });
    // Also gives the sheet its first vertical anchor; until here it is held at the sides only.
    enableTownChange(false);
}

// The sheet either hangs below the city selector or is centred. The anchor of the other mode is
// cleared each time, so that the two never act together.
void OverlayPopup::enableTownChange(bool isEnabled) {
    _citySelector->set_visible(isEnabled);
    if (isEnabled)
        _popup->anchor().top(scaled(5), _citySelector).centerY({});
    else
        _popup->anchor().top({}).centerY();
    invalidate(SIZE);
}

void OverlayPopup::navigate(const Ref<NavigationChain>& chain) {
    if (!chain->hasNext()) throw NavigationError("OverlayFrame has no targeted content");
    const std::string id = chain->next()->targetId;
    // A screen registered earlier through addScreen() wins; the row or the placeholder is used
    // only for an unknown id.
    if (!_navigator->hasScreen(id)) addScreen(id, NotBuildYetContent::unlessThereIs({ScreenRow::POPUP_CONTENT, id}));
    // Remembered to find out whether the content sends its own title while it is shown or
    // navigated. If so, `_title` differs afterwards and the screen's get_title() is not used.
    // Holding a reference keeps the old object's address from being reused, which would spoil the
    // comparison.
    const Ref<Control> oldTitle = _title;
    const Ref<DisplayObject> content = _navigator->showScreen(id);
    _room->set_verticalScrollPosition(0);
    if (auto* const screen = dynamic_cast<INavigationScreen*>(content.get())) screen->navigate(chain);
    if (const auto screen = as<BaseOverlayFrameScreen>(content); screen && screen->get_title() && _title == oldTitle)
        showTitle(screen->get_title());
    invalidate(SIZE);
}

void OverlayPopup::onSetTitle(const Value& title, Event& event) {
    // Consumed here, so that no listener further up takes the title for its own.
    event.stop();
    if (title.isText())
        showTitle(make<CroppedLabel>(title.as<std::string>(), POPUP_TITLE_STYLE));
    else if (const auto control = title.object<Control>())
        showTitle(control);
    else
        throw std::invalid_argument("The title must be a text or a control");
}

void OverlayPopup::showTitle(Ref<Control> title) {
    // Without this check, setting the same control again would remove it with `true` just before
    // it is added back.
    if (title == _title) return;
    if (_title) _title->removeFromParent(true);
    _title = std::move(title);
    _popup->addChild(_title);
    invalidate(LAYOUT);
}

void OverlayPopup::draw() {
    // The margin is the width of the close button plus a gap, on both sides, so a long title keeps
    // clear of the button and still stands in the middle.
    if (_title) _title->anchor().sides(LayoutItem(*_closeButton).width() + scaled(20)).centerY(0, _closeButton);
    // Before the first limitContent() the navigator may have no limit. The whole height serves as
    // a finite one for the layout that follows.
    if (std::isinf(_navigator->get_maxHeight())) _navigator->set_maxHeight(get_height());
    Screen::draw();
    // Comes after the layout because it reads positions which the layout has just set.
    limitContent();
}

// Asks the content to keep within the room. If it is still too high, it can be scrolled.
void OverlayPopup::limitContent() {
    const double above = _citySelector->get_visible() ? _citySelector->get_bottomEdgePosition() : 0;
    // What is left below the selector, the top of the sheet and the margins. With a scale of 1, a
    // height of 800, no selector and the room at y 70, it is 800 - 10 - 0 - 70 - 6 = 714; a
    // selector ending at 120 leaves 594. A very low stage gives 0, not a negative height.
    const double room = std::max(0.0, get_height() - scaled(10) - above - _room->get_y() - scaled(6));
    _room->set_maxHeight(room);
    _navigator->set_maxHeight(room);
    // Brings the navigator's height up to date with the new limit before it is compared below.
    _navigator->validate();
    const auto* const content = dynamic_cast<Container*>(_navigator->get_activeScreen());
    const double reach = content && _navigator->get_height() >= room ? content->Container::localBounds().bottom() : 0;
    // Content that reaches out of the room by more than 1 gets a minimum height, which makes it
    // scrollable. With a scale of 1 and a room of 600, a reach of 640 sets 660, while 600.5 sets 0
    // and so clears an earlier minimum.
    _room->get_content().set_minHeight(reach > room + 1 ? reach + scaled(20) : 0);
}

namespace {

class OverlayPopupMediator : public Mediator {
    void preRegister() override {
        _view->on(OverlayPopup::CLOSE, this, [this] { _navigation->to(ViewStates::BACK); });
        _signals->add(OverlayPopupSignalMap::ENABLE_TOWN_CHANGE, this,
                      [this](bool isEnabled) { _view->enableTownChange(isEnabled); });
    }
    // The handlers registered above capture this mediator, so they must not outlive it.
    void onRemove() override { stopListening(); }

    Inject<OverlayPopup> _view;
    Inject<OverlayPopupSignalMap> _signals;
    Inject<NavigationSignal> _navigation;
};

}  // namespace

void wireOverlayPopup(Wiring& wiring) {
    wiring.signal<OverlayPopupSignalMap>();
    wiring.mediator<OverlayPopup, OverlayPopupMediator>();
}

}  // namespace korvadia
