/*
 * Keeps the look of the web site events in one constant table and finds rows in it, either by
 * event type or by welcome screen and skin. Both lookups go through the table from the top and
 * give the first row that fits, so the order of the rows decides. A row that names a skin has to
 * stand above the row of the same screen with an empty skin, which would otherwise hide it. The
 * rows are static, so a returned reference stays valid while the program runs.
 */
#include "screens/events/CollectionSkins.h"

#include <algorithm>

#include "foundation/texts/Underscore.h"
#include "models/happenings/DataHappeningsFactory.h"

namespace korvadia {

using EventTypes = DataHappeningsFactory;

// clang-format off
static constexpr CollectionSkin SKINS[] = {
    {EventTypes::LARGE_ICON_BENEFIT_TYPE_CAMPAIGN, "", "CampaignWelcomeScreen", "event_campaign_banner",
     {_id("The Great Campaign"),
      _id("The generals have called you to their table, %1s!<br/><br/><b>%2s</b> has begun. Lead your army from battle to battle, and win what its enemies guard.<br/><br/>The campaign is fought on the web site:<br/>%3s")}},
    {EventTypes::LARGE_ICON_BENEFIT_TYPE_CRAFTING, "", "CraftingWelcomeScreen", "event_crafting_banner",
     {_id("Demeter's Kitchen"),
      _id("Something smells good, %1s!<br/><br/><b>%2s</b> has opened its doors. Whenever you build, research or recruit, you find ingredients: honey, figs, herbs and more.<br/><br/>Turn them into dishes with wonderful powers on the web site:<br/>%3s")}},
    {EventTypes::LARGE_ICON_BENEFIT_TYPE_GRID, "", "GridEventWelcomeScreen", "event_grid_banner",
     {_id("The Torn Treasure Map"),
      _id("An old sailor has left you a secret, %1s!<br/><br/><b>%2s</b> lies scattered over your lands. Whenever you build, research or recruit, you find pieces of it.<br/><br/>Put them together and dig for the treasure on the web site:<br/>%3s")}},
    {EventTypes::LARGE_ICON_BENEFIT_TYPE_MISSIONS, "", "MissionsWelcomeScreen", "event_missions_banner",
     {_id("The Call to Arms"),
      _id("A crowd has gathered at the noticeboard, %1s!<br/><br/><b>%2s</b> brings volunteers from all over Greece. Whenever you build, research or recruit, some of them join you.<br/><br/>Send them on missions on the web site:<br/>%3s")}},
    {EventTypes::LARGE_ICON_BENEFIT_TYPE_ROTA, "", "RotaEventWelcomeScreen", "event_rota_banner",
     {_id("The Wheel of Tyche"),
      _id("Fortune smiles at you, %1s!<br/><br/><b>%2s</b> turns on the market square. Whenever you build, research or recruit, you find coins of the goddess.<br/><br/>Spend them on a turn of the wheel on the web site:<br/>%3s")}},
    {EventTypes::LARGE_ICON_BENEFIT_TYPE_TURN_OVER_TOKEN, "turn_over_tokens_assassins", "TurnOverTokenWelcomeScreen", "banner_interstitial_assassins",
     {_id("The Night of the Assassins"),
      _id("Keep your doors locked, %1s!<br/><br/><b>%2s</b> has fallen, and hooded figures move over the roofs. Turn over their tokens to learn whom they serve, and take their reward.<br/><br/>They await you on the web site:<br/>%3s")}},
    {EventTypes::LARGE_ICON_BENEFIT_TYPE_TURN_OVER_TOKEN, "", "TurnOverTokenWelcomeScreen", "banner_interstitial_slingers",
     {_id("The Slingers' Contest"),
      _id("Watch your head, %1s!<br/><br/><b>%2s</b> has begun on the coast, and every stone that hits turns over a token. Find the pairs, and take the reward.<br/><br/>The slingers await you on the web site:<br/>%3s")}},
};
// clang-format on

const CollectionSkin& CollectionSkin::ofType(std::string_view type) {
    // Compares the type alone. Two rows share the type TURN_OVER_TOKEN, so a search for it gives
    // the upper one, with the assassins, whatever skin is in use. The caller has to pass a type
    // from the table, as the hit is dereferenced directly.
    return *std::ranges::find(SKINS, type, &CollectionSkin::type);
}

const CollectionSkin& CollectionSkin::ofWelcome(std::string_view screenId, std::string_view skin) {
    return *std::ranges::find_if(SKINS, [&](const CollectionSkin& look) {
        // An empty skin in a row accepts whatever the caller passes. For
        // TurnOverTokenWelcomeScreen, "turn_over_tokens_assassins" stops at the row of the
        // assassins, while another name passes it and ends at the slingers. Each screen id in the
        // table has a row with an empty skin, so only the id must be known here.
        return look.welcomeScreen == screenId && (look.skin.empty() || look.skin == skin);
    });
}

}  // namespace korvadia
