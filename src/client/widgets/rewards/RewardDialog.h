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
    Callable<Point> use;  // after it has closed, as a question may have to follow: where its icon was
    Callable<> onGone;    // whatever has closed the dialog
};

// What the mystery box holds. It stays open until a reward that is stored or discarded has flown.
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
