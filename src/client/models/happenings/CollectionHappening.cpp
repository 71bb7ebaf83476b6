/*
 * Describes six kinds of event in one table, KINDS, and serves them all with one class.
 * wireCollectionHappenings enters that class in DataHappeningsFactory under the type of each row.
 * An event made there is then given its type, by which kind() finds the row again for the icon,
 * the timer and the welcome screen. A row added to the table is thus both wired and found.
 */
#include <algorithm>

#include "foundation/Wiring.h"
#include "messages/ViewStates.h"
#include "models/buildings/BuildingsModel.h"
#include "models/happenings/DataHappeningsFactory.h"

namespace korvadia {

namespace {

using Types = DataHappeningsFactory;

constexpr struct CollectionKind {
    std::string_view type, icon;
    bool hasIconTimer;
    NavigationPath welcomeScreen;
    std::string_view welcomeKey;
} KINDS[] = {
    {Types::LARGE_ICON_BENEFIT_TYPE_CAMPAIGN, "event_campaign_icon", true, ViewStates::CAMPAIGN_WELCOME_SCREEN,
     "CAMPAIGN_WELCOME"},
    {Types::LARGE_ICON_BENEFIT_TYPE_CRAFTING, "event_crafting_icon", false, ViewStates::CRAFTING_WELCOME_SCREEN,
     "CRAFTING_WELCOME"},
    {Types::LARGE_ICON_BENEFIT_TYPE_GRID, "event_grid_icon", false, ViewStates::GRID_EVENT_WELCOME_SCREEN,
     "GRID_EVENT_WELCOME"},
    {Types::LARGE_ICON_BENEFIT_TYPE_MISSIONS, "event_missions_icon", false, ViewStates::MISSIONS_WELCOME_SCREEN,
     "MISSIONS_WELCOME"},
    {Types::LARGE_ICON_BENEFIT_TYPE_ROTA, "event_rota_icon", false, ViewStates::ROTA_EVENT_WELCOME_SCREEN,
     "ROTA_EVENT_WELCOME"},
    {Types::LARGE_ICON_BENEFIT_TYPE_TURN_OVER_TOKEN, "event_tokens_icon", true,
     ViewStates::TURN_OVER_TOKEN_WELCOME_SCREEN, "TURN_OVER_TOKEN_WELCOME"},
};

}  // namespace

// An event whose items the player finds while he plays.
class CollectionHappening : public BaseLargeIconHappening {
public:
    bool isPlayerEligibleForHappening() const override {
        return _buildings->hasBuildingWithMinLevelInOneOfHisTowns("main", 3);
    }
    bool hasIconTimer() const override { return kind().hasIconTimer; }
    Ref<ISidebarIconDisplayable> get_iconTextureVo() const override {
        // For the type "rota" the name is "event_rota_icon", from which IconTextureVo derives
        // "event_rota_icon_pressed" and "event_rota_icon_glow".
        return make<IconTextureVo>(std::string(kind().icon));
    }

protected:
    ScreenRow::Key getWelcomeScreenId() const override { return kind().welcomeScreen; }
    std::string_view getWelcomeKey() const override { return kind().welcomeKey; }

private:
    // Counts on type being that of a row, since the result of the search is dereferenced at once.
    // HappeningModel::parseHappening sets type after the event is made, so nothing that goes
    // through kind() may be called before that, such as in a constructor.
    const CollectionKind& kind() const { return *std::ranges::find(KINDS, type, &CollectionKind::type); }

    Inject<BuildingsModel> _buildings;
};

void wireCollectionHappenings(Wiring& wiring) {
    wiring.entry<DataHappeningsFactory>([](DataHappeningsFactory& factory) {
        for (const auto& kind : KINDS) factory.add(kind.type, classOf<CollectionHappening>);
    });
}

}  // namespace korvadia
