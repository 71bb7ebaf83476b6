#pragma once

#include "messages/DialogData.h"
#include "models/inventory/RewardData.h"
#include "ui/dialogs/LayoutableDialog.h"

namespace korvadia {

class PowerIcon;

struct RewardDialogData : DialogData {
    explicit RewardDialogData(Ref<RewardData> rewardData) : rewardData(std::move(rewardData)) {}
    Ref<LayoutableDialog> createDialog() const override;

    const Ref<RewardData> rewardData;
    Callable<Point> use;  // called with the icon's place after the dialog has closed, as a question may follow
    Callable<> onGone;    // whatever has closed the dialog
};

// Shows what the mystery box contains. If the reward is stored or discarded, the dialog stays open until it has flown
// away.
class RewardDialog : public LayoutableDialog {
public:
    static constexpr EventId<> USE{"USE"}, STASH{"STASH"}, TRASH{"TRASH"};

    RewardDialogData& getDialogData() const { return static_cast<RewardDialogData&>(*_dialogData); }
    const RewardData& get_rewardData() const { return *getDialogData().rewardData; }
    Point get_iconCenterPointGlobal() const;  // the icon's upper left corner

private:
    void createComponents() override;

    PowerIcon* _icon = nullptr;
};

}  // namespace korvadia
