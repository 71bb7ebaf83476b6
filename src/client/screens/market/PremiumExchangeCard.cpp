/*
 * Lets the player enter an amount of one resource to buy from or sell to the gold exchange and
 * shows the estimated price. Typing goes through onTyped, which limits the amount, drops the old
 * price and bubbles USER_INPUT_UPDATED; the answer comes back through set_estimatedPrice. New
 * goods take the same path for the resource already ordered. The order, goods, means and gold are
 * the state, and update derives from them what is visible and enabled, so a method that changes
 * them has to end in a call to it.
 */
#include "screens/market/PremiumExchangeCard.h"

#include <algorithm>

#include "ui/WidgetTools.h"
#include "ui/captions/IconWithText.h"
#include "ui/choices/NumberField.h"
#include "ui/frames/RevolvableCard.h"

namespace korvadia {

PremiumExchangeCard::PremiumExchangeCard(bool isBuying)
    : LayoutGroup(column(
          {.gap = scaled(14), .padding = {scaled(30), scaled(30), scaled(56), scaled(30)}, .across = Align::stretch})),
      _isBuying(isBuying) {
    _order.type = isBuying ? PremiumExchangeOrder::BUY : PremiumExchangeOrder::SELL;
    set_background(ground("queue_square_bg", "card_frame"));

    auto* const head = add<LayoutGroup>(row({.gap = scaled(10), .across = Align::center}));
    head->add<Label>(isBuying ? _gettext("Buy Resources") : _gettext("Sell Resources"),
                     "TRAJAN LARGE_TEXT MULTILINE ALIGN_CENTER")
        ->anchor()
        .percentWidth(100);
    auto* const flip = head->add<Button>("invisibleButton");
    const std::string look = isBuying ? "flip_gold_" : "flip_res_";
    flip->set_skin(make<AssetLoadedImage>(look + "normal"));
    flip->set_skin(ButtonState::down, make<AssetLoadedImage>(look + "pressed"));
    flip->set_name("flip");
    flip->set_minTouchSize(scaled(150), scaled(150));
    flip->on(TRIGGERED, this, [this] { bubble(RevolvableCard::REVOLVE); });

    _goods = add<LayoutGroup>(column({.gap = scaled(10), .across = Align::stretch}));
    for (const auto resource : Resource::ALL) addRow(resource);

    _prompt = add<Label>("", "MULTILINE ALIGN_CENTER");
    _price = addCentred<IconWithText>(*this);
    _price->set_iconTextureName("gold_button_icon");
    _price->set_isIconLeft(false);

    const auto addButton = [this](const char* name, std::string label, const char* style) {
        auto* const button = add<KorvaButton>(std::move(label), style);
        button->set_name(name);
        return button;
    };
    _findBestRates =
        addButton("findBestRates", _gettext("Find best rates"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    // The order is read at the moment of the press, with the amount and price as they are then.
    _findBestRates->on(TRIGGERED, this, [this] { bubble(FIND_BEST_RATES_TRIGGER, _order); });
    _buyGold = addButton("buyGold", _gettext("Buy Gold"), KorvaButton::STYLE_NAME_LIST_SCREEN_GOLD_BUTTON);
    _buyGold->set_customTriggered(NO_GOLD_TRIGGER);

    _warning = add<LayoutGroup>(row({.gap = scaled(10), .across = Align::center}));
    _warning->add<AssetLoadedImage>("warning_icon");
    _warningText = _warning->add<Label>("", "MULTILINE SMALL_TEXT");
    _warningText->anchor().percentWidth(100);
    _problem = add<Label>(_gettext("You do not have enough gold to purchase this amount of resources."),
                          "MULTILINE ALIGN_CENTER SMALL_TEXT BOLD RED_TEXT");
    // The capacity is still 0 here, so the card starts locked with the message about trade
    // capacity until showMeans brings a town.
    update();
}

void PremiumExchangeCard::addRow(std::string_view resource) {
    auto* const parts = _goods->add<LayoutGroup>(row({.gap = scaled(12), .across = Align::center}));
    parts->add<AssetLoadedImage>("main_resource_" + std::string(resource) + "_icon");
    auto* const stock = parts->add<Label>("", "BLACK_TEXT");
    stock->anchor().percentWidth(100);
    auto* const field = parts->add<NumberField>();
    field->set_name((_isBuying ? "buy-" : "sell-") + std::string(resource));
    field->resize(scaled(170), scaled(64));
    field->set_number(0);
    // The row is captured by its place, since a reference into _rows could dangle when push_back
    // moves the rows. The size before the push_back below is the place of the new row.
    field->on(TextInput::TEXT_EDITED, this, [this, place = _rows.size()] { onTyped(_rows[place]); });
    _rows.push_back({{std::string(resource)}, stock, field});
}

void PremiumExchangeCard::showGoods(const PremiumExchangeModel::Goods& goods) {
    for (std::size_t i = 0; i < goods.size(); ++i) {
        // Goods and rows are matched by position, not by name. The goods must come in the order of
        // Resource::ALL and must not outnumber the rows, or a row would show the stock of another
        // resource beside its icon.
        _rows[i].good = goods[i];
        _rows[i].stock->set_text(std::to_string(goods[i].stock) + " / " + std::to_string(goods[i].capacity));
    }
    // New stock can make the entered amount too large and its price outdated, so the ordered row
    // is treated as if it had just been typed in. Without such a row a redraw is enough.
    const auto ordered = std::ranges::find(_rows, _order.resource, [](const Row& row) { return row.good.resource; });
    ordered == _rows.end() ? update() : onTyped(*ordered);
}

void PremiumExchangeCard::set_order(const PremiumExchangeOrder& order) {
    _order = order;
    for (const Row& row : _rows)
        if (row.good.resource == order.resource) row.field->set_number(order.amount);
}

// The resource stays in the order, but an amount of 0 counts as no entry, so update opens the rows
// of the other resources again.
void PremiumExchangeCard::clear() {
    for (const Row& row : _rows) row.field->set_number(0);
    _order.amount = 0;
    update();
}

void PremiumExchangeCard::showMeans(const TownVo& town) {
    _resources = town.resources;
    _storage = town.storage;
    _capacity = town.availableTradeCapacity;
    update();
}

std::vector<PremiumExchangeCard::Limit> PremiumExchangeCard::limitsOf(const PremiumExchangeVo& good) const {
    const Limit capacity{_capacity, _gettext("Amount adjusted to fit current available trading capacity.")};
    if (_isBuying)
        return {{good.stock, _gettext("Amount adjusted to fit current available gold exchange stock.")},
                {_storage, _gettext("Amount adjusted to fit the maximum resources your warehouse can hold.")},
                capacity};
    // Selling is limited by the room left in the exchange: with a capacity of 1000 and a stock of
    // 900, at most 100 can be sold.
    return {
        {difference(good.capacity, good.stock),
         _gettext("Amount adjusted to fit current available gold exchange capacity.")},
        {_resources->getResourceAmount(good.resource), _gettext("Amount adjusted to fit current available resources.")},
        capacity};
}

void PremiumExchangeCard::onTyped(Row& row) {
    _order.resource = row.good.resource;
    _order.amount = row.field->get_number();
    _adjustment.clear();
    // The list needs a name of its own because least refers into it. When buying with a stock of
    // 800, storage of 400 and trade capacity of 600, an entry of 500 becomes 400 and the warehouse
    // reason is kept.
    const auto limits = limitsOf(row.good);
    const Limit& least = *std::ranges::min_element(limits, {}, &Limit::amount);  // of equal limits the first
    if (_order.amount > least.amount) {
        // A limit below zero counts as zero, so the order never gets a negative amount here.
        _order.amount = std::max(0, least.amount);
        _adjustment = least.reason;
        row.field->set_number(_order.amount);
    }
    // The old price belongs to the previous amount. It must be cleared before the event, or an
    // answer given during the event would be wiped out.
    _order.gold = 0;
    if (_order.amount > 0) bubble(USER_INPUT_UPDATED, _order);
    update();
}

bool PremiumExchangeCard::isTradable(const PremiumExchangeVo& good) const {
    return _capacity > 0 && (_isBuying ? good.stock > 0 : good.stock < good.capacity);
}

std::string PremiumExchangeCard::lock() const {
    // Without capacity no row is tradable either, so this check has to come first; otherwise the
    // message would blame the exchange's stock.
    if (_capacity <= 0)
        return _gettext("There is not enough available trade capacity to use the gold exchange at this time.");
    if (std::ranges::any_of(_rows, [this](const Row& row) { return isTradable(row.good); })) return {};
    return _isBuying ? _gettext("The gold exchange has no resources left to sell.")
                     : _gettext("The gold exchange is full and buys no more resources.");
}

void PremiumExchangeCard::update() {
    // The local variable hides the method of the same name, hence the call through this.
    const std::string lock = this->lock();
    const bool isEntered = _order.amount > 0, hasPrice = isEntered && _order.gold > 0 && lock.empty();
    // Gold can be short only when buying. With 100 gold and a price of 120, the button for buying
    // gold replaces the one for the best rates, and the red message appears.
    const bool isGoldShort = _isBuying && hasPrice && _order.gold > _gold;
    for (const Row& row : _rows) {
        // An order holds a single resource, so an entered amount closes the other rows until it is
        // set back to 0.
        const bool isOpen = isTradable(row.good) && (!isEntered || row.good.resource == _order.resource);
        row.field->set_isEnabled(isOpen);
        row.field->set_alpha(isOpen ? 1 : 0.4);
    }
    _prompt->set_text(lock.empty() ? _gettext("Enter the desired amount to get the estimated price.") : lock);
    _prompt->set_fontColor(lock.empty() ? TextFormatPool::INK : TextFormatPool::DARK_RED);
    setShown(*_prompt, !hasPrice);
    setShown(*_price->get_parent(), hasPrice);
    _price->set_text(_isBuying ? _gettext("Estimated buying price is %1s", _order.gold)
                               : _gettext("Estimated selling price is %1s", _order.gold));
    _findBestRates->set_isEnabled(hasPrice);
    setShown(*_findBestRates, !isGoldShort);
    setShown(*_buyGold, isGoldShort);

    setShown(*_problem, isGoldShort);
    _warningText->set_text(_adjustment);
    // The note about a reduced amount waits for a price and gives way to the message about missing
    // gold.
    setShown(*_warning, hasPrice && !isGoldShort && !_adjustment.empty());
}

}  // namespace korvadia
