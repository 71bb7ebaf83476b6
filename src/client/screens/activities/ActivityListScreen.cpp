/*
 * Keeps a list's rows in line with a new set of items and swaps the list for a text when there are
 * none.
 */
#include "screens/activities/ActivityListScreen.h"

namespace korvadia {

ActivityListScreen::ActivityListScreen(std::string emptyText)
    : _copyTextRenderer(_page->add<Label>(std::move(emptyText), "TRAJAN MULTILINE ALIGN_CENTER YELLOW_TEXT")) {
    _copyTextRenderer->set_visible(false);
    _copyTextRenderer->anchor().top(scaled(20), _head).sides(scaled(30));
    _list->set_dataProvider(make<ListCollection>());
}

void ActivityListScreen::replaceItems(const std::vector<Ref<Counted>>& items) {
    ListCollection& shown = *_list->get_dataProvider();
    // Shrinks, then overwrites, then grows. With A, B, C shown and A, D given, C is removed, A is
    // updated in place and D replaces B. The shrinking comes first so that items[index] stays
    // within range.
    const int count = int(items.size());
    while (shown.get_length() > count) shown.removeItemAt(shown.get_length() - 1);
    for (int index = 0; index < shown.get_length(); ++index)
        shown.getItemAt(index) == items[index] ? shown.updateItemAt(index) : shown.setItemAt(items[index], index);
    while (shown.get_length() < count) shown.addItem(items[shown.get_length()]);

    _list->set_visible(count > 0);
    _copyTextRenderer->set_visible(count == 0);
}

}  // namespace korvadia
