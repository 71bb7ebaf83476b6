#pragma once

#include "controls/LayoutGroup.h"
#include "ui/lists/ListItems.h"

namespace korvadia {

class KorvaEditBar;
class PagedList;

// A list above the bar with which the player chooses items, to mark or to delete them. A list that is read anew
// ends the choice.
class EditableList : public LayoutGroup {
public:
    using Items = std::vector<Ref<AbstractItemRendererVO>>;
    static constexpr EventId<const Items&> MARK{"markChosenItems"}, DELETE{"deleteChosenItems"};  // perhaps none
    static constexpr EventId<int> OTHER_BUTTON{"otherEditBarButton"};  // from 0, of those that are there otherwise
    static constexpr EventId<bool> EDITING{"isEditing"};               // it begins or ends

    struct Buttons {
        bool canMark = false;
        std::vector<std::string> others;  // their styles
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
    const int _deleteButton;  // those after it are the others
    bool _areAllChosen = false;
};

}  // namespace korvadia
