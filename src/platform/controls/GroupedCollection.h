#pragma once

#include <vector>

#include "core/Ref.h"
#include "core/Signal.h"

namespace korvadia {

// One group of a grouped list. Header and footer may be missing.
struct ItemGroup : Counted {
    ItemGroup() = default;
    template <class T>
    ItemGroup(Ref<Counted> header, const std::vector<Ref<T>>& items, Ref<Counted> footer = {})
        : header(std::move(header)), children(items.begin(), items.end()), footer(std::move(footer)) {}

    Ref<Counted> header;
    std::vector<Ref<Counted>> children;
    Ref<Counted> footer;
};

// Reads groups out of data of some kind.
class GroupDescriptor : public Counted {
public:
    virtual int getGroupCount(Counted* data) = 0;
    virtual Ref<Counted> getHeader(Counted* data, int group) = 0;
    virtual Ref<Counted> getFooter(Counted* data, int group) = 0;
    virtual int getLength(Counted* data, int group) = 0;
    virtual Ref<Counted> getItemAt(Counted* data, int group, int item) = 0;
};

// The groups of a grouped list. The list follows each change.
class GroupedCollection : public Counted, public Listener {
public:
    explicit GroupedCollection(std::vector<Ref<ItemGroup>> groups = {});
    // The owner of the data dispatches the signals below when something changes.
    GroupedCollection(Ref<Counted> data, Ref<GroupDescriptor> descriptor);

    int get_length() const { return _descriptor->getGroupCount(_data.get()); }
    int getLength(int group) const { return _descriptor->getLength(_data.get(), group); }
    Ref<Counted> getHeader(int group) const { return _descriptor->getHeader(_data.get(), group); }
    Ref<Counted> getFooter(int group) const { return _descriptor->getFooter(_data.get(), group); }
    Ref<Counted> getItemAt(int group, int item) const { return _descriptor->getItemAt(_data.get(), group, item); }

    // For a collection that holds its groups itself.
    void addGroup(Ref<ItemGroup> group) { addGroupAt(std::move(group), get_length()); }
    void addGroupAt(Ref<ItemGroup> group, int index);
    void removeGroupAt(int index);
    void removeAll();

    // Something within an item, or anywhere in a group, has changed. The group may have more items than before, or
    // fewer.
    void updateItemAt(int group, int item) { itemUpdated.dispatch(group, item); }
    void updateGroupAt(int group) { groupUpdated.dispatch(group); }

    Signal<int, int> itemUpdated;
    Signal<int> groupAdded, groupRemoved, groupUpdated;
    Signal<> changed;  // everything may have changed

private:
    struct Groups : Counted {
        std::vector<Ref<ItemGroup>> all;
    };
    class OwnDescriptor;
    std::vector<Ref<ItemGroup>>& groups() const;

    Ref<Counted> _data;
    Ref<GroupDescriptor> _descriptor;
    bool _isOwn;
};

}  // namespace korvadia
