/*
 * Shows one content screen at a time on a paper under a title bar, and lays both out to fit the
 * stage. navigate() resets the settings when the content changes, shows the new screen, passes it
 * the rest of the chain, and then settles scroll place, title and bar image. Screens change the
 * frame through events that rise to its navigator or through signals that the mediator forwards.
 * Such changes only mark the size as invalid, and draw() places everything later. Closing and
 * going back first ask the open screen, then leave as navigation requests through the mediator.
 */
#include "shell/navigation/OverlayFrame.h"

#include "foundation/texts/StringCropper.h"
#include "messages/ViewStates.h"
#include "ui/Kit.h"
#include "ui/SetTitleEvent.h"
#include "ui/frames/Procession.h"
#include "ui/frames/StageShade.h"
#include "ui/guidance/GuideViewNames.h"
#include "ui/guidance/TutorialUiRegistry.h"
#include "ui/navigation/NotBuildYetContent.h"
#include "ui/navigation/OverlayFrameOffsets.h"
#include "ui/navigation/TabScreen.h"
#include "widgets/header/CitySelector.h"

namespace korvadia {

namespace {

// Unscaled sizes; each goes through scaled() where it is used.
constexpr int TITLEBAR_HORIZONTAL_PADDING = 40;
constexpr int TITLEBAR_ORNAMENT_WIDTH = 54;
constexpr int BUTTONS_TO_TITLE_SPACING = 10;

}  // namespace

OverlayFrame::OverlayFrame() {
    // The order of the add() calls is the order of the layers: the shade lies at the bottom, and
    // the gradients lie over the content, where they must let touches through.
    add<StageShade>(0.4);
    _citySelector = add<CitySelector>(true, CitySelector::MAIN_HEADER_STYLE);
    _paper = add<AssetLoadedScale9Image>("overlay_background");
    _paper->set_isTiled(true);
    _titleBar = add<AssetLoadedScale3Image>("overlay_title_bar");
    _navigator = add<ScreenNavigator>();
    _upperGradient = add<AssetLoadedImage>("subscreen_list_gradient_brown_top");
    _lowerGradient = add<AssetLoadedImage>("subscreen_list_gradient_brown_bottom");
    for (auto* gradient : {_upperGradient, _lowerGradient}) gradient->set_touchable(false);
    _closeButton = add<Button>("headerclosebutton");
    _backButton = add<Button>("headerbackbutton");
    _backButton->set_name("OverlayFrame.back");
    _backButton->set_visible(false);
    // Needs the city selector to exist already, as it hides it.
    resetCustomSettings();

    _closeButton->on(TRIGGERED, this, [this] { leave({this, [this] { bubble(CLOSE_OVERLAY_FRAME); }}); });
    _backButton->on(TRIGGERED, this, &OverlayFrame::goBack);
    _navigator->on(SetTitleEvent::SET_TITLE, this, &OverlayFrame::onSetTitle);
    _navigator->on(OverlayFrameSignalMap::SET_PAPER_HEIGHT, this, &OverlayFrame::set_paperHeight);
}

void OverlayFrame::onEnterStage() {
    Screen::onEnterStage();
    registerForGuidance(*_closeButton, GuideViewNames::SCREEN_CLOSE_BUTTON);
}

void OverlayFrame::navigate(const Ref<NavigationChain>& chain) {
    if (!chain->hasNext()) throw NavigationError("OverlayFrame has no targeted content");
    // Holds the frame until the method ends, since showing a screen may navigate elsewhere and let
    // go of this frame meanwhile.
    const Ref<OverlayFrame> kept = this;
    const std::string id = chain->next()->targetId;
    const bool isAnother = id != _navigator->get_activeScreenID();
    // A new chain to the screen that is already open keeps its settings, title and procession.
    if (isAnother) resetCustomSettings(), showProcessionOf(id);
    // Must be read before the next line replaces the stored back object. The exchange stands first
    // so that isReturning is cleared on every call and can't affect a later chain.
    const bool isWayBack = std::exchange(isReturning, false) || _backNavigationObject == chain.get();
    // A chain without a back object hides the button but leaves the earlier object stored, so
    // NAVIGATE_BACK can still use it.
    if (chain->backNavigationObject) _backNavigationObject = chain->backNavigationObject;
    _backButton->set_visible(chain->backNavigationObject != nullptr);
    invalidate(SIZE);

    if (!_navigator->hasScreen(id)) addScreen(id);
    // Must run before showScreen(), while the screen being left is still the active one.
    if (isAnother) notePlace();
    const Ref<DisplayObject> screen = _navigator->showScreen(id);
    const auto isOnShow = [&] {
        return get_stage() && _navigator->get_activeScreenID() == id;
    };  // the screen may lead on to another at once
    if (auto* walked = dynamic_cast<INavigationScreen*>(screen.get()); walked && isOnShow()) walked->navigate(chain);
    if (!isOnShow()) return;
    // Only a way back restores the scroll place; a screen opened by a fresh chain starts wherever
    // it puts itself.
    if (isAnother && isWayBack) _places[id].restore(id, *screen);
    // A title that the screen has sent by event while it was shown or navigated takes precedence
    // over its get_title().
    if (!_isTitleSetThroughEvent) initializeTitle();
    if (auto* content = dynamic_cast<BaseOverlayFrameScreen*>(screen.get()); content && isAnother)
        set_titleBarTextureName(content->getTitleBarTextureName());
}

void OverlayFrame::notePlace() {
    const std::string id = _navigator->get_activeScreenID();
    // The id is empty when no screen is open, as after closeScreen(), and then there is nothing to
    // note.
    if (!id.empty()) _places[id] = {id, *_navigator->get_activeScreen()};
}

void OverlayFrame::closeScreen() {
    notePlace();
    _navigator->clearScreen();
}

void OverlayFrame::addScreen(const std::string& id) {
    const ScreenRow::Key key(ScreenRow::FRAME_CONTENT, id);
    // A row that is kept with the frame is made right here, and the navigator gets that one
    // instance. Other ids, including those without a row, get what NotBuildYetContent supplies for
    // the key.
    if (const auto* row = ScreenTable::current().find(key); row && row->isKeptWithFrame)
        _navigator->addScreen(id, row->make());
    else
        _navigator->addScreen(id, NotBuildYetContent::unlessThereIs(key));
}

void OverlayFrame::showProcessionOf(const std::string& id) {
    if (_procession) _procession->removeFromParent(true);
    const auto procession = make<Procession>(id, Procession::Ground::PARCHMENT, *_navigator);
    // Directly above the paper, and so beneath the title bar and the content.
    addChildAt(procession, childIndex(_paper) + 1);
    _procession = procession.get();
}

void OverlayFrame::leave(const Callable<>& way) {
    auto* const asker = dynamic_cast<IAsksBeforeLeaving*>(_navigator->get_activeScreen());
    // A screen that asks first receives the way itself, and the frame is left only if that screen
    // runs it.
    asker ? asker->leave(way) : way();
}

void OverlayFrame::navigateBack() {
    if (_backNavigationObject) raise(NAVIGATE_WITH_NAVIGATION_CHAIN, _backNavigationObject);
}

// The button's visibility is the record of whether the latest chain had a way back;
// placeTitleBar() relies on it too.
bool OverlayFrame::get_hasBackButton() const { return _backButton->get_visible(); }

// The player may have chosen another tab than the way here has named.
Ref<NavigationChain> OverlayFrame::get_wayToTab() const {
    const auto* const tabs = dynamic_cast<TabScreen*>(_navigator->get_activeScreen());
    if (!tabs || tabs->get_activeTabId().empty()) return nullptr;
    const Ref<NavigationChain> here = tabs->get_navigationChain();
    const Ref<NavigationTarget> last = here->get_finalTarget();
    if (last->targetId == tabs->get_activeTabId()) return here;
    const std::string id = tabs->get_screenID();
    // If the old chain ended at the screen itself, that target is reused for the screen. If it
    // ended at tab A and the player is now on tab B, A is dropped, and the way becomes frame,
    // screen, B.
    const auto way = make<NavigationChain>(ViewStates::OVERLAY_FRAME / id, last->targetId == id ? last : nullptr);
    way->push(make<NavigationTarget>(tabs->get_activeTabId())).start();
    // Carried over, so that the back button is still there after returning to the tab.
    way->backNavigationObject = here->backNavigationObject;
    return way;
}

// Settings

void OverlayFrame::resetCustomSettings() {
    set_topOffset(OverlayFrameOffsets::getTopOffsetDefault());
    // -1 stands for no fixed height: the paper fills the room there is.
    set_paperHeight(-1);
    set_enableHeaderInteraction(false);
    _isTitleSetThroughEvent = false;
    _avatarVo.reset();
    if (_avatar) std::exchange(_avatar, nullptr)->removeFromParent(true);
}

void OverlayFrame::set_avatarVo(const OverlayFrameAvatarVo& avatar) {
    // The checks come before change(), so an avatar without a texture or with a NaN scale is
    // neither stored nor shown. An equal avatar isn't built again.
    if (avatar.avatarTextureId.empty() || std::isnan(avatar.avatarScale) || !change(_avatarVo, avatar, SIZE)) return;
    if (_avatar) _avatar->removeFromParent(true);
    _avatar = add<AssetLoadedImage>(avatar.avatarTextureId);
    // Cut to whole units: a width of 101 at a scale of 0.5 becomes 50.
    _avatar->resize(std::trunc(_avatar->get_width() * avatar.avatarScale),
                    std::trunc(_avatar->get_height() * avatar.avatarScale));
    _avatar->set_touchable(false);
}

void OverlayFrame::set_titleBarTextureName(const std::string& name) { _titleBar->set_textureName(name); }
void OverlayFrame::set_enableHeaderInteraction(bool isEnabled) { _citySelector->set_visible(isEnabled); }

void OverlayFrame::initializeTitle() {
    const auto* const screen = dynamic_cast<BaseOverlayFrameScreen*>(_navigator->get_activeScreen());
    // A screen that is no BaseOverlayFrameScreen gives null, which leaves the bar without a title.
    showTitle(screen ? screen->get_title() : nullptr);
}

void OverlayFrame::onSetTitle(const Value& title, Event& event) {
    // The title is meant for this frame, so the event goes no further up.
    event.stop();
    showTitle(title.isText() ? Ref<Control>(make<Label>(title.as<std::string>(), Label::TITLE_TEXT_STYLE))
                             : title.object<Control>());
    if (!_title) throw std::invalid_argument("The title must be a text or a control");
    // Keeps navigate() from replacing this title with the screen's own; the next change of screen
    // clears the flag.
    _isTitleSetThroughEvent = true;
}

// Removes the old title without disposing it: its screen owns it, and may show it again.
void OverlayFrame::showTitle(Ref<Control> title) {
    // The same control may be passed again, and then it stays where it is.
    if (_title && _title != title) _title->removeFromParent();
    _title = std::move(title);
    if (_title) addChild(_title);
    invalidate(SIZE);
}

// Layout

void OverlayFrame::draw() {
    if (!isInvalid(SIZE | DATA)) return;
    const double width = get_width(), height = get_height();
    const double scale = KorvaDeviceCapabilities::totalScale;
    _citySelector->place(scaled(142), scaled(KorvaDeviceCapabilities::isNotchiPhone() ? 134 : 73));
    _citySelector->set_width(width - scaled(285));

    // An avatar stands at the lower left edge, so the paper leaves more space below itself.
    const int margin = scaled(_avatar ? 50 : 10);
    // the lower part of the bar lies on the paper
    const int abovePaper = scaled(OverlayFrameOffsets::TITLEBAR_HEIGHT) - scaled(20);
    const double room = height - margin - abovePaper - std::trunc(_topOffset * scale);
    // A fixed height is capped by the room, so the paper can't push the title bar above the top
    // offset.
    const double paperHeight = _paperHeight == -1 ? room : std::min<double>(_paperHeight, room);
    const double paperWidth = std::trunc(width - 42 * scale);
    // The paper is anchored at the bottom. With a height of 1000, a margin of 10, 80 above the
    // paper and a scaled top offset of 100, the room is 810. A paper height of 500 then puts the
    // paper at 490 and the title bar at 410.
    const Rect paper{std::trunc((width - paperWidth) / 2), height - margin - paperHeight, paperWidth, paperHeight};
    placeOnPaper(paper);
    placeTitleBar(paper.y - abovePaper);
    if (_avatar) _avatar->place(0, height - _avatar->get_height());
}

void OverlayFrame::placeOnPaper(const Rect& paper) {
    _paper->place(paper.x, paper.y);
    _paper->resize(paper.width, paper.height);
    // A negative growth shrinks the area, which keeps the procession inside the paper's border.
    if (_procession) _procession->placeOn(paper.grownBy(-scaled(24)));
    for (auto* gradient : {_upperGradient, _lowerGradient}) gradient->set_width(paper.width - scaled(10));
    _upperGradient->place(paper.x + scaled(5), paper.y + scaled(6));
    _lowerGradient->place(paper.x + scaled(5), paper.bottom() - scaled(4) - _lowerGradient->get_height());
    _navigator->place(paper.x + scaled(6), paper.y + scaled(6));
    _navigator->resize(paper.width - 2 * scaled(6),
                       paper.height - std::trunc(11 * KorvaDeviceCapabilities::totalScale));
}

void OverlayFrame::placeTitleBar(double top) {
    const int height = scaled(OverlayFrameOffsets::TITLEBAR_HEIGHT), padding = scaled(TITLEBAR_HORIZONTAL_PADDING);
    const auto placeInBar = [&](Control& part, double x) {
        // The height is known only after validation, and the centring below needs it.
        part.validate();
        part.place(x, top + std::trunc((height - part.get_height()) / 2));
    };
    _titleBar->place(0, top);
    _titleBar->resize(get_width(), height);
    placeInBar(*_backButton, padding);
    // Validated here as well, because its width is read for the argument before placeInBar() can
    // do so.
    _closeButton->validate();
    placeInBar(*_closeButton, get_width() - padding - _closeButton->get_width());
    if (!_title) return;

    // Without a back button, a title that is too long for the middle may also take that button's room.
    const double right = _closeButton->get_x() - scaled(BUTTONS_TO_TITLE_SPACING);
    auto* const text = dynamic_cast<TextRenderer*>(_title.get());
    _title->validate();
    const double wanted = text ? text->get_textField().get_textWidth() : _title->Container::localBounds().width;
    // The middle is the space that leaves equal room on both sides. With a bar width of 600 and
    // right at 500, it runs from 100 to 500, so at scale 1 a title up to 395 wide fits. One of 450
    // without a back button starts at 54 instead and gets 446.
    const bool fitsMiddle = wanted <= 2 * right - get_width() - scaled(5);
    const double left = get_hasBackButton() || fitsMiddle ? get_width() - right : scaled(TITLEBAR_ORNAMENT_WIDTH);
    const double width = right - left;
    // Text is fitted before the width is set, by a smaller font within the given limit; other
    // controls just receive the width.
    if (text) StringCropper::crop(*text, width - scaled(5), {.maxFontSizeReduction = scaled(12)});
    _title->set_width(width);
    placeInBar(*_title, left);
}

// Links the frame to the rest of the client: its requests to leave become navigation signals, and
// the signals of the screens become calls on the frame.
class OverlayFrameMediator : public Mediator {
    void onRegister() override {
        using Map = OverlayFrameSignalMap;
        OverlayFrame* const frame = &*_view;
        frame->on(CLOSE_OVERLAY_FRAME, this, [this] { _navigate->to(ViewStates::CLOSE_ALL_OVERLAYS); });
        frame->on(OverlayFrame::NAVIGATE_WITH_NAVIGATION_CHAIN, this,
                  [this](Ref<INavigationObject> back) { _navigate->dispatch(back); });
        _signals->add(Map::SET_TOP_OFFSET, this, [frame](int offset) { frame->set_topOffset(offset); });
        _signals->add(Map::SET_PAPER_HEIGHT, this, [frame](int height) { frame->set_paperHeight(height); });
        _signals->add(Map::SET_AVATAR, this,
                      [frame](const OverlayFrameAvatarVo& avatar) { frame->set_avatarVo(avatar); });
        _signals->add(Map::SET_TITLEBAR_IMAGE, this,
                      [frame](const std::string& name) { frame->set_titleBarTextureName(name); });
        _signals->add(Map::UPDATE_TITLE, this, [frame] { frame->initializeTitle(); });
        _signals->add(Map::NAVIGATE_BACK, this, [frame] { frame->navigateBack(); });
        // The signal can only switch this on; resetCustomSettings() switches it off when another
        // screen opens.
        _signals->add(Map::ENABLE_HEADER_INTERACTION, this, [frame] { frame->set_enableHeaderInteraction(true); });
    }
    // The handlers hold a plain pointer to the frame, so they must not outlast it.
    void onRemove() override { stopListening(); }

    Inject<NavigationSignal> _navigate;
    Inject<OverlayFrame> _view;
    Inject<OverlayFrameSignalMap> _signals;
};

void wireOverlayFrame(Wiring& wiring) { wiring.mediator<OverlayFrame, OverlayFrameMediator>(); }

}  // namespace korvadia
