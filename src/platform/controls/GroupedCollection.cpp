/*
 * Gives lists one way to read groups, whether the collection holds them itself or reads other data
 * through a descriptor. Its own groups are wrapped in a counted object and read through a
 * descriptor too, so the getters need no case distinction. Adding and removing work on own groups
 * only, and change the vector before they dispatch, so that listeners already read the new state.
 */
#include "controls/GroupedCollection.h"

#include <stdexcept>

namespace korvadia {

class GroupedCollection::OwnDescriptor : public GroupDescriptor {
    // The cast is unchecked. It holds because the first constructor is what pairs this descriptor
    // with a Groups object.
    static auto& all(Counted* data) { return static_cast<Groups*>(data)->all; }

    int getGroupCount(Counted* data) override { return static_cast<int>(all(data).size()); }
    // at() throws std::out_of_range for a wrong index, also for a negative one, which becomes a
    // huge unsigned number.
    Ref<Counted> getHeader(Counted* data, int group) override { return all(data).at(group)->header; }
    Ref<Counted> getFooter(Counted* data, int group) override { return all(data).at(group)->footer; }
    int getLength(Counted* data, int group) override { return static_cast<int>(all(data).at(group)->children.size()); }
    Ref<Counted> getItemAt(Counted* data, int group, int item) override {
        return all(data).at(group)->children.at(item);
    }
};

GroupedCollection::GroupedCollection(std::vector<Ref<ItemGroup>> groups)
    : _descriptor(make<OwnDescriptor>()), _isOwn(true) {
    auto data = make<Groups>();
    data->all = std::move(groups);
    _data = data;
}

GroupedCollection::GroupedCollection(Ref<Counted> data, Ref<GroupDescriptor> descriptor)
    : _data(std::move(data)), _descriptor(std::move(descriptor)), _isOwn(false) {}

std::vector<Ref<ItemGroup>>& GroupedCollection::groups() const {
    // Throws before anything has been changed or dispatched. The cast below is valid only for data
    // that the collection made itself.
    if (!_isOwn) throw std::logic_error("These groups belong to somebody else");
    return static_cast<Groups*>(_data.get())->all;
}

void GroupedCollection::addGroupAt(Ref<ItemGroup> group, int index) {
    // The index runs from 0 to the number of groups; the latter appends, which is what addGroup
    // passes.
    groups().insert(groups().begin() + index, std::move(group));
    groupAdded.dispatch(index);
}

void GroupedCollection::removeGroupAt(int index) {
    groups().erase(groups().begin() + index);
    groupRemoved.dispatch(index);
}

void GroupedCollection::removeAll() {
    groups().clear();
    changed.dispatch();
}

}  // namespace korvadia
