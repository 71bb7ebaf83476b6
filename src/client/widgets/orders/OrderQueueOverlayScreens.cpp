/*
 * Presents order queues in the overlay frame. The base screen keeps the number of orders in its
 * title, and the plain-list screen stacks the list, the empty text, an optional banner and a
 * button in one scrolling column. The mediator base turns the events that bubble up from rows and
 * screen into calls of its subclass, navigation, or a signal to the frame that the title changed.
 */
#include "widgets/orders/OrderQueueOverlayScreens.h"

#include "controls/List.h"
#include "messages/ViewStates.h"
#include "models/town/TownSignals.h"
#include "server/FeatureModel.h"
#include "ui/WidgetTools.h"
#include "ui/navigation/OverlayFrameSignalMap.h"
#include "ui/navigation/TabScreen.h"
#include "ui/scroll/KorvaScrollContainer.h"
#include "widgets/promotion/BluePromotionBanner.h"

namespace korvadia {

BaseOrderQueueOverlayScreen::BaseOrderQueueOverlayScreen(std::string titleText, std::string emptyQueueText)
    : BaseOverlayFrameScreen(make<AnchorLayout>()),
      _queueEmptyTextRenderer(
          add<Label>(std::move(emptyQueueText), "MULTILINE NO_GLOW ALIGN_CENTER BLACK_TEXT LARGE_TEXT")),
      _titleText(std::move(titleText)) {
    set_title(_titleText);
    _queueEmptyTextRenderer->anchor().top(scaled(44)).sides(scaled(20));
    _queueEmptyTextRenderer->set_visible(false);
}

void BaseOrderQueueOverlayScreen::showNumberOfOrders(std::size_t count) {
    // The exchange stores the new count and compares the old one, so an unchanged count raises no
    // event. Going from 2 to 3 orders appends " (3)" to the title, and going to 0 restores the
    // plain title.
    if (std::exchange(_numberOfOrders, count) == count) return;
    set_title(count > 0 ? _titleText + " (" + std::to_string(count) + ")" : _titleText);
    bubble(TabScreen::TITLE_UPDATED);
}

// The plain list

AListOrderQueueOverlayScreen::AListOrderQueueOverlayScreen(const Texts& texts)
    : BaseOrderQueueOverlayScreen(texts.title, texts.emptyQueue),
      _scrollContainer(add<KorvaScrollContainer>(
          column({.gap = scaled(20), .padding = {scaled(24), scaled(20)}, .across = Align::stretch}))),
      _list(_scrollContainer->add<List>()) {
    _scrollContainer->anchor().fill();
    _scrollContainer->set_horizontalScrollPolicy(Scroller::Policy::off);
    // The base class made this text a child of the screen; here it joins the scrolling column,
    // after the list.
    _scrollContainer->addChild(_queueEmptyTextRenderer);

    const auto rows = column({.gap = scaled(12), .across = Align::stretch});
    _list->set_layout(rows);
    rows->set_isVirtual(false);
    // The outer container does the scrolling, so the list inside it must not scroll as well.
    _list->set_verticalScrollPolicy(Scroller::Policy::off);
    _list->set_horizontalScrollPolicy(Scroller::Policy::off);
    _list->set_isSelectable(false);
    // The factory is pure virtual in this class, so it must not be called during construction. The
    // lambda defers it, and the collection stays empty until a subclass's object receives orders.
    _list->set_rowFactory([this] { return itemRendererFactory(); });
    _list->set_dataProvider(make<ListCollection>());

    auto* spacer = _scrollContainer->add<LayoutGroup>(column({.padding = {scaled(10), 0}, .across = Align::center}));
    auto* goToButton = spacer->add<KorvaButton>(texts.goToButton, "BACKGROUND_BROWN BORDER_ORNAMENTAL_BUTTON");
    goToButton->set_width(scaled(KorvaButton::BIG_WIDTH));
    goToButton->set_customTriggered(GO_TO_BUILDING_EVENT, std::string(texts.goToEventTarget));
    // Comes last, as it uses the list, its collection and the text set up above.
    clearOrders();
}

void AListOrderQueueOverlayScreen::set_orders(const std::vector<Ref<BaseOrderQueueItem>>& orders) {
    showNumberOfOrders(orders.size());
    showOrders(*_list->get_dataProvider(), orders);
    _list->set_visible(!orders.empty());  // the hidden list keeps its padding, which holds the text off the title bar
    setShown(*_queueEmptyTextRenderer, orders.empty());
}

void AListOrderQueueOverlayScreen::clearOrders() {
    set_orders({});
    // An empty set_orders has just shown the text, so it is hidden afterwards; in the other order
    // it would stay on screen.
    _queueEmptyTextRenderer->set_visible(false);
}

void AListOrderQueueOverlayScreen::set_bannerAdvisorData(const StaticAdvisorData& advisor) {
    if (!_promotionBanner) {
        _promotionBanner = _scrollContainer->add<BluePromotionBanner>();
        // The banner is added at the end and then moved one place up, above the button. With list,
        // text, button and banner there are 4 children, so it goes to index 2 and the button ends
        // at 3.
        _scrollContainer->setChildIndex(_promotionBanner, _scrollContainer->numChildren() - 2);
    }
    _promotionBanner->set_advisorData(advisor);
}

// The mediators' base

void BaseOrderQueueOverlayScreenMediator::onRegister() {
    using Queue = BaseOrderQueueOverlayScreen;
    using Self = BaseOrderQueueOverlayScreenMediator;
    // The cast to a reference throws std::bad_cast if a subclass is wired to a view that is not
    // such a screen.
    auto& queue = dynamic_cast<Queue&>(get_view());
    // Rows take the mode when they are made, so it is set before a subclass hands over orders.
    queue.set_isInstantBuyActive(_features->isInstantBuyEnabled);
    queue.on(OrderRow::CANCEL, this, &Self::onCancel);
    queue.on(OrderRow::SPEEDUP, this, &Self::onSpeedup);
    queue.on(OrderRow::INSTANT_BUY, this, &Self::onInstantBuy);
    queue.on(Queue::GO_TO_BUILDING_EVENT, this, &Self::navigateToBuilding);
    queue.on(TabScreen::TITLE_UPDATED, this, [this] { _frame->dispatch(OverlayFrameSignalMap::UPDATE_TITLE); });
    _activeTownChanged->add(this, &Self::onActiveTownChangedHandler);
    _frame->showTownSelector();
}

void BaseOrderQueueOverlayScreenMediator::navigateToBuilding(const std::string& viewstateId) {
    // The main building's id is not opened itself but leads to the senate's screen, with a chain
    // made from the building queue; other ids are passed on unchanged.
    if (viewstateId == ViewStates::BUILDING_MAIN)
        _navigation->to(ViewStates::SENATE_TECH_TREE_SCREEN, make<NavigationChain>(ViewStates::BUILDING_QUEUE_SCREEN));
    else
        _navigation->to(viewstateId);
}

}  // namespace korvadia
