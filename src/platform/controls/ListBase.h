#pragma once

#include "controls/Factory.h"
#include "controls/ItemRenderer.h"
#include "controls/Scroller.h"

namespace korvadia {

// Base of lists and grouped lists. Only items in view have rows, which take one item after another. Without a height
// the list is as high as its rows, but never higher than the stage.
class ListBase : public Scroller {
public:
    explicit ListBase(std::string styleName = {});

    const Ref<Layout>& get_layout() const;
    // Makes the layout virtual if it can be: only items in view have rows. `set_isVirtual(false)` afterwards gives all
    // items rows.
    void set_layout(Ref<Layout> layout);

    bool get_isSelectable() const { return _isSelectable; }
    void set_isSelectable(bool isSelectable) { _isSelectable = isSelectable; }

    // The row that shows this index; null if it is out of view.
    ItemRenderer* rowAt(int layoutIndex) const;

    DisplayObject* hitTest(Point local, bool forTouch = true) override;

protected:
    void draw() override;

    // What stands at a place of the layout.
    struct Place {
        enum Kind { item, header, footer } kind = item;
        int group = 0, index = 0;
    };
    virtual int countRows() const = 0;
    virtual Place placeAt(int layoutIndex) const = 0;
    virtual Ref<Counted> read(const Place& place) const = 0;
    virtual const Factory<ItemRenderer>& factoryFor(const Place& place) const = 0;
    virtual int typicalIndex() const { return 0; }

    // Subclasses call these when their data have changed.
    void rowsReplaced();
    void rowsInserted(int layoutIndex, int count);
    void rowsRemoved(int layoutIndex, int count);
    void rowUpdated(int layoutIndex);

    // Call this before the list changes by code: rows that change places then take no taps for a moment, as the player
    // aims at what he has seen. Changes of the data are noticed without it.
    void noteWhatIsSeen();

    void scrollToRow(int layoutIndex, std::optional<double> seconds);

    // These three keep a row where the player sees it, while others come and go: the index of a row in view (-1: none),
    // its place, and the way back to that.
    int firstInView(int from = 0);  // the first from this index on
    double placeInView(int index) const;
    void returnToPlace(int index, double placeInView);

    // Selects this row; -1: none. False: it was selected before.
    bool selectRow(int layoutIndex);
    int get_selectedRow() const { return _selectedRow; }
    virtual void selectionChanged() { raise(CHANGE); }

private:
    class Rows;
    // What a frame has shown before a change.
    struct Seen {
        int frame;
        double until;
        std::vector<std::pair<Rect, Ref<Counted>>> rows;
    };
    bool wasOther(const ItemRenderer& row, Point at) const;
    void endTaps(ItemRenderer& row);
    void assign(ItemRenderer& row, int layoutIndex, bool isUpdate = false);
    void tellPlace(ItemRenderer& row, int layoutIndex);
    void onRowChange(Event& event);
    void keepWithinStage();
    bool isTooLong() const;

    Rows* _rows;
    std::vector<Seen> _seen;
    int _selectedRow = -1;
    bool _isSelectable = true;
    double _stageLimit = NOT_SET;  // the greatest height by the stage, if the owner has set none
    bool _isTooLong = false;
    bool _isAssigning = false;  // changes of rows are the list's own
};

}  // namespace korvadia
