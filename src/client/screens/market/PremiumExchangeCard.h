#pragma once

#include "models/town/TownVo.h"
#include "models/trade/PremiumExchangeModel.h"
#include "ui/Kit.h"

namespace korvadia {

class IconWithText;
class NumberField;

// One side of the card that trades with the gold exchange: it buys or sells one resource at a time.
class PremiumExchangeCard : public LayoutGroup {
public:
    // These events bubble. The mediator answers USER_INPUT_UPDATED by `set_estimatedPrice`.
    static constexpr EventId<const PremiumExchangeOrder&> USER_INPUT_UPDATED{"USER_INPUT_UPDATED"};
    static constexpr EventId<const PremiumExchangeOrder&> FIND_BEST_RATES_TRIGGER{"FIND_BEST_RATES_TRIGGER"};
    static constexpr EventId<> NO_GOLD_TRIGGER{"NO_GOLD_TRIGGER"};

    explicit PremiumExchangeCard(bool isBuying);

    void showGoods(const PremiumExchangeModel::Goods& goods);
    const PremiumExchangeOrder& get_order() const { return _order; }
    void set_order(const PremiumExchangeOrder& order);  // before the first goods, which may limit it
    void clear();                                       // empties all fields
    void showMeans(const TownVo& town);
    void set_playerGold(int gold) { _gold = gold, update(); }
    void set_estimatedPrice(int gold) { _order.gold = gold, update(); }

private:
    struct Row {
        PremiumExchangeVo good;
        Label* stock;
        NumberField* field;
    };
    struct Limit {
        int amount;
        std::string reason;
    };
    void addRow(std::string_view resource);
    void onTyped(Row& row);
    std::vector<Limit> limitsOf(const PremiumExchangeVo& good) const;
    bool isTradable(const PremiumExchangeVo& good) const;
    std::string lock() const;  // why all fields are locked; empty: they aren't
    void update();

    const bool _isBuying;
    std::vector<Row> _rows;
    PremiumExchangeOrder _order;  // an amount of 0: the fields are empty
    std::string _adjustment;      // why the amount is less than the player has typed
    Ref<ResourcesVo> _resources = make<ResourcesVo>(0, 0, 0);
    int _storage = 0, _capacity = 0, _gold = 0;

    LayoutGroup* _goods;
    Label* _prompt;
    IconWithText* _price;
    KorvaButton *_findBestRates, *_buyGold;
    LayoutGroup* _warning;
    Label *_warningText, *_problem;
};

}  // namespace korvadia
