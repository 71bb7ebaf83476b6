#pragma once

#include "messages/DialogData.h"

namespace korvadia {

// A dialog that asks what to look up in a ranking: a name or a rank, perhaps in one ocean.
struct SearchDialogData : DialogData {
    SearchDialogData(std::string headline, std::string copytext, int oceanId = -1)
        : DialogData(std::move(headline), std::move(copytext)), oceanId(oceanId) {}
    Ref<LayoutableDialog> createDialog() const override;
    void confirm() const override { searchCallback(name, rank, oceanId); }

    std::string searchDescriptionText;  // the label of the field for a name
    bool isShowingNameSearch = true;
    Callable<std::string, int, int> searchCallback;  // replaces DialogData::callback

    // Written by the dialog.
    std::string name;
    int rank = 0;
    int oceanId;  // at first -1: the dialog asks for no ocean; in the answer -1: all oceans
};

}  // namespace korvadia
