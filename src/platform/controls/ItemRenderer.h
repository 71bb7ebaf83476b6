#pragma once

#include "controls/LayoutGroup.h"
#include "controls/Tap.h"

namespace korvadia {

class ListBase;

// A row of a list. The list makes a few rows, and gives them other items while the player scrolls. It sets owner,
// indices and item only after it has added the row. In a grouped list a row may also be a group's header or footer.
class ItemRenderer : public LayoutGroup {
public:
    using LayoutGroup::LayoutGroup;

    const Ref<Counted>& get_data() const { return _data; }
    virtual void set_data(Ref<Counted> data) { change(_data, std::move(data), DATA); }
    // The item, if it is of this class; else null.
    template <class T>
    T* item() const {
        return dynamic_cast<T*>(_data.get());
    }

    // Whether the row shows this item, which may have been read anew.
    virtual bool isAbout(const Counted* item) const { return item == _data; }

    ListBase* get_owner() const { return _owner; }
    virtual void set_owner(ListBase* owner) { _owner = owner; }
    int get_index() const { return _index; }
    void set_index(int index) { _index = index; }
    int get_groupIndex() const { return _groupIndex; }
    void set_groupIndex(int index) { _groupIndex = index; }
    int get_itemIndex() const { return _itemIndex; }
    void set_itemIndex(int index) { _itemIndex = index; }
    int get_layoutIndex() const { return _layoutIndex; }
    void set_layoutIndex(int index) { _layoutIndex = index; }

    // A change raises CHANGE, by which the list follows the selection.
    bool get_isSelected() const { return _isSelected; }
    virtual void set_isSelected(bool isSelected) {
        if (change(_isSelected, isSelected, SELECTED)) raise(CHANGE);
    }

protected:
    Ref<Counted> _data;
    ListBase* _owner = nullptr;
    int _index = -1, _groupIndex = 0, _itemIndex = 0, _layoutIndex = 0;
    bool _isSelected = false;
};

// A row that is one button: a tap raises TRIGGERED with the row's item, bubbling, and then selects the row. A button
// inside the row keeps its taps to itself.
class TapRow : public ItemRenderer {
public:
    explicit TapRow(Ref<Layout> layout = {});

    void touchTaken(int touchId) override;

protected:
    void draw() override;
    virtual void showItem() {}
    virtual bool takesTaps() const { return get_isEnabled(); }
    virtual void onTap();  // by default calls tapped(), then selects the row
    virtual void tapped() { bubble(TRIGGERED, get_data()); }
    void onLeaveStage() override;
    bool isPressed() const { return _tap.isOver(); }

private:
    void onTouch(const Touches& touches);
    Tap _tap{*this};
};

}  // namespace korvadia
