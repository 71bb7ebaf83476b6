#pragma once

#include <vector>

#include "core/Signal.h"
#include "messages/DialogData.h"

namespace korvadia {

struct ButtonData {
    std::string label;
    Callable<> action;
    std::string styleName;
};

// A dialog with any number of buttons.
struct FlexibleDialogData : DialogData {
    using DialogData::DialogData;
    void dispose() override {
        DialogData::dispose();
        buttonList.clear();
        closeButtonAction = {};
    }

    std::vector<ButtonData> buttonList;
    bool isButtonListVertical = false;
    Callable<> closeButtonAction;
};

// Offers a defeated player to go on in a quieter world.
struct CasualWorldDialogData : DialogData {
    using DialogData::DialogData;
    Ref<LayoutableDialog> createDialog() const override;
    std::string additionalDescription;
};

}  // namespace korvadia
