#pragma once

#include "controls/LayoutGroup.h"
#include "ui/lists/ListItems.h"

namespace korvadia {

class KorvaEditBar;
class PagedList;

// A list, and below it a bar by which the player chooses items, to mark or delete them. When the list is read anew, the
// choice ends.
class EditableList : public LayoutGroup {
public:
    using Items = std::vector<Ref<AbstractItemRendererVO>>;
    static constexpr EventId<const Items&> MARK{"markChosenItems"}, DELETE{"deleteChosenItems"};  // perhaps none
    // the index of a button that is shown outside the edit mode, from 0
    static constexpr EventId<int> OTHER_BUTTON{"otherEditBarButton"};
    static constexpr EventId<bool> EDITING{"isEditing"};  // the edit mode begins (true) or ends

    struct Buttons {
        bool canMark = false;
        std::vector<std::string> others;  // the styles of the other buttons
    };
    explicit EditableList(const Buttons& buttons);

    PagedList& get_list() const { return *_list; }
    KorvaEditBar& get_bar() const { return *_bar; }
    void endEditing();

private:
    void onButton(int index);
    void onItemsChanged(bool isChoiceKept);
    void followMode();
    void chooseAll(bool areChosen);
    void showWhetherAll(bool areChosen);

    PagedList* const _list;
    KorvaEditBar* const _bar;
    const int _deleteButton;  // the buttons after this one are the others
    bool _areAllChosen = false;
};

}  // namespace korvadia
