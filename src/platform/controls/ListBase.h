#pragma once

#include "controls/Factory.h"
#include "controls/ItemRenderer.h"
#include "controls/Scroller.h"

namespace korvadia {

// What lists and grouped lists have in common: rows for the items in view, which take one item after another. Without
// a height a list is as high as its rows, but never higher than the stage.
class ListBase : public Scroller {
public:
    explicit ListBase(std::string styleName = {});

    const Ref<Layout>& get_layout() const;
    // Only items in view have rows, unless the layout can't do so or is told not to.
    void set_layout(Ref<Layout> layout);

    bool get_isSelectable() const { return _isSelectable; }
    void set_isSelectable(bool isSelectable) { _isSelectable = isSelectable; }

    // The row that shows this place now; none for one out of view.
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

    // What has happened to the data.
    void rowsReplaced();
    void rowsInserted(int layoutIndex, int count);
    void rowsRemoved(int layoutIndex, int count);
    void rowUpdated(int layoutIndex);

    // The player aims at what he has seen: rows that change places take no taps for a moment. This is called before the
    // list changes; what happens to the data does so by itself.
    void noteWhatIsSeen();

    void scrollToRow(int layoutIndex, std::optional<double> seconds);

    // Keeps a row where it is while others come and go: its place before, and back to it.
    int firstInView(int from = 0);  // -1: none
    double placeInView(int index) const;
    void returnToPlace(int index, double placeInView);

    // Makes this row the selected one, -1: none. False: it was.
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
    double _stageLimit = NOT_SET;  // its greatest height, unless the owner has set another
    bool _isTooLong = false;
    bool _isAssigning = false;  // changes of rows are the list's own
};

}  // namespace korvadia
