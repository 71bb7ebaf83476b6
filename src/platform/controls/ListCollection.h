#pragma once

#include <vector>

#include "core/Ref.h"
#include "core/Signal.h"

namespace korvadia {

// Whether two records are about the same thing, so that a list recognises it after it was read anew: by their
// `isSameAs`, else by their `id`.
template <class T>
bool isSameThing(const T& a, const T& b) {
    if constexpr (requires { a.isSameAs(b); })
        return a.isSameAs(b);
    else if constexpr (requires { a.id == b.id; })
        return a.id == b.id;
    else
        return &a == &b;
}

// Compares two items like isSameThing, for code that does not know their class.
using SameItems = bool (*)(const Counted&, const Counted&);
template <class T>
bool areSame(const Counted& a, const Counted& b) {
    const auto *const one = dynamic_cast<const T*>(&a), *const other = dynamic_cast<const T*>(&b);
    return one && other && isSameThing(*one, *other);
}

// Reads and changes one kind of data for a collection. Reading an item may start the loading of its page.
class ListDescriptor : public Counted {
public:
    virtual int getLength(Counted* data) = 0;
    virtual Ref<Counted> getItemAt(Counted* data, int index) = 0;
    virtual Ref<Counted> peekItemAt(Counted* data, int index) { return getItemAt(data, index); }  // loads nothing
    virtual void setItemAt(Counted* data, Ref<Counted> item, int index) = 0;
    virtual void addItemAt(Counted* data, Ref<Counted> item, int index) = 0;
    virtual Ref<Counted> removeItemAt(Counted* data, int index) = 0;
    virtual void removeAll(Counted* data) = 0;
    virtual int getItemIndex(Counted* data, const Counted* item) = 0;  // -1: the collection has no such item
};

// The items of a list, compared by identity. A list that shows them follows each change.
class ListCollection : public Counted, public Listener {
public:
    ListCollection();
    template <class T>
    explicit ListCollection(const std::vector<Ref<T>>& items) : ListCollection() {
        for (auto& item : items) _items->all.push_back(item);
    }
    ListCollection(Ref<Counted> data, Ref<ListDescriptor> descriptor);

    const Ref<Counted>& get_data() const { return _data; }

    int get_length() const { return _data ? _descriptor->getLength(_data.get()) : 0; }
    Ref<Counted> getItemAt(int index) const { return _descriptor->getItemAt(_data.get(), index); }
    Ref<Counted> peekItemAt(int index) const { return _descriptor->peekItemAt(_data.get(), index); }
    int getItemIndex(const Counted* item) const { return _data ? _descriptor->getItemIndex(_data.get(), item) : -1; }
    bool contains(const Counted* item) const { return getItemIndex(item) >= 0; }

    void addItem(Ref<Counted> item) { addItemAt(std::move(item), get_length()); }
    virtual void addItemAt(Ref<Counted> item, int index);
    virtual void setItemAt(Ref<Counted> item, int index);
    virtual Ref<Counted> removeItemAt(int index);
    virtual void removeItem(const Counted* item);
    virtual void removeAll();
    // Something within this item has changed.
    void updateItemAt(int index) { itemUpdated.dispatch(index); }

    Signal<int> itemAdded, itemReplaced, itemRemoved, itemUpdated;
    Signal<> reset;  // all items may be others

private:
    class Items : public Counted {
    public:
        std::vector<Ref<Counted>> all;
    };
    class ItemsDescriptor;

    Ref<Items> _items;  // null: the data are of another kind
    Ref<Counted> _data;
    Ref<ListDescriptor> _descriptor;
};

}  // namespace korvadia
