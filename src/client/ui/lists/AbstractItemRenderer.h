#pragma once

#include "controls/Factory.h"
#include "controls/Row.h"
#include "ui/lists/ListItems.h"

namespace korvadia {

class FormCheck;
class LoadingDisplay;

// What the game's rows do, whatever their items. A row derives from one of the four at the end of this file.
class PlainRow : public TapRow {
public:
    using TapRow::TapRow;

    bool get_selected() const { return _selected; }  // it is marked: by its item, or as the list's selected row
    bool get_isEditable() const { return _isEditable; }
    void set_isEditable(bool isEditable) { change(_isEditable, isEditable, INVALIDATION_FLAG_EDITABLE); }
    void set_isSelected(bool isSelected) override;

protected:
    static constexpr std::string_view INVALIDATION_FLAG_EDITABLE = "editable";

    // After `show`, in this order, each when it has something to do.
    virtual void updateSelection() {}
    virtual void updateEditable() {}
    virtual void updateState() {}
    // Places the parts and takes its size: by its layout, or without one the default size.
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
    // Its page has not come: nobody hears of the tap, and a page that has failed is asked for again.
    bool isAwaited() const;

    void draw() override;
    virtual void readItem();
    bool takesTaps() const override { return false; }

    bool _selected = false;

private:
    bool _isEditable = false;
};

// Is lit while it is pressed or marked.
class SingleSelectRow : public PlainRow {
public:
    explicit SingleSelectRow(Ref<Layout> layout = {}, std::string styleName = {});

protected:
    void draw() override;
    bool takesTaps() const override { return get_isEnabled(); }
    virtual bool isLit() const { return isPressed() || _selected; }

    DisplayObject* _highlight;
};

// Shows a check box while its item is editable: as the first part of a `row` layout, else at its left edge.
class MultiSelectRow : public SingleSelectRow {
public:
    // Bubbles, with the item.
    static constexpr EventId<Ref<AbstractItemRendererVO>> CHECKBOX_CHANGED{
        "com.dravenholt.korvadia.library.ui.base.renderer.checkbox_triggered"};
    static constexpr int PADDING_LEFT = 30;

    explicit MultiSelectRow(Ref<Layout> layout = {}, std::string styleName = {});

    void set_isSelected(bool isSelected) override;

protected:
    void draw() override;
    void readItem() override;
    bool takesTaps() const override { return get_isEnabled() && !get_isEditable(); }
    bool isLit() const override { return !get_isEditable() && (isPressed() || get_isSelected()); }

    FormCheck* const _checkbox;

private:
    void mark(bool isMarked);

    Ref<Counted> _shownItem;  // `_data` is the next one from the moment the list gives it
};

// Shows "More..." in place of its parts where a paged list goes on. Is lit where its item is selected: the player's
// own.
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

// A row that takes no tap of its own: the header of a group, or one with buttons.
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
