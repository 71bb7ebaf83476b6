/*
 * Keeps the items of a list and tells its listeners about each change. Storage and notification
 * are held apart: a change goes with `_data` to the descriptor, which alone knows how the items
 * are stored, and only then is the matching signal dispatched. Listeners can therefore read the
 * new state at once.
 */
#include "controls/ListCollection.h"

#include <algorithm>

namespace korvadia {

// The cast is unchecked, so this descriptor fits only data that are an `Items`, as the default
// constructor pairs them.
class ListCollection::ItemsDescriptor : public ListDescriptor {
    static auto& all(Counted* data) { return static_cast<Items*>(data)->all; }

    int getLength(Counted* data) override { return static_cast<int>(all(data).size()); }
    Ref<Counted> getItemAt(Counted* data, int index) override { return all(data).at(index); }
    void setItemAt(Counted* data, Ref<Counted> item, int index) override { all(data).at(index) = std::move(item); }
    void addItemAt(Counted* data, Ref<Counted> item, int index) override {
        auto& items = all(data);
        items.insert(items.begin() + std::clamp(index, 0, static_cast<int>(items.size())), std::move(item));
    }
    Ref<Counted> removeItemAt(Counted* data, int index) override {
        auto& items = all(data);
        // `at` throws for an index out of range, so `erase` is not reached with one and the
        // collection sends no signal.
        auto item = items.at(index);
        items.erase(items.begin() + index);
        return item;
    }
    void removeAll(Counted* data) override { all(data).clear(); }
    int getItemIndex(Counted* data, const Counted* item) override {
        const auto& items = all(data);
        const auto found = std::ranges::find(items, item, &Ref<Counted>::get);
        return found == items.end() ? -1 : static_cast<int>(found - items.begin());
    }
};

// `_items` and `_data` point to the same object: the constructor from a vector fills it through
// the first, the descriptor reads it through the second.
ListCollection::ListCollection() : _items(make<Items>()), _data(_items), _descriptor(make<ItemsDescriptor>()) {}

ListCollection::ListCollection(Ref<Counted> data, Ref<ListDescriptor> descriptor)
    : _data(std::move(data)), _descriptor(std::move(descriptor)) {}

void ListCollection::addItemAt(Ref<Counted> item, int index) {
    _descriptor->addItemAt(_data.get(), std::move(item), index);
    itemAdded.dispatch(index);
}

void ListCollection::setItemAt(Ref<Counted> item, int index) {
    _descriptor->setItemAt(_data.get(), std::move(item), index);
    itemReplaced.dispatch(index);
}

Ref<Counted> ListCollection::removeItemAt(int index) {
    auto item = _descriptor->removeItemAt(_data.get(), index);
    itemRemoved.dispatch(index);
    return item;
}

void ListCollection::removeItem(const Counted* item) {
    const int index = getItemIndex(item);
    if (index >= 0) removeItemAt(index);
}

void ListCollection::removeAll() {
    // Listeners get a single `reset` here, not an `itemRemoved` for each item.
    _descriptor->removeAll(_data.get());
    reset.dispatch();
}

}  // namespace korvadia
