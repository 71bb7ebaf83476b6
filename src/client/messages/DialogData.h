#pragma once

#include <functional>
#include <string>

#include "core/Callable.h"

namespace korvadia {

class LayoutableDialog;

// What a dialog shows, and what the player's answer runs. One record is shared by all who handle the dialog.
struct DialogData : Counted {
    DialogData() = default;
    DialogData(std::string headline, std::string copytext, Callable<> callback = {})
        : headline(std::move(headline)), copytext(std::move(copytext)), callback(std::move(callback)) {}

    virtual Ref<LayoutableDialog> createDialog() const;  // the view that shows it
    virtual void confirm() const { callback(); }
    // For a dialog that will never be answered.
    virtual void dispose() { callback = cancelCallback = {}; }

    // Whether there still is what it asks about. It closes without an answer when that has gone, and when the owner of
    // its callback has.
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
