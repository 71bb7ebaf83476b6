#include "messages/ViewStates.h"
#include "models/commands/IngameCommandData.h"
#include "ui/BaseMediator.h"
#include "ui/Kit.h"
#include "ui/navigation/NotBuildYetContent.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

// What advisors show of all towns, behind the menu's tile and the alarm. Without its advisor a tab tells of him.
class PremiumOverviewHolder : public BaseScreenHolder {
    void preinitialize() override {
        using Command = IngameCommandData;
        _headerTitle = _gettext("Overviews");
        addTabbarScreen(Command::OVERVIEW_SCREEN, _gettext("Commands"), ofActivities(Command::OVERVIEW_SCREEN));
        for (const char* id : {Command::STANDARD_DETAIL_SCREEN, Command::TAKEOVER_DETAIL_SCREEN})
            addDetailScreen(id, Command::OVERVIEW_SCREEN, true, ofActivities(id));
    }

    static Factory<DisplayObject> ofActivities(std::string_view screenId) {
        return NotBuildYetContent::unlessThereIs({ScreenRow::HOLDER_SCREEN, screenId, ViewStates::ACTIVITIES});
    }
};

class PremiumOverviewHolderMediator : public BaseMediator<PremiumOverviewHolder> {
    void preRegister() override {
        displayLoadingUiSignal->dispatch(false);  // of the screen before: without the curator nothing is asked for
        BaseMediator::preRegister();
    }
};

void wirePremiumOverviewHolder(Wiring& wiring) {
    wiring.holder<PremiumOverviewHolder, PremiumOverviewHolderMediator>(ViewStates::PREMIUM_OVERVIEWS);
}

}  // namespace korvadia
