/*
 * Finds rows by their pair of signal and command, and holds waiting commands in a list that stay()
 * and leave() change.
 */
#include "core/CommandMap.h"

#include <algorithm>

#include "core/Loop.h"

namespace korvadia {

CommandMap::~CommandMap() = default;

bool CommandMap::contains(const SignalList* signal, TypeKey command) const {
    return std::any_of(_rows.begin(), _rows.end(),
                       [=](auto& row) { return row->signal == signal && row->command == command; });
}

void CommandMap::add(Row* row) { _rows.emplace_back(row); }

void CommandMap::remove(const SignalList* signal, TypeKey command) {
    const auto row = std::find_if(_rows.begin(), _rows.end(),
                                  [=](auto& row) { return row->signal == signal && row->command == command; });
    // Removing a pair that isn't mapped does nothing.
    if (row == _rows.end()) return;
    (*row)->stopListening();
    _rows.erase(row);
}

void Command::stay() { _map->_staying.emplace_back(this); }

void Command::leave() {
    // Must come before the erase, which may give up the last reference to this command.
    Loop::current().keepForTurn(Ref<Counted>(this));  // the command may be in the middle of a call
    std::erase(_map->_staying, this);
}

}  // namespace korvadia
