#pragma once

#include "controls/Factory.h"
#include "controls/Row.h"
#include "ui/lists/ListItems.h"

namespace korvadia {

class FormCheck;
class LoadingDisplay;

// Base of the game's rows. Derive a row from one of the four classes at the end of this file.
class PlainRow : public TapRow {
public:
    using TapRow::TapRow;

    bool get_selected() const { return _selected; }  // marked, by its item or as the list's selected row
    bool get_isEditable() const { return _isEditable; }
    void set_isEditable(bool isEditable) { change(_isEditable, isEditable, INVALIDATION_FLAG_EDITABLE); }
    void set_isSelected(bool isSelected) override;

protected:
    static constexpr std::string_view INVALIDATION_FLAG_EDITABLE = "editable";

    // Called after `show`, in this order, each if a change concerns it.
    virtual void updateSelection() {}
    virtual void updateEditable() {}
    virtual void updateState() {}
    // Places the parts and sets the row's size: by the layout or, without one, the default size.
    virtual void updateLayout();

    double getDefaultWidth() const;
    virtual double getDefaultHeight() const;
    // For the buttons inside: `_cancel->on(TRIGGERED, this, &OrderRow::onButtonTriggeredHandler)`.
    virtual void onButtonTriggeredHandler() {
        if (!isAwaited()) tapped();
    }
    void onTap() override {
        if (!isAwaited()) TapRow::onTap();
    }
    // Whether the row's page has not arrived. Then a tap is told to nobody, and a page that has failed is asked for
    // again.
    bool isAwaited() const;

    void draw() override;
    virtual void readItem();
    bool takesTaps() const override { return false; }

    bool _selected = false;

private:
    bool _isEditable = false;
};

// A row that is lit while it is pressed or marked.
class SingleSelectRow : public PlainRow {
public:
    explicit SingleSelectRow(Ref<Layout> layout = {});

protected:
    void draw() override;
    bool takesTaps() const override { return get_isEnabled(); }
    virtual bool isLit() const { return isPressed() || _selected; }

    DisplayObject* _highlight;
};

// A row that shows a check box while its item is editable: as the first part of a `row` layout, otherwise at the left
// edge.
class MultiSelectRow : public SingleSelectRow {
public:
    // Bubbles, with the item.
    static constexpr EventId<Ref<AbstractItemRendererVO>> CHECKBOX_CHANGED{
        "com.dravenholt.korvadia.library.ui.base.renderer.checkbox_triggered"};
    static constexpr int PADDING_LEFT = 30;

    explicit MultiSelectRow(Ref<Layout> layout = {});

    void set_isSelected(bool isSelected) override;

protected:
    void draw() override;
    void readItem() override;
    bool takesTaps() const override { return get_isEnabled() && !get_isEditable(); }
    bool isLit() const override { return !get_isEditable() && (isPressed() || get_isSelected()); }

    FormCheck* const _checkbox;

private:
    void mark(bool isMarked);

    Ref<Counted> _shownItem;  // the item whose parts are on show; `_data` changes as soon as the list gives another
};

// A row of a paged list. Where the list goes on, the row shows "More..." in place of its parts. The row is lit if its
// item is selected, as the player's own row in rankings.
class PagedRow : public MultiSelectRow {
public:
    using MultiSelectRow::MultiSelectRow;

protected:
    void draw() override;
    void readItem() override;
    bool takesTaps() const override { return !_loadingDisplay && MultiSelectRow::takesTaps(); }
    bool isLit() const override { return !get_isEditable() && (isPressed() || get_selected()); }

    Factory<LoadingDisplay> _loadingDisplayClass;  // none: the usual look

private:
    void addLoadingDisplay();
    void removeLoadingDisplay();
    void hideParts();
    void onLoadingDisplayTriggered();

    LoadingDisplay* _loadingDisplay = nullptr;
    std::vector<Ref<DisplayObject>> _hiddenParts;
};

// A row that takes no taps: the header of a group, or a row with buttons.
template <class T>
struct AbstractItemRenderer : Row<T, PlainRow> {
    using Row<T, PlainRow>::Row;
};

template <class T>
struct BaseSingleSelectItemRenderer : Row<T, SingleSelectRow> {
    using Row<T, SingleSelectRow>::Row;
};

template <class T>
struct BaseMultiSelectItemRenderer : Row<T, MultiSelectRow> {
    using Row<T, MultiSelectRow>::Row;
};

// For a BaseList that shows an InfiniteListCollection.
template <class T>
struct BaseMultiSelectInfiniteItemRenderer : Row<T, PagedRow> {
    using Row<T, PagedRow>::Row;
};

}  // namespace korvadia
