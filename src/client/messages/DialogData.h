#pragma once

#include <functional>
#include <string>

#include "core/Callable.h"

namespace korvadia {

class LayoutableDialog;

// What a dialog shows, and what the player's answer runs. All who handle the dialog share one record.
struct DialogData : Counted {
    DialogData() = default;
    DialogData(std::string headline, std::string copytext, Callable<> callback = {})
        : headline(std::move(headline)), copytext(std::move(copytext)), callback(std::move(callback)) {}

    virtual Ref<LayoutableDialog> createDialog() const;  // makes the view that shows the dialog
    virtual void confirm() const { callback(); }
    // For a dialog that will never be answered.
    virtual void dispose() { callback = cancelCallback = {}; }

    // Whether the subject of the question still exists. If not, or if the owner of the callback has ended, the dialog
    // closes without an answer. Before the callback runs, the latest news are fetched, and it has to hold then, too:
    // see `CheckedOrders`.
    std::function<bool()> isDue;

    std::string headline;
    std::string copytext;
    Callable<> callback;
    Callable<> cancelCallback;
    std::string confirmText;  // empty: the dialog's own
    std::string cancelText;
    bool isConfirmShown = true;
    bool isCancelShown = true;
};

}  // namespace korvadia
