#pragma once

#include <vector>

#include "practice/World.h"

namespace korvadia::practice {

inline Seconds completion(const Record& order) { return whole(order, "to_be_completed_at"); }

struct OrderKind {
    const char* table;
    const char* subject;  // the subject of the changes
    const char* lane;     // the member whose values divide the orders into separate queues; null: a single queue
};

constexpr OrderKind recruiting{"unit_orders", "UnitOrder", "kind"};

// A queue of orders in a town. Each order begins when the one before it ends.
class Orders {
public:
    Orders(World& world, Id town, const OrderKind& kind, std::string lane = "");

    std::vector<Record*> inLine() const;
    Record& place(Record order, Seconds duration);
    Record take(Record order);
    Record takeLast();  // refuses if there is no order
    void halve(Record& order);
    void closeRanks();  // moves up the waiting orders
    void tell(const Record& order) const;

    static Seconds timeLeft(const World& world, const Record& order);
    // Finds an order of one of the player's towns; refuses if it has ended.
    static Record& ofPlayer(World& world, Id player, const OrderKind& kind, Id order);

private:
    Id owner() const;

    World& _world;
    Id _town;
    OrderKind _kind;
    std::string _lane;
};

}  // namespace korvadia::practice
