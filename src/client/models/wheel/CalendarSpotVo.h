#pragma once

#include <array>

#include "models/inventory/InventoryItems.h"

namespace korvadia {

// A slot of a wheel, and what can be won there.
struct SlotVo : WonItem {
    explicit SlotVo(Json record);

    const int position;      // 0 to 5, clockwise
    const int rewardChance;  // in relation to the chances of the other slots
    const int refillCount;
    const bool collected;    // the item was won and taken
    const bool collectable;  // the item was won, and waits to be taken
};

// A door of the calendar with the wheel behind it.
struct CalendarSpotVo : Counted {
    static constexpr int NUM_OF_SLOTS = 6;
    static constexpr std::string_view STATUS_NONE = "none";
    static constexpr std::string_view STATUS_CURRENT_DAY = "current_day";
    static constexpr std::string_view STATUS_COLLECT_REWARD = "collect_reward";
    static constexpr std::string_view STATUS_BUY_SPIN = "buy_spin";
    static constexpr std::string_view STATUS_RESPIN_CONFIRMED = "respin_confirmed";  // only the client uses this state
    static constexpr std::string_view STATUS_NO_MORE_SPINS = "no_more_spins";

    explicit CalendarSpotVo(int number) : number(number) {}
    static Ref<CalendarSpotVo> parse(Json record);

    bool isSameAs(const CalendarSpotVo& other) const { return number == other.number; }

    Ref<SlotVo> get_collectableSlot() const;  // null if nothing waits to be taken
    int countCollected() const;
    bool hasBeenSpun() const;
    int get_progress() const;                 // rises with each spin and refill
    int getChance(const SlotVo& slot) const;  // in whole percents
    bool canSpin() const { return state == STATUS_CURRENT_DAY || state == STATUS_RESPIN_CONFIRMED; }
    bool canBuySpin() const { return state == STATUS_BUY_SPIN && priceForSpin > 0; }
    void confirmSpotRespin() {  // the player has agreed to pay for another spin
        if (state == STATUS_BUY_SPIN) state = STATUS_RESPIN_CONFIRMED;
    }

    const int number;  // from 1, one for each day
    std::string state{STATUS_NONE};
    int priceForSpin = 0;
    bool isFreeRefillAlreadyUsed = false;
    double end = 0;                               // when the door's day ends, in the server's seconds
    std::array<Ref<SlotVo>, NUM_OF_SLOTS> slots;  // by position; some may be missing
};

}  // namespace korvadia
