#include "practice/Orders.h"

#include <algorithm>

#include "practice/Refusal.h"

namespace korvadia::practice {

Orders::Orders(World& world, Id town, const OrderKind& kind, std::string lane)
    : _world(world), _town(town), _kind(kind), _lane(std::move(lane)) {}

std::vector<Record*> Orders::inLine() const {
    std::vector<Record*> line;
    for (auto& [id, order] : _world.table(_kind.table))
        if (whole(order, "town_id") == _town && (!_kind.lane || text(order, _kind.lane) == _lane))
            line.push_back(&order);
    std::ranges::stable_sort(line, {}, [](const Record* order) { return whole(*order, "to_be_completed_at"); });
    return line;
}

Id Orders::owner() const { return whole(_world.get("towns", _town), "player_id"); }

void Orders::tell(const Record& order) const { _world.changed(owner(), _kind.subject, whole(order, "id"), order); }

Record& Orders::place(Record order, Seconds duration) {
    const std::vector<Record*> line = inLine();
    const Seconds start = line.empty() ? _world.now() : whole(*line.back(), "to_be_completed_at");
    order["town_id"] = _town;
    order["created_at"] = start;
    order["to_be_completed_at"] = start + duration;
    Record& placed = _world.add(_kind.table, std::move(order));
    tell(placed);
    return placed;
}

Record Orders::takeLast() {
    const std::vector<Record*> line = inLine();
    if (line.empty()) throw Refusal("There is nothing to cancel.");
    return take(*line.back());
}

Record Orders::take(Record order) {
    const Id id = whole(order, "id");
    _world.table(_kind.table).erase(id);
    _world.gone(owner(), _kind.subject, id);
    return order;
}

void Orders::halve(Record& order) {
    order["to_be_completed_at"] = whole(order, "to_be_completed_at") - timeLeft(_world, order) / 2;
    tell(order);
    closeRanks();
}

void Orders::closeRanks() {
    Seconds free = _world.now();
    for (Record* order : inLine()) {
        const Seconds early = whole(*order, "created_at") - free;
        if (early > 0) {
            (*order)["created_at"] = free;
            (*order)["to_be_completed_at"] = whole(*order, "to_be_completed_at") - early;
            tell(*order);
        }
        free = whole(*order, "to_be_completed_at");
    }
}

Seconds Orders::timeLeft(const World& world, const Record& order) {
    return whole(order, "to_be_completed_at") - std::max(world.now(), whole(order, "created_at"));
}

Record& Orders::ofPlayer(World& world, Id player, const OrderKind& kind, Id id) {
    Record* order = world.find(kind.table, id);
    const Record* town = order ? world.find("towns", whole(*order, "town_id")) : nullptr;
    if (!town || whole(*town, "player_id") != player) throw Refusal("This order is finished already.");
    return *order;
}

}  // namespace korvadia::practice
