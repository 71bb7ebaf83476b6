/*
 * Shows campaigns to the players and records how each player has answered. Campaigns without an
 * answer from the player go out in two ways, with the initial data and as notices when the client
 * reads them; both use eachOpen(), so they agree on what is open. Accepting and rejecting share
 * answer(), which notes the answer in the campaign's row and thereby closes the offer for that
 * player alone.
 */
#include "practice/Feature.h"

// Offers that open by themselves. They are rows of the table "campaigns" with the members of "campaign_data":
//     {"content_display_points": ["enter_academy"], "call_to_action": {"type": "inventory"},
//      "start_in": -60, "end_in": 600}
// Without "content" the offer has a picture for each device. "answers" has the players' answers by their ids.
namespace korvadia::practice {
namespace {

// "content" maps a device to a file name: {"phone": "a.webp"} becomes the address followed by
// "/a.webp". Only the devices named there get a picture then; the two default names aren't mixed
// in.
Record pictures(const std::string& address, const Record& campaign) {
    const json::value* const content = campaign.if_contains("content");
    if (!content) return {{"phone", address + "/offer_phone.webp"}, {"tablet", address + "/offer_tablet.webp"}};
    Record all;
    for (const auto& [device, picture] : content->as_object())
        all[device] = address + "/" + picture.as_string().c_str();
    return all;
}

// The "content_display_points" are required, since at() throws without them. Other members have a
// fallback: the content id is the campaign's own id, and without a "call_to_action" the type is
// "none" and the value empty.
Record campaignRecord(const Visit& visit, Id id, const Record& campaign) {
    const json::value* const action = campaign.if_contains("call_to_action");
    return {{"id", id},
            {"campaign_data",
             {{"campaign_id", std::to_string(id)},
              {"priority", whole(campaign, "priority")},
              {"start_date", whole(campaign, "start_at")},
              {"end_date", whole(campaign, "end_at")},
              {"item_name", text(campaign, "item_name")},
              {"content_id", whole(campaign, "content_id", id)},
              {"content_display_points", campaign.at("content_display_points")},
              {"channel", text(campaign, "channel", "interstitial")},
              {"accept_on_view", flag(campaign, "accept_on_view")},
              {"additional_data", nullptr},
              {"content", pictures(visit.realm.address(visit.world.id()) + "/pictures", campaign)},
              {"call_to_action",
               {{"type", action ? text(action->as_object(), "type") : "none"},
                {"value", action ? text(action->as_object(), "value") : ""}}}}}};
}

// Leaves out only what the player has answered. Start and end aren't checked here; they go out
// with the record, and answer() checks them.
void eachOpen(const Visit& visit, const std::function<void(Id id, Record record)>& tell) {
    for (auto& [id, campaign] : visit.world.table("campaigns"))
        if (!part(campaign, "answers").contains(std::to_string(visit.playerId())))
            tell(id, campaignRecord(visit, id, campaign));
}

void campaignData(const Visit& visit, Record& data) {
    json::array& campaigns = list(data, "crm_campaigns");
    eachOpen(visit, [&](Id, Record record) { campaigns.push_back(std::move(record)); });
}

// The campaigns travel as notices, so the reply itself is null.
json::value readCampaigns(const Visit& visit) {
    eachOpen(visit, [&](Id id, Record record) {
        visit.world.changed(visit.playerId(), "CrmCampaign", id, std::move(record));
    });
    return nullptr;
}

// Only the player's first answer counts, and a repeated one gets the same reply.
json::value answer(const Visit& visit, const char* given) {
    const Id id = whole(visit.params, "model_id");
    Record* const campaign = visit.world.find("campaigns", id);
    // The client names the campaign twice, as a number and as text, and both must agree: 7 goes
    // with "7".
    if (!campaign || text(visit.params, "target_id") != std::to_string(id)) throw Refusal("This offer does not exist.");
    Record& answers = part(*campaign, "answers");
    const std::string player = std::to_string(visit.playerId());
    if (!answers.contains(player)) {
        // The time is checked only for a first answer, so a repeated one still gets its reply
        // after the end. The start belongs to the offer and the end doesn't: with 1000 to 1600, an
        // answer at 1000 counts and one at 1600 is refused.
        const Seconds now = visit.world.now();
        if (now < whole(*campaign, "start_at") || now >= whole(*campaign, "end_at"))
            throw Refusal("This offer is over.");
        answers[player] = given;
    }
    // Sent for a repeated answer too, so that a client still showing the offer drops it.
    visit.world.gone(visit.playerId(), "CrmCampaign", id);
    return nullptr;
}

json::value accept(const Visit& visit) { return answer(visit, "accepted"); }
json::value reject(const Visit& visit) { return answer(visit, "rejected"); }

const Call<Visit> campaignCalls[] = {
    {"ApiCrmCampaigns.read", "", "", readCampaigns, {.version = 3, .townless = true}},
    {"ApiCrm.accept",
     "event_id:text=crm_campaign, target_id:text, model_id:int, device_size:text=phone|tablet, display_points:text",
     "",
     accept,
     {.version = 2, .townless = true}},
    {"ApiCrm.reject", "event_id:text=crm_campaign, target_id:text, model_id:int", "", reject, {.townless = true}},
};

}  // namespace

extern const Feature campaignFeature{.calls = campaignCalls, .initialData = campaignData};

}  // namespace korvadia::practice
