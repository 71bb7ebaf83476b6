#pragma once

#include <vector>

namespace korvadia {

class IFormComponent;

// Checks the parts of a form together. The screen owns the parts; they must outlive the group's last use.
class FormGroup {
public:
    void add(IFormComponent* item) { _itemList.push_back(item); }

    bool check();  // checks all required parts and marks those that are wrong; true: none is wrong
    bool checkSingleItem(IFormComponent& item);  // true: the part is wrong
    void resetError();
    void resetAll();

    bool enableErrorHighlight = true;

private:
    std::vector<IFormComponent*> _itemList;
};

}  // namespace korvadia
