/*
 * Checks form parts one by one, counts the wrong ones and shows or hides their error marks.
 */
#include "ui/forms/FormGroup.h"

#include <string>

#include "foundation/CtraceHelper.h"
#include "ui/forms/IFormComponent.h"

namespace korvadia {

bool FormGroup::check() {
    // The loop does not stop at the first error, so that further wrong parts get their marks too;
    // parts that are not required are passed over.
    int errors = 0;
    for (auto* item : _itemList)
        if (item->required) errors += checkSingleItem(*item);
    if (errors > 0) CtraceHelper::addTrace("ERROR COUNT: " + std::to_string(errors));
    return errors == 0;
}

bool FormGroup::checkSingleItem(IFormComponent& item) {
    const bool isValid = item.isValid();
    if (enableErrorHighlight && item.enableErrorHighlight) {
        if (isValid)
            item.hideErrorHighlight();
        else
            item.showErrorHighlight();
    }
    // Inverted, so that check() can add it up: true counts as 1.
    return !isValid;
}

void FormGroup::resetError() {
    for (auto* item : _itemList) item->hideErrorHighlight();
}

void FormGroup::resetAll() {
    for (auto* item : _itemList) item->reset();
}

}  // namespace korvadia
