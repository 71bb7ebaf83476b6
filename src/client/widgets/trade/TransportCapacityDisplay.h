#pragma once

#include "widgets/trade/CapacityBox.h"

namespace korvadia {

// How much of the ships' room the chosen units take: what is left of it is green, what is lacking red.
class TransportCapacityDisplay : public CapacityBox {
public:
    TransportCapacityDisplay() : CapacityBox(_gettext("Transport capacity")) {}

    void set_maxCapacity(int capacity) { change(_max, capacity); }
    void set_availableCapacity(int capacity) { change(_available, capacity); }
    void set_usedCapacity(int capacity) { change(_used, capacity); }

protected:
    void draw() override;

private:
    void updateBar();

    int _max = 0, _available = 0, _used = 0;
    std::optional<bool> _isShownOverloaded;
};

}  // namespace korvadia
