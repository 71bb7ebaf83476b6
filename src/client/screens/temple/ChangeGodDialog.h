#pragma once

#include "models/gods/God.h"
#include "ui/Kit.h"
#include "ui/dialogs/LayoutableDialog.h"

namespace korvadia {

struct ChangeGodDialogData : DialogData {
    using DialogData::DialogData;
    Ref<LayoutableDialog> createDialog() const override;

    Ref<God> god;         // the new god
    bool hasGod = false;  // whether the town has a god already
};

// Asks before a town chooses a god, and lists what the town loses with its old god.
class ChangeGodDialog : public LayoutableDialog {
public:
    using Units = std::vector<Ref<AUnitVo>>;
    static constexpr EventId<Ref<DialogData>> OK{"OK"};
    static constexpr EventId<> CANCEL{"CANCEL"};
    static constexpr int BASE_PADDING = 20, BASE_GAP = 20;

    ChangeGodDialogData& getDialogData() const { return static_cast<ChangeGodDialogData&>(*_dialogData); }
    void setMyths(const Units& inTown, const Units& outside);  // the mythical units that would be lost, by their totals

private:
    void createComponents() override;
    bool confirm() override {
        bubble(OK, _dialogData);
        return true;
    }
    void addMyths(const std::string& title, const Units& units);

    Label* _description = nullptr;
    LayoutGroup* _myths = nullptr;
};

}  // namespace korvadia
