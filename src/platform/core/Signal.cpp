/*
 * Keeps subscriptions in step at both ends: each live entry of a list has one item in its
 * listener's `_heard`, so either side can be destroyed first. Removal has two steps: drop() clears
 * an entry's listener, and tidy() erases the cleared entries once no dispatch runs. Nested
 * dispatches form a chain from `_running` through `_outer`.
 */
#include "core/Signal.h"

#include <algorithm>
#include <utility>

#include "core/Census.h"

namespace korvadia {

Listener::~Listener() { stopListening(); }

// Each remove() takes this listener's items for that signal out of `_heard`, so the loop ends.
void Listener::stopListening() {
    while (!_heard.empty()) _heard.back()->remove(this);
}

SignalList::~SignalList() {
    // A handler may delete the list during its dispatch. The null tells each running Dispatch not
    // to touch it afterwards.
    for (auto* running = _running; running; running = running->_outer) running->_list = nullptr;
    for (auto& entry : _entries) drop(entry);
}

bool SignalList::same(const Key& a, const Key& b) {
    return a.listener == b.listener && std::memcmp(a.handler, b.handler, sizeof a.handler) == 0;
}

void SignalList::insert(const Entry& entry) {
    // Adding the same listener and handler again changes nothing.
    if (std::any_of(_entries.begin(), _entries.end(), [&](auto& e) { return same(e.key, entry.key); })) return;
    _entries.push_back(entry);
    entry.key.listener->_heard.push_back(this);
    ++Census::listeners;
}

void SignalList::erase(const Key& key) {
    for (auto& entry : _entries)
        if (same(entry.key, key)) drop(entry);
    tidy();
}

void SignalList::removeAll() {
    for (auto& entry : _entries) drop(entry);
    tidy();
}

// Dropped entries can still wait for tidy(), so a non-empty list may be unheard.
bool SignalList::isHeard() const {
    return std::any_of(_entries.begin(), _entries.end(), [](auto& entry) { return entry.key.listener; });
}

bool SignalList::sameListeners(const SignalList& other) const {
    return std::equal(_entries.begin(), _entries.end(), other._entries.begin(), other._entries.end(),
                      [](auto& a, auto& b) { return same(a.key, b.key); });
}

void SignalList::remove(Listener* listener) {
    for (auto& entry : _entries)
        if (entry.key.listener == listener) drop(entry);
    tidy();
}

void SignalList::drop(Entry& entry) {
    auto* const listener = std::exchange(entry.key.listener, nullptr);
    if (!listener) return;
    --Census::listeners;
    auto& heard = listener->_heard;  // the listener may have several subscriptions here: only one goes
    // base() points one past the found item, hence the -1.
    heard.erase(std::find(heard.rbegin(), heard.rend(), this).base() - 1);
}

// Removes the dropped entries. The lambdas are deleted last: what they captured may listen to this signal, or own it.
void SignalList::tidy() {
    const auto isDropped = [](auto& entry) { return !entry.key.listener; };
    // Erasing would shift entries under a running dispatch.
    if (_running || std::none_of(_entries.begin(), _entries.end(), isDropped)) return;
    std::vector<Ref<Counted>> lambdas;
    for (auto& entry : _entries)
        if (isDropped(entry) && entry.lambda) lambdas.push_back(std::move(entry.lambda));
    std::erase_if(_entries, isDropped);
}

// The count is taken here, so entries added later lie beyond `_end`.
SignalList::Dispatch::Dispatch(SignalList& list)
    : _list(&list), _outer(std::exchange(list._running, this)), _end(list._entries.size()) {}

SignalList::Dispatch::~Dispatch() {
    if (!_list) return;
    _list->_running = _outer;
    // Does nothing while an outer dispatch still runs; the outermost one cleans up.
    _list->tidy();
}

}  // namespace korvadia
