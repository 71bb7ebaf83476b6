/*
 * Builds and lays out the pop-up of a quest: a title bar, paper with a scrolling column, and below
 * it the figure with the button or the tip beside it. refreshData fills the parts from the quest
 * and then has setComponentVisibility choose what is shown; refreshLayout measures the filled
 * column and sizes the pop-up to it. Taps leave the screen as closeUISignal or
 * collectRewardSignal, so the quest itself isn't changed here.
 */
#include "screens/quests/QuestScreen.h"

#include "screens/quests/QuestRewardDisplay.h"
#include "screens/quests/QuestScreenParts.h"
#include "stage/Stage.h"
#include "ui/navigation/OverlayFrameOffsets.h"
#include "ui/scroll/ScrollerGradients.h"

namespace korvadia {

void QuestScreen::setPaddings() {
    PopUpScreen::setPaddings();
    BG_PADDING_TOP = OverlayFrameOffsets::getAdjustedTopOffset(90);
    // the room beside the paper, on a wide stage
    const double free = Stage::current().get_stageWidth() - get_maxWidth() - scaled(60);
    // Half the free room goes to each side, but at least 25. With a scale of 1, a stage of 1600
    // and a maximum width of 1000, free is 540 and each padding 270.
    BG_PADDING_LEFT = BG_PADDING_RIGHT = std::max(25, static_cast<int>(free / 2 / KorvaDeviceCapabilities::totalScale));
}

// The quest comes with the navigation. A subclass that needs none gets `true`, as a screen without data isn't filled.
void QuestScreen::initializeDeeplinkData() {
    if (get_data().isNone()) set_data(true);
}

void QuestScreen::initializeComponents() {
    _titleBar = add<LayoutGroup>(make<AnchorLayout>());
    _titleBar->set_background(make<AssetLoadedScale3Image>("overlay_title_bar"));
    _titleBarTitle = _titleBar->add<Label>(_gettext("Quest"), Label::TITLE_TEXT_STYLE);
    _titleBarTitle->anchor().sides(scaled(100)).centerY(-scaled(6));
    auto* const close = _titleBar->add<Button>("invisibleButton");
    close->set_skin(make<AssetLoadedImage>("cancel_button"));
    close->set_name("close");
    close->set_minTouchSize(scaled(96), scaled(96));
    close->anchor().right(scaled(40)).centerY();  // beside the ornament of the bar
    close->on(TRIGGERED, this, &QuestScreen::onCloseScreenClicked);
    _titleBarCloseButton = close;

    // Off, because separate gradients are laid over the container below.
    _contentContainer->set_showVerticalGradients(false);
    _contentContainer->set_scrollBars(Scroller::Bars::fixed);
    _contentContainer->set_padding({0, scaled(12), 0, 0});  // keeps the scroll bar within the paper's torn edge
    ScrollerGradients::lay(make<SimpleScrollerGradients>(), *_contentContainer, _gradients);
    _column = _contentContainer->add<LayoutGroup>(
        column({.gap = scaled(8), .padding = {scaled(6), scaled(35), 0, scaled(35)}, .across = Align::stretch}));
    _questTitle = _column->add<Label>("", "CALIBRI MULTILINE BOLD ALIGN_LEFT NO_GLOW BLACK_TEXT LARGE_TEXT");
    _copyTextRenderer = _column->add<Label>("", "CALIBRI MULTILINE NO_GLOW BLACK_TEXT");
    _copyTextRenderer->set_touchable(false);
    _conditions = _column->add<LayoutGroup>(column({.gap = scaled(8), .across = Align::stretch}));

    _rewardBox = _column->add<LayoutGroup>(column({.gap = scaled(8), .across = Align::stretch}));
    _rewardBox->add<QuestHeading>(_ngettext("Your reward", "Your rewards", 1));
    auto* const banner = _rewardBox->add<LayoutGroup>(make<AnchorLayout>());
    banner->add<AssetLoadedScale3Image>("quests_blue_banner")->anchor().sides(0).centerY();
    auto* const box = banner->add<LayoutGroup>(column({.padding = scaled(10), .across = Align::stretch}));
    box->set_background(ground("quest_bg_tasks"));
    box->anchor().sides(scaled(40)).top(0);
    _rewardDisplay = box->add<QuestRewardDisplay>();

    _hint = _column->add<HintRenderer>();
    setShown(*_hint, false);
    _additionalContent = _column->add<LayoutGroup>(column({.gap = scaled(8), .across = Align::center}));

    PopUpScreen::initializeComponents();
    // The title bar has a close button of its own.
    _closeButton->set_visible(false);
    _button =
        add<KorvaButton>(std::string(KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON) + " HIGHLIGHT_ANIMATION_WIPE");
    _button->set_name("questButton");
    _button->set_minWidth(scaled(KorvaButton::DEFAULT_WIDTH));
    _button->on(TRIGGERED, this, [this] { onButtonClicked(); });
}

// Hides the base's dark paper, but keeps it for the layout, and puts light paper over it.
void QuestScreen::initializeBG() {
    PopUpScreen::initializeBG();
    _background->set_visible(false);
    const auto paper = make<AssetLoadedScale9Image>("overlay_background");
    paper->set_isTiled(true);
    addChildAt(paper, 0);
    _paperBackground = paper.get();
}

RewardIconPosition QuestScreen::get_iconPositions() { return _rewardDisplay->getIconPositions(); }

// Content

void QuestScreen::showTexts(const std::string& title, const std::string& description, const std::string& avatar) {
    _questTitle->set_text(title);
    _copyTextRenderer->set_text(description);
    set_avatar(avatar);
    _avatar->set_scale(0.64 * KorvaDeviceCapabilities::upscaling);
}

void QuestScreen::refreshData() {
    const auto quest = get_quest();
    if (!quest) return;
    showTexts(quest->getTitle(), quest->getDescription(), quest->staticData->get_avatarTextureName());
    refreshConditions(*quest);
    _button->set_label(quest->get_isRunning() ? quest->staticData->buttonLabel : _gettext("Collect reward"));
    _hint->set_hintText(quest->staticData->hintText);
    // Has to come before setComponentVisibility, which asks the display whether it is empty.
    _rewardDisplay->set_reward(quest->reward);
    _opensAtEnd = quest->get_isSatisfied();
    setComponentVisibility();
}

void QuestScreen::refreshConditions(const TutorialQuest& quest) {
    _conditions->removeChildren(true);
    for (std::size_t i = 0; i < quest.tasks.size(); ++i) {
        auto* const condition = _conditions->add<ConditionRenderer>(i == 0);
        condition->set_conditionData(quest.tasks[i]);
        // A task without a state counts as open: with three tasks and a single true state, only
        // the first is complete.
        condition->set_complete(i < quest.conditionStates.size() && quest.conditionStates[i]);
    }
    setShown(*_conditions, !quest.tasks.empty());
}

void QuestScreen::setComponentVisibility() {
    const auto quest = get_quest();
    const bool isRunning = quest->get_isRunning(), isLed = quest->staticData->isGuided && !guidesInactive;
    // Needs a quest, which refreshData has checked. A led quest has no close button but keeps its
    // button throughout; otherwise the close button is there, and the button appears once the
    // quest no longer runs.
    _titleBarCloseButton->set_visible(!isLed);
    _button->set_visible(isLed || !isRunning);
    setShown(*_hint, isRunning && !quest->staticData->hintText.empty());
    setShown(*_copyTextRenderer, isRunning);
    setRewardShown(!_rewardDisplay->get_isEmpty());
}

void QuestScreen::setRewardShown(bool isShown) { setShown(*_rewardBox, isShown); }

void QuestScreen::onButtonClicked() {
    const auto quest = get_quest();
    if (quest->get_isRunning()) closeUISignal.dispatch();
    if (quest->get_isSatisfied()) collectRewardSignal.dispatch(quest);
}

bool QuestScreen::confirm() {
    // A hidden button can't be confirmed; false tells the caller that nothing was done.
    if (!_button->get_visible()) return false;
    onButtonClicked();
    return true;
}

// Layout

void QuestScreen::layoutTitle() {
    // The title bar carries the title, so the base's own one is emptied, yet still placed with its
    // lower edge scaled(20) below the paper's top.
    _titleTextRenderer->set_text("");
    _titleTextRenderer->validate();
    _titleTextRenderer->set_y(_background->get_y() + scaled(20) - _titleTextRenderer->get_height());
}

// The content scrolls above the figure. Beside the figure stands the button or, without a button, the tip.
void QuestScreen::refreshLayout() {
    // The tip starts in the column, where it would scroll away. In the button's place it belongs
    // to the screen, and stays there on later layouts.
    if (!_button->get_visible() && _hint->get_parent() != this) addChild(_hint);
    // below is the part of the figure that stands above the bottom padding: 300 high with a
    // padding of 40 gives 260.
    const double figure = std::ceil(_avatar->get_height()), below = figure - get_scaledBottomPadding();
    // The column's width decides how its texts wrap, and so its height. The first pass therefore
    // settles the width, and the second uses the measured height: a column of 500 with a below of
    // 260 and scaled(25) at 25 gives 785.
    _contentHeight = -1;
    layOutContent(below);
    _column->set_width(_contentContainer->get_width());
    _column->validate();
    _contentHeight = static_cast<int>(_column->get_height() + below + scaled(25));
    layOutContent(below);
    PopUpScreen::refreshLayout();
    // Content, paper and title bar depend on the background, so they are fitted once the base's
    // layout is done.
    layOutContent(below);
    _paperBackground->place(_background->get_x(), _background->get_y());
    _paperBackground->resize(_background->get_width(), _background->get_height());
    placeTitleBar();
    // Jumps to the end only after new data; a mere change of size leaves the reader where they
    // are.
    if (isInvalid(DATA) && _opensAtEnd) {
        _contentContainer->validate();
        _contentContainer->scrollToPosition(NOT_SET, _contentContainer->get_maxVerticalScrollPosition(), 0);
    }

    const double left = _avatar->get_width(), width = _background->get_rightEdgePosition() - left;
    // Centres a view in the strip between the figure and the paper's right edge. It is validated
    // first, since its size must be known.
    const auto placeBeside = [&](Control& view) {
        view.validate();
        view.place(left + centredIn(width, view.get_width()),
                   _background->get_bottomEdgePosition() - below + centredIn(below, view.get_height()));
    };
    _button->set_maxWidth(width - scaled(40));
    placeBeside(*_button);
    // In the column the tip is laid out with the other content.
    if (_hint->get_parent() != this) return;
    _hint->set_width(width - scaled(40));
    placeBeside(*_hint);
}

void QuestScreen::placeTitleBar() {
    const double overhang = scaled(8);
    _titleBar->set_width(_background->get_width() + 2 * overhang);
    _titleBar->validate();
    // The bar juts out by the overhang on both sides and covers the top scaled(16) of the paper.
    _titleBar->place(_background->get_x() - overhang, _background->get_y() + scaled(16) - _titleBar->get_height());
}

}  // namespace korvadia
