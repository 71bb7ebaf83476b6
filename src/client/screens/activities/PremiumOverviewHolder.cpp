#include "messages/ViewStates.h"
#include "models/commands/IngameCommandData.h"
#include "models/villages/FarmAssistantData.h"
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
        addTabbarScreen(Command::OVERVIEW_SCREEN, _gettext("Commands"),
                        of(ViewStates::ACTIVITIES, Command::OVERVIEW_SCREEN));
        addTabbarScreen(FarmAssistantIslandData::CITIES_SCREEN, _gettext("Farming village overview"),
                        of(ViewStates::FARMTOWN, FarmAssistantIslandData::CITIES_SCREEN));
        for (const char* id : {Command::STANDARD_DETAIL_SCREEN, Command::TAKEOVER_DETAIL_SCREEN})
            addDetailScreen(id, Command::OVERVIEW_SCREEN, true, of(ViewStates::ACTIVITIES, id));
    }

    static Factory<DisplayObject> of(std::string_view holder, std::string_view screenId) {
        return NotBuildYetContent::unlessThereIs({ScreenRow::HOLDER_SCREEN, screenId, holder});
    }
};

void wirePremiumOverviewHolder(Wiring& wiring) {
    wiring.holder<PremiumOverviewHolder, BaseMediator<PremiumOverviewHolder>>(ViewStates::PREMIUM_OVERVIEWS);
}

}  // namespace korvadia
