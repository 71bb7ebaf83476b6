/*
 * Shows two groups of inventory slots, standard and extended, and turns a tap on a slot into a
 * navigation or a question about gold. The mediator reads the slots from two models, hands them to
 * the view, and does so again whenever one of three update signals fires. The view builds new
 * tiles from what it is given and keeps no slots itself; taps bubble up from the tiles to the
 * mediator. The enter signal goes out on registering and the leave signal on removal.
 */
#include <algorithm>

#include "messages/CrmSignals.h"
#include "messages/ViewStates.h"
#include "models/premium/GoldQuestions.h"
#include "screens/inventory/InventoryItemNavigationTarget.h"
#include "screens/inventory/InventorySlotItemRenderer.h"
#include "server/sync/NotificationPollingService.h"
#include "stage/Stage.h"
#include "ui/navigation/OverlayFrameSignalMap.h"
#include "ui/navigation/ScrollableOverlayFrameScreen.h"
#include "ui/text/TitleWithOrnamentalLine.h"

namespace korvadia {

class InventoryScreen : public ScrollableOverlayFrameScreen {
public:
    InventoryScreen() {
        set_title(_gettext("Inventory"));
        _scrollContainer->set_layout(column({.gap = scaled(16),
                                             .padding = {scaled(10), scaled(20), scaled(30), scaled(20)},
                                             .across = Align::stretch}));
    }

    void set_standardSlots(const InventorySlots& slots) { _standard.show(slots); }
    void set_extendedSlots(const InventorySlots& slots) { _extended.show(slots); }

private:
    // A heading with a grid of tiles below it. Both are made inside the container passed in, which
    // owns them; the section only keeps pointers.
    struct Section {
        Section(Container& parts, std::string text)
            : title(parts.add<TitleWithOrnamentalLine>("HEADER_TEXT")),
              grid(parts.add<LayoutGroup>(tiles({.gap = scaled(12), .align = Align::center}))) {
            title->set_text(std::move(text));
        }

        // Makes new tiles, so that a touch that has begun on an old one can't use another item.
        void show(const InventorySlots& slots) {
            grid->removeChildren(true);
            for (const auto& slot : slots) grid->add<InventorySlotItemRenderer>(slot);
            for (Control* part : {static_cast<Control*>(title), static_cast<Control*>(grid)}) {
                // An empty section hides its heading as well as its grid, and leaves the layout so
                // that it takes up no room in the column.
                part->set_visible(!slots.empty());
                part->set_includeInLayout(!slots.empty());
            }
        }

        TitleWithOrnamentalLine* title;
        LayoutGroup* grid;
    };
    // Members are initialised after the base class and in the order of declaration, so the scroll
    // container already exists here and this section stands above the extended one.
    Section _standard{*_scrollContainer, _gettext("Your items")};
    Section _extended{*_scrollContainer, _gettext("Extended inventory")};
};

class InventoryScreenMediator : public Mediator {
    void onRegister() override {
        for (Signal<>* changed :
             {&_items->get_updateSignal(), &_premiumItems->get_updateSignal(), &_inventory->get_updateSignal()})
            changed->add(this, &InventoryScreenMediator::onChanged);
        _view->on(InventorySlotItemRenderer::TAPPED, this, &InventoryScreenMediator::onTapped);
        // Shows what the models hold now, without waiting for a signal. The listeners are added
        // before the fetch below, so an update that it brings about is not missed.
        showSlots();
        _frame->showTownSelector();
        _fetch->dispatch();  // the player may have used an item on another device
        _enter->dispatch();
    }
    void onRemove() override {
        stopListening();
        _leave->dispatch();
    }

    void onChanged() {
        showSlots();
        Stage::current().pageTurned();
    }
    void showSlots() {
        _view->set_standardSlots(_inventory->get_standardSlots());
        _view->set_extendedSlots(_premiumItems->get_extendedSlots());
    }

    void onTapped(Ref<InventorySlot> slot) {
        // GoldQuestions gets a function, not a finished question, so slot and price are read from
        // the model when it is called.
        if (slot->isLocked) return _gold->ask([this] { return makeOffer(); });
        const auto details = make<InventoryItemNavigationTarget>();
        details->inventoryItem = slot->item;
        details->isExtended = slot->isExtendedSlot;
        _navigate->dispatch(make<NavigationChain>(ViewStates::INVENTORY_POPUP, details));
    }

    Ref<PremiumDialogData> makeOffer() {
        const auto slots = _inventory->get_standardSlots();
        // Offers the first active slot in the list, which need not be the tapped one. With
        // isActive false, false, true and a cost of 50 on the third, the question is about 50
        // gold. Without an active slot the result is null.
        const auto next = std::ranges::find_if(slots, &InventorySlot::isActive);
        if (next == slots.end()) return nullptr;
        const int cost = (*next)->cost;
        const auto question = make<PremiumDialogData>(
            GoldSpending::BUY_INVENTORY_SLOT, _gettext("Purchase another slot for your inventory"),
            _gettext("Are you sure you want to buy an extra slot for %1s gold?", cost),
            Callable<>(this, [this] { _inventory->extend(); }));
        question->goldAmount = cost;
        return question;
    }

    Inject<InventoryScreen> _view;
    Inject<DoDummyFetchSignal> _fetch;
    Inject<EnterInventorySignal> _enter;
    Inject<GoldQuestions> _gold;
    Inject<InventoryItemModel> _items;
    Inject<InventoryModel> _inventory;
    Inject<LeaveInventorySignal> _leave;
    Inject<NavigationSignal> _navigate;
    Inject<OverlayFrameSignalMap> _frame;
    Inject<PremiumInventoryItemModel> _premiumItems;
};

void wireInventoryScreen(Wiring& wiring) {
    wiring.screen<InventoryScreen, InventoryScreenMediator>(ViewStates::INVENTORY);
}

}  // namespace korvadia
