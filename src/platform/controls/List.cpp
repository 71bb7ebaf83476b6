#include "controls/List.h"

namespace korvadia {

void List::set_dataProvider(Ref<ListCollection> dataProvider) {
    if (_dataProvider == dataProvider) return;
    noteWhatIsSeen();
    if (_dataProvider) {
        _dataProvider->itemAdded.remove(this, &List::onAdded);
        _dataProvider->itemRemoved.remove(this, &List::onRemoved);
        _dataProvider->itemReplaced.remove(this, &List::rowUpdated);
        _dataProvider->itemUpdated.remove(this, &List::rowUpdated);
        _dataProvider->reset.remove(this, &List::onReset);
    }
    _dataProvider = std::move(dataProvider);
    if (_dataProvider) {
        _dataProvider->itemAdded.add(this, &List::onAdded);
        _dataProvider->itemRemoved.add(this, &List::onRemoved);
        _dataProvider->itemReplaced.add(this, &List::rowUpdated);
        _dataProvider->itemUpdated.add(this, &List::rowUpdated);
        _dataProvider->reset.add(this, &List::onReset);
    }
    set_horizontalScrollPosition(0);
    set_verticalScrollPosition(0);
    onReset();
}

void List::onReset() {
    rowsReplaced();
    selectRow(-1);
}

void List::set_rowFactory(Factory<ItemRenderer> factory) {
    if (change(_rowFactory, std::move(factory), DATA)) rowsReplaced();
}

Ref<Counted> List::get_selectedItem() const {
    return get_selectedRow() < 0 ? nullptr : _dataProvider->getItemAt(get_selectedRow());
}

}  // namespace korvadia
