#pragma once

#include <vector>

#include "practice/World.h"

namespace korvadia::practice {

inline Seconds completion(const Record& order) { return whole(order, "to_be_completed_at"); }

struct OrderKind {
    const char* table;
    const char* subject;  // of the changes
    const char* lane;     // a member by whose values the orders wait apart; null: all in one line
};

constexpr OrderKind recruiting{"unit_orders", "UnitOrder", "kind"};

// The orders of one kind in a town. Each begins when the one before it ends.
class Orders {
public:
    Orders(World& world, Id town, const OrderKind& kind, std::string lane = "");

    std::vector<Record*> inLine() const;
    Record& place(Record order, Seconds duration);
    Record take(Record order);
    Record takeLast();  // refuses when there is none
    void halve(Record& order);
    void closeRanks();  // whatever waits moves up
    void tell(const Record& order) const;

    static Seconds timeLeft(const World& world, const Record& order);
    // The order of one of the player's towns; refuses when it is over.
    static Record& ofPlayer(World& world, Id player, const OrderKind& kind, Id order);

private:
    Id owner() const;

    World& _world;
    Id _town;
    OrderKind _kind;
    std::string _lane;
};

}  // namespace korvadia::practice
