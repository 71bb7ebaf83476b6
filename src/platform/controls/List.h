#pragma once

#include "controls/ListBase.h"
#include "controls/ListCollection.h"

namespace korvadia {

// Shows the items of a collection, one row each:
//     auto* reports = screen.add<List>();
//     reports->set_rowClass<ReportRow>();
//     reports->show(data->reports);
//     reports->on(ReportRow::TAPPED, this, &Screen::onReportTapped);
class List : public ListBase {
public:
    explicit List(std::string styleName = {}) : ListBase(std::move(styleName)) {}

    const Ref<ListCollection>& get_dataProvider() const { return _dataProvider; }
    virtual void set_dataProvider(Ref<ListCollection> dataProvider);  // none: an empty list
    template <class T>
    void show(const std::vector<Ref<T>>& items) {  // from the top
        set_dataProvider(make<ListCollection>(items));
    }
    // Shows the same list after it was read anew: rows that still exist stay where the player sees them, and selected.
    template <class T>
    void refresh(const std::vector<Ref<T>>& items) {
        refreshItems({items.begin(), items.end()}, areSame<T>);
    }

    void set_rowFactory(Factory<ItemRenderer> factory);
    template <class T>
    void set_rowClass() {
        set_rowFactory(Factory<ItemRenderer>::of<T>());
    }

    int get_selectedIndex() const { return get_selectedRow(); }
    void set_selectedIndex(int index) { selectRow(index); }  // -1: none. Works even if the player may not select
    Ref<Counted> get_selectedItem() const;
    void set_selectedItem(const Counted* item) { selectRow(_dataProvider ? _dataProvider->getItemIndex(item) : -1); }

    void scrollToIndex(int index, std::optional<double> seconds = {}) { scrollToRow(index, seconds); }

protected:
    int countRows() const override { return _dataProvider ? _dataProvider->get_length() : 0; }
    Place placeAt(int layoutIndex) const override { return {Place::item, 0, layoutIndex}; }
    Ref<Counted> read(const Place& place) const override { return _dataProvider->getItemAt(place.index); }
    const Factory<ItemRenderer>& factoryFor(const Place&) const override { return _rowFactory; }
    void selectionChanged() override;
    // an item was replaced by a newer record of the same thing
    virtual void itemRenewed(const Counted& old, Counted& now) { (void)old, (void)now; }

    using Items = std::vector<Ref<Counted>>;
    void refreshItems(const Items& items, SameItems isSame);

private:
    static constexpr int NEAR = 50;  // rows; a row that has moved further is removed and added again

    void replaceItems(const Items& items, SameItems isSame);
    void onAdded(int index) { rowsInserted(index, 1); }
    void onRemoved(int index) { rowsRemoved(index, 1); }
    void onReset();

    Ref<ListCollection> _dataProvider;
    Factory<ItemRenderer> _rowFactory;
    bool _isRefreshing = false;
};

}  // namespace korvadia
