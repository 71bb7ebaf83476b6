/*
 * Presents the contest as an event with a sidebar icon, adds its welcome and end pages, and
 * registers them with their factories. Both need a player who passes mayTakePart, and a known
 * skin. The event accepts only its own skin, while a page can fall back on the one from
 * KorvathlonSkinDataFactory. A page's id and navigation use that skin directly, so eligibility has
 * to be checked first.
 */
#include "foundation/Wiring.h"
#include "messages/LogErrorSignals.h"
#include "messages/ViewStates.h"
#include "models/buildings/BuildingsModel.h"
#include "models/contest/KorvathlonPageTarget.h"
#include "models/contest/KorvathlonSkinData.h"
#include "models/happenings/DataHappeningsFactory.h"
#include "models/happenings/InfoPageModel.h"

namespace korvadia {

// One town with the building "main" at level 3 is enough; several towns at level 2 are not.
static bool mayTakePart(const BuildingsModel& buildings) {
    return buildings.hasBuildingWithMinLevelInOneOfHisTowns("main", 3);
}

// The contest as an event. It never starts in a skin that the game doesn't know.
class KorvathlonHappening : public BaseLargeIconHappening {
public:
    void initialize() override {
        BaseLargeIconHappening::initialize();
        // An unknown skin is only logged here; isPlayerEligibleForHappening() is what then keeps
        // the event from the player.
        if (!KorvathlonSkinData::find(skin)) _log->logMessage("The contest has an unknown skin: " + skin);
    }
    bool isPlayerEligibleForHappening() const override {
        return KorvathlonSkinData::find(skin) && mayTakePart(*_buildings);
    }
    bool hasIconTimer() const override { return false; }
    Ref<ISidebarIconDisplayable> get_iconTextureVo() const override {
        const auto* const known = KorvathlonSkinData::find(skin);
        return known ? make<IconTextureVo>(known->getTexture("icon")) : nullptr;
    }
    Ref<INavigationObject> get_happeningNatigationTarget() const override {
        return make<NavigationChain>(ViewStates::KORVATHLON_TAB_SCREEN);
    }

private:
    Inject<BuildingsModel> _buildings;
    Inject<LogErrorSignals> _log;
};

// The page that greets the player, and the one that tells him how the contest has ended.
class KorvathlonInfoPage : public BaseInfoPage {
    // One class serves both page types, and this test picks the texture and the screen.
    bool isWelcome() const { return type == DataInfoPageFactory::KORVATHLON_WELCOME; }

    // `skin` may belong to another event, which ran at the login. Then the contest's own skin is taken.
    const KorvathlonSkinData* skinData() const {
        const auto* const own = KorvathlonSkinData::find(skin);
        return own ? own : _skins->find();
    }
    // skinData() can still be null after the fallback, and then the page is not offered.
    bool isPlayerEligibleForHappening() const override { return skinData() && mayTakePart(*_buildings); }
    std::string getUniqueStorageId() const override {
        // The id comes from the skin and the page type, so the welcome and end pages are stored
        // apart.
        return skinData()->getTexture(isWelcome() ? "welcome_info_page" : "end_info_page");
    }
    void showInfoPage() override {
        _navigate->dispatch(make<NavigationChain>(
            isWelcome() ? ViewStates::KORVATHLON_WELCOME_SCREEN : ViewStates::KORVATHLON_END_SCREEN,
            make<KorvathlonPageTarget>(std::string(skinData()->id))));
    }

    Inject<BuildingsModel> _buildings;
    Inject<KorvathlonSkinDataFactory> _skins;
    Inject<NavigationSignal> _navigate;
};

void wireKorvathlonHappening(Wiring& wiring) {
    wiring.entry<DataHappeningsFactory>([](DataHappeningsFactory& kinds) {
        kinds.add(DataHappeningsFactory::LARGE_ICON_BENEFIT_TYPE_KORVATHLON, classOf<KorvathlonHappening>);
    });
    wiring.entry<DataInfoPageFactory>([](DataInfoPageFactory& kinds) {
        // Both types must be registered, since the class tells them apart only by `type`.
        kinds.add(DataInfoPageFactory::KORVATHLON_WELCOME, classOf<KorvathlonInfoPage>);
        kinds.add(DataInfoPageFactory::KORVATHLON_END_INTERSTITIAL, classOf<KorvathlonInfoPage>);
    });
}

}  // namespace korvadia
