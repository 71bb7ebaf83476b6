/*
 * Stacks a title and a list of rows in one column and stretches both to its width.
 */
#pragma once

#include "ui/Kit.h"

namespace korvadia {

// A bold title above texts with a bullet each.
class TextListWithTitle : public LayoutGroup {
public:
    TextListWithTitle() : LayoutGroup(column({.gap = scaled(5), .across = Align::stretch})) {}

    void set_title(std::string title) { _title->set_text(std::move(title)); }
    void set_listElements(const std::vector<std::string>& texts);
    static Ref<LayoutGroup> createListElement(const std::string& text);

private:
    Label* _title = add<Label>("", "MULTILINE NO_GLOW BOLD");
    // A group of its own, so that set_listElements can remove all its children without touching
    // the title.
    LayoutGroup* _list = add<LayoutGroup>(column({.across = Align::stretch}));
};

}  // namespace korvadia
