/*
 * Lays out the groups of a collection as one run of rows and translates between row indices and
 * places within groups. A table of sections, read when first needed, records where each group
 * begins and which rows it has. When a group comes or goes, the table is corrected first and the
 * base list is told afterwards which rows are affected. If the table has not been read since the
 * last full change, there is nothing to correct, and the list starts afresh instead.
 */
#include "controls/GroupedList.h"

#include <algorithm>

namespace korvadia {

void GroupedList::set_dataProvider(Ref<GroupedCollection> dataProvider) {
    if (_dataProvider == dataProvider) return;
    noteWhatIsSeen();
    // The old provider must stop calling this list before it is replaced; otherwise its signals
    // would alter sections that describe other data.
    if (_dataProvider) {
        _dataProvider->itemUpdated.remove(this, &GroupedList::onItemUpdated);
        _dataProvider->groupAdded.remove(this, &GroupedList::onGroupAdded);
        _dataProvider->groupRemoved.remove(this, &GroupedList::onGroupRemoved);
        _dataProvider->groupUpdated.remove(this, &GroupedList::onGroupUpdated);
        _dataProvider->changed.remove(this, &GroupedList::onChanged);
    }
    _dataProvider = std::move(dataProvider);
    if (_dataProvider) {
        _dataProvider->itemUpdated.add(this, &GroupedList::onItemUpdated);
        _dataProvider->groupAdded.add(this, &GroupedList::onGroupAdded);
        _dataProvider->groupRemoved.add(this, &GroupedList::onGroupRemoved);
        _dataProvider->groupUpdated.add(this, &GroupedList::onGroupUpdated);
        _dataProvider->changed.add(this, &GroupedList::onChanged);
    }
    set_horizontalScrollPosition(0);
    set_verticalScrollPosition(0);
    onChanged();
}

void GroupedList::onChanged() {
    // Cleared before rowsReplaced(), so that a row count asked for during that call comes from the
    // new data.
    _isCounted = false;
    rowsReplaced();
    // A row index from before may now stand for another item, so the selection is dropped.
    selectRow(-1);
}

void GroupedList::set_rowFactory(RowKind kind, Factory<ItemRenderer> factory) {
    if (change(_factories[static_cast<int>(kind)], std::move(factory), DATA)) rowsReplaced();
}

const std::vector<GroupedList::Section>& GroupedList::sections() const {
    if (_isCounted) return _sections;
    _isCounted = true;
    _sections.clear();
    const int count = _dataProvider ? _dataProvider->get_length() : 0;
    // Each section begins where the one before it ends. A group with a header and 3 items, then
    // one with 2 items and a footer, begin at 0 and 4 and give 7 rows.
    for (int group = 0; group < count; ++group)
        _sections.push_back(readSection(group, _sections.empty() ? 0 : _sections.back().end()));
    return _sections;
}

GroupedList::Section GroupedList::readSection(int group, int begin) const {
    // A null header or footer takes no row.
    return {begin, _dataProvider->getLength(group), bool(_dataProvider->getHeader(group)),
            bool(_dataProvider->getFooter(group))};
}

void GroupedList::moveSections(int from, int by) {
    for (std::size_t group = from; group < _sections.size(); ++group) _sections[group].begin += by;
}

void GroupedList::onGroupAdded(int group) {
    // The collection already contains the new group, so a later full reading will include it;
    // inserting it here as well would need a table that is not there.
    if (!_isCounted) return onChanged();
    const Section added = readSection(group, group > 0 ? _sections[group - 1].end() : 0);
    _sections.insert(_sections.begin() + group, added);
    // The groups behind move by the rows of the new one. This comes before rowsInserted(), so that
    // countRows() and placeAt() already answer for the new state.
    moveSections(group + 1, added.rows());
    rowsInserted(added.begin, added.rows());
}

void GroupedList::onGroupRemoved(int group) {
    if (!_isCounted) return onChanged();
    // A copy, because the entry is erased before its begin and row count are used. The collection
    // can no longer tell them, as the group has left it.
    const Section removed = _sections[group];
    _sections.erase(_sections.begin() + group);
    moveSections(group, -removed.rows());
    rowsRemoved(removed.begin, removed.rows());
}

int GroupedList::countRows() const { return sections().empty() ? 0 : sections().back().end(); }

ListBase::Place GroupedList::placeAt(int layoutIndex) const {
    const auto& all = sections();
    // Needs an index from 0 to countRows() - 1. With sections beginning at 0, 4 and 4, the second
    // of them empty, index 4 finds the end of the table, and one step back leads to the third
    // group.
    const auto after = std::ranges::upper_bound(all, layoutIndex, {}, &Section::begin);
    // Of several groups that begin here the last one counts: those before it are empty.
    const int group = static_cast<int>(after - all.begin()) - 1;
    const Section& section = all[group];
    // Taking off the header leaves -1 for the header itself and 0 for the first item. In a group
    // with 2 items and a footer but no header that begins at 4, row 6 gives 2, which is the
    // footer.
    const int at = layoutIndex - section.begin - section.hasHeader;
    if (at < 0) return {Place::header, group, 0};
    if (at >= section.length) return {Place::footer, group, section.length};
    return {Place::item, group, at};
}

Ref<Counted> GroupedList::read(const Place& place) const {
    if (place.kind == Place::header) return _dataProvider->getHeader(place.group);
    if (place.kind == Place::footer) return _dataProvider->getFooter(place.group);
    return _dataProvider->getItemAt(place.group, place.index);
}

const Factory<ItemRenderer>& GroupedList::factoryFor(const Place& place) const {
    const auto factory = [this](RowKind kind) -> auto& { return _factories[static_cast<int>(kind)]; };
    if (place.kind == Place::header) return factory(RowKind::header);
    if (place.kind == Place::footer) return factory(RowKind::footer);
    const int length = sections()[place.group].length;
    // The special kinds apply only if their factory is set. An only item without a singleItem
    // factory is treated as a last item, and without that one as a plain item.
    if (length == 1 && factory(RowKind::singleItem)) return factory(RowKind::singleItem);
    if (place.index == length - 1 && factory(RowKind::lastItem)) return factory(RowKind::lastItem);
    return factory(RowKind::item);
}

int GroupedList::rowOf(int group, int item) const {
    // An unknown group gives -1, which selectRow() is also given to select nothing.
    if (group < 0 || group >= static_cast<int>(sections().size())) return -1;
    const Section& section = sections()[group];
    // With a header, item 2 of a group that begins at 4 is row 7. The item is not compared with
    // the group's length.
    return item < 0 ? section.begin : section.begin + section.hasHeader + item;
}

void GroupedList::onGroupUpdated(int group) {
    if (!_isCounted) return;  // all groups will be read before they are shown
    // The table still holds the shape that the rows were laid out for, while the collection
    // already gives the new one. Both begin at the same row, so they differ only in length, header
    // or footer.
    const Section old = _sections[group], now = readSection(group, old.begin);
    if (now != old) {
        // A group of another shape is taken out and put back whole. The old section must stay in
        // the table until then, because the removal reads from it how many rows go.
        onGroupRemoved(group);
        return onGroupAdded(group);
    }
    // With the same shape the rows stay in place, and each is refreshed, header and footer
    // included.
    for (int row = old.begin; row < old.end(); ++row) rowUpdated(row);
}

}  // namespace korvadia
