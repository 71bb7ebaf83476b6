#pragma once

#include <vector>

namespace korvadia {

class IFormComponent;

// Checks the parts of a form together. They belong to their screen, and have to outlive the group's last use.
class FormGroup {
public:
    void add(IFormComponent* item) { _itemList.push_back(item); }

    bool check();                                // all required ones; marks each that is not as it should be
    bool checkSingleItem(IFormComponent& item);  // true: it is not valid
    void resetError();
    void resetAll();

    bool enableErrorHighlight = true;

private:
    std::vector<IFormComponent*> _itemList;
};

}  // namespace korvadia
