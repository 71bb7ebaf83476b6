/*
 * Shows a single inventory item with buttons to use it or throw it away. navigate stores the
 * target and fills the display; the mediator reads that target when a button is pressed and sends
 * the order, after a resource check or a question, to the inventory the item belongs to. The
 * handlers don't close the screen themselves: an update of either inventory does.
 */
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/town/CheckResourceOverflow.h"
#include "screens/inventory/InventoryItemNavigationTarget.h"
#include "ui/SetTitleEvent.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "widgets/popups/OverlayPopup.h"
#include "widgets/powers/PowerInfoDisplay.h"

namespace korvadia {

// An item of the inventory, with buttons to use it and to throw it away.
class InventoryItemDetailScreen : public BaseOverlayFrameScreen {
public:
    using Target = Ref<InventoryItemNavigationTarget>;
    static constexpr EventId<> ON_USE_BUTTON_TRIGGERED{"InventorySceen.ON_USE_BUTTON_TRIGGERED"};
    static constexpr EventId<> ON_TRASH_BUTTON_TRIGGERED{"InventorySceen.ON_TRASH_BUTTON_TRIGGERED"};

    InventoryItemDetailScreen()
        : BaseOverlayFrameScreen(column({.gap = scaled(20),
                                         .padding = {scaled(10), scaled(20), scaled(20), scaled(20)},
                                         .across = Align::stretch})),
          _display(add<PowerInfoDisplay>()) {
        auto* const buttons = add<LayoutGroup>(row({.gap = scaled(30), .along = Align::center}));
        auto* const trash = buttons->add<KorvaButton>("BACKGROUND_RED BORDER_GOLD_THIN ICON_DELETE");
        trash->set_name("trash");
        // The button raises this event in place of its usual one, and the mediator listens for it
        // on the screen.
        trash->set_customTriggered(ON_TRASH_BUTTON_TRIGGERED);
        auto* const use = buttons->add<KorvaButton>(_gettext("Use"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        use->set_width(scaled(KorvaButton::DEFAULT_WIDTH));
        use->set_customTriggered(ON_USE_BUTTON_TRIGGERED);
    }

    void navigate(const Ref<NavigationChain>& chain) override {
        // The chain has to carry an InventoryItemNavigationTarget, as its item is read on the next
        // line. The target is in place before the base class goes on with the navigation.
        _target = chain->targetAs<InventoryItemNavigationTarget>();
        _display->set_powerData(_target->inventoryItem);
        BaseOverlayFrameScreen::navigate(chain);
    }
    const Target& get_target() const { return _target; }

protected:
    void initialize() override {
        BaseOverlayFrameScreen::initialize();
        bubble(SetTitleEvent::SET_TITLE, _gettext("Detailed view"));
    }

private:
    PowerInfoDisplay* _display;
    // Starts as an empty target instead of null, so get_target can be read before the first
    // navigate.
    Target _target = make<InventoryItemNavigationTarget>();
};

class InventoryItemDetailScreenMediator : public Mediator {
    void onRegister() override {
        _view->on(InventoryItemDetailScreen::ON_USE_BUTTON_TRIGGERED, this, &InventoryItemDetailScreenMediator::onUse);
        _view->on(InventoryItemDetailScreen::ON_TRASH_BUTTON_TRIGGERED, this,
                  &InventoryItemDetailScreenMediator::onTrash);
        // The item may belong to either inventory, so both are watched. An update needn't concern
        // this item to close the screen, since what is shown may be out of date after it.
        for (Signal<>* changed : {&_items->get_updateSignal(), &_premiumItems->get_updateSignal()})
            changed->add(this, &InventoryItemDetailScreenMediator::close);
        _popup->dispatch(OverlayPopupSignalMap::ENABLE_TOWN_CHANGE, true);
    }
    void onRemove() override { stopListening(); }

    void close() {
        // Has to come before the navigation: with the listeners still in place, a second update
        // would go back one page too many.
        stopListening();
        _navigation->to(ViewStates::BACK);
    }

    void onUse() {
        const auto item = _view->get_target()->inventoryItem;
        if (!item) return;
        const auto power = powerOf(item);
        // Only the id is kept for the callback, which may run later. model() is called at that
        // point, so the inventory is chosen by the target of that moment.
        _overflow->dispatch(
            make<CheckResourceOverflowData>(power ? power->get_resources() : nullptr,
                                            Callable<>(this, [this, id = item->get_id()] { model().utilize(id); })));
    }

    void onTrash() {
        const auto item = _view->get_target()->inventoryItem;
        if (!item) return;
        const int count = item->get_stackCount();
        // The order covers the whole stack, and the question says so: a count of 3 asks about all
        // 3 items, a count of 1 about this item.
        const std::string question =
            count > 1 ? _gettext("Are you sure you want to remove all %1s of these items from your inventory?", count)
                      : _gettext("Are you sure you want to remove this item from your inventory?");
        _showDialog->dispatch(make<DialogData>(_gettext("Remove item"), question,
                                               Callable<>(this, [this, id = item->get_id()] { model().trash(id); })));
    }

    // The target's isExtended decides which inventory receives the order. The two are separate
    // models, so an id has to go to the one that holds the item.
    BaseInventoryItemModel& model() {
        if (_view->get_target()->isExtended) return *_premiumItems;
        return *_items;
    }

    Inject<InventoryItemDetailScreen> _view;
    Inject<CheckResourceOverflowSignal> _overflow;
    Inject<InventoryItemModel> _items;
    Inject<NavigationSignal> _navigation;
    Inject<OverlayPopupSignalMap> _popup;
    Inject<PremiumInventoryItemModel> _premiumItems;
    Inject<ShowDialogSignal> _showDialog;
};

void wireInventoryItemDetailScreen(Wiring& wiring) {
    wiring.screen<InventoryItemDetailScreen, InventoryItemDetailScreenMediator>(ViewStates::INVENTORY_POPUP);
}

}  // namespace korvadia
