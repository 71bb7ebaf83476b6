#include "messages/ViewStates.h"
#include "models/commands/IngameCommandData.h"
#include "models/villages/FarmAssistantData.h"
#include "ui/BaseMediator.h"
#include "ui/Kit.h"
#include "ui/navigation/NotBuildYetContent.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

// The advisors' overviews of all towns, which open from the menu and the alarm. If the player hasn't hired an advisor,
// that tab describes what the advisor does.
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
