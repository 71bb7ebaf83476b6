/*
 * Finds the field to which the Tab key leads by walking the display tree from the stage down, in
 * child order. Parts that are invisible or not touchable are skipped with all they contain, and of
 * the remaining fields the enabled and uncovered ones count. The list is collected anew at each
 * search, so it needs no upkeep when views change, but the field must be on a stage.
 */
#include "controls/FieldOrder.h"

#include <algorithm>
#include <vector>

#include "controls/TextInput.h"
#include "stage/Stage.h"

namespace korvadia {

namespace {

// One ancestor with alpha 0 is enough to hide the view. Null, a hit test that met nothing, counts
// as not seen.
bool isSeen(const DisplayObject* view) {
    return view && view->get_alpha() > 0 && (!view->get_parent() || isSeen(view->get_parent()));
}

// Whether something in front of the view takes the touches of the whole stage.
bool isUnderShade(const DisplayObject& view) {
    // On a stage of 800 x 600 the three places are (1, 1), (399.5, 299.5) and (799, 599).
    const Point corner{view.get_stage()->get_stageWidth() - 1.0, view.get_stage()->get_stageHeight() - 1.0};
    const Point places[]{{1, 1}, corner * 0.5, corner};
    // Climbs towards the root and at each level tests the siblings in front of the part, from the
    // topmost down to the part itself.
    for (const DisplayObject* part = &view; Container* const around = part->get_parent(); part = around)
        for (int i = around->Container::numChildren() - 1; around->Container::childAt(i) != part; --i) {
            DisplayObject& front = *around->Container::childAt(i);
            // A cover must be hit at all three places; a panel over the middle alone does not take
            // the field out of the order.
            if (std::ranges::all_of(places, [&](Point at) { return isSeen(front.hitTest(front.toLocal(at))); }))
                return true;
        }
    return false;
}

void collectFields(Container& within, std::vector<TextInput*>& fields) {
    for (int i = 0; i < within.numChildren(); ++i) {
        auto* const child = within.childAt(i);
        if (!child->get_visible() || !child->get_touchable()) continue;
        if (auto* field = dynamic_cast<TextInput*>(child)) {
            if (field->get_isEnabled() && !isUnderShade(*field)) fields.push_back(field);
        } else if (auto* container = dynamic_cast<Container*>(child)) {
            collectFields(*container, fields);
        }
    }
}

}  // namespace

TextInput* fieldBeside(TextInput& field, bool isBackward) {
    // A parent that can still show another amount keeps the focus in this same field, so no search
    // follows.
    for (auto* around = field.get_parent(); around; around = around->get_parent())
        if (auto* const shared = dynamic_cast<ISharedField*>(around); shared && shared->goOn(isBackward)) return &field;
    std::vector<TextInput*> fields;
    collectFields(*field.get_stage(), fields);
    if (fields.empty()) return nullptr;
    if (isBackward) std::ranges::reverse(fields);
    const auto own = std::ranges::find(fields, &field);
    // The current field may be missing from the list, for instance when disabled; then the first
    // is taken, as after the last. Backward from A among A, B, C, the reversed list C, B, A ends
    // with A, so the result is C.
    return own == fields.end() || own + 1 == fields.end() ? fields.front() : own[1];
}

}  // namespace korvadia
