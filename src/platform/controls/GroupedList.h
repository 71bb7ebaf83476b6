#pragma once

#include "controls/GroupedCollection.h"
#include "controls/ListBase.h"

namespace korvadia {

// Shows groups of items. A group may have a header above and a footer below.
class GroupedList : public ListBase {
public:
    explicit GroupedList(std::string styleName = {}) : ListBase(std::move(styleName)) {}

    const Ref<GroupedCollection>& get_dataProvider() const { return _dataProvider; }
    virtual void set_dataProvider(Ref<GroupedCollection> dataProvider);

    // Kinds of rows. The last item of a group, and an only item, may have rows of their own.
    enum class RowKind { item, header, footer, lastItem, singleItem };
    void set_rowFactory(RowKind kind, Factory<ItemRenderer> factory);
    template <class T>
    void set_rowClass(RowKind kind = RowKind::item) {
        set_rowFactory(kind, Factory<ItemRenderer>::of<T>());
    }

    void set_selectedLocation(int group, int item) { selectRow(rowOf(group, item)); }  // group -1: none

    // The row that shows this item, or with item -1 the group's first row; null if it is out of view.
    ItemRenderer* rowOfLocation(int group, int item) const { return rowAt(rowOf(group, item)); }

protected:
    int countRows() const override;
    Place placeAt(int layoutIndex) const override;
    Ref<Counted> read(const Place& place) const override;
    const Factory<ItemRenderer>& factoryFor(const Place& place) const override;
    int typicalIndex() const override { return 1; }
    int rowOf(int group, int item) const;  // the row's index in the layout; with item -1 that of the group's first row

private:
    // Where a group begins in the layout. Counted once for all after each change.
    struct Section {
        int begin = 0, length = 0;
        bool hasHeader = false, hasFooter = false;
        int rows() const { return hasHeader + length + hasFooter; }
        int end() const { return begin + rows(); }
        bool operator==(const Section&) const = default;
    };
    const std::vector<Section>& sections() const;
    Section readSection(int group, int begin) const;
    void moveSections(int from, int by);
    void onChanged();
    void onGroupAdded(int group);
    void onGroupRemoved(int group);
    void onItemUpdated(int group, int item) { rowUpdated(rowOf(group, item)); }
    void onGroupUpdated(int group);

    Ref<GroupedCollection> _dataProvider;
    std::array<Factory<ItemRenderer>, 5> _factories;
    mutable std::vector<Section> _sections;
    mutable bool _isCounted = false;
};

}  // namespace korvadia
