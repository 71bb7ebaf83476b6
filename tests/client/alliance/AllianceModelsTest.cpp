/*
 * Checks the alliance models with answers made by hand: a test gives an order, then hands over the
 * replies in the sequence in which the client asks. Changes pushed by the server can be put in
 * between, so replies that come late or are refused can be tested too. The results are read from
 * the models or from the calls that were sent. The tests of the log and of names also feed JSON
 * straight to the value objects.
 */
#include "models/alliance/AllianceConstants.h"
#include "models/alliance/AllianceFinderModel.h"
#include "models/alliance/AllianceModel.h"
#include "models/alliance/AlliancePactsModel.h"
#include "models/alliance/AllianceSignalMaps.h"
#include "models/forum/AllianceForumPageLoader.h"
#include "models/mail/ConversationHeader.h"
#include "models/player/Ranking.h"
#include "support/ToldWorld.h"

namespace korvadia {
namespace {

using testing::ElementsAre;

class AllianceModels : public ToldWorld {
protected:
    AllianceModel& alliance = get<AllianceModel>();
    AlliancePactsModel& pacts = get<AlliancePactsModel>();
};

TEST_F(AllianceModels, AJoinKeepsThePartnersOfItsAnswerAndALoadTakesAllOthersOut) {
    enter(R"({"player":{"id":7,"alliance_id":null},"partners":[],"enemies":[]})");
    get<UpdateAllianceInformationSignal>().add(&ear, &Ear::hear);
    alliance.joinAlliance(3);
    // the change arrives before the order's own answer
    change("Player", R"({"alliance_id":3,"alliance_rights":{"invite":true}})");
    answer(R"({"partners":[4,5],"enemies":[9]})");
    EXPECT_THAT(pacts.get_partners(), ElementsAre(4, 5));
    EXPECT_TRUE(alliance.get_rights().invite);

    // The player's alliance may be either side of a pact.
    ear.times = 0;
    // This answers the load of the pacts that follows the change of alliance. Seen from alliance
    // 3, the partner is the other side: 4 in the first pact, 6 in the second; 5, known from the
    // join alone, drops out. Invitation 6 comes from alliance 8 and is a request, 5 was sent by 3
    // itself. The listener must hear of the whole load once.
    answer(
        R"({"has_rights":true,"pacts":[{"id":1,"alliance_id":3,"invitee_id":4},{"id":2,"alliance_id":6,"invitee_id":3}],
        "enemies":[],"invitations":[{"id":5,"inviter_id":3,"invitee_id":8},{"id":6,"inviter_id":8,"invitee_id":3}]})");
    EXPECT_THAT(pacts.get_partners(), ElementsAre(4, 6));
    EXPECT_TRUE(pacts.get_enemies().empty());
    EXPECT_EQ(ear.times, 1);
    EXPECT_EQ(pacts.get_pacts().requestList.at(0)->id, 6);
    EXPECT_EQ(pacts.get_pacts().inviteeList.at(0)->id, 5);

    pacts.cancelPact(pacts.get_pacts().existingPacts[1]);
    answer("null");
    EXPECT_THAT(pacts.get_partners(), ElementsAre(4));
}

TEST_F(AllianceModels, AProfileIsShownBeforeItsEmblemAndOnlyTheLatestProfileGetsAnEmblem) {
    enter(R"({"player":{"id":7}})");
    std::vector<int> shown;
    get<AllianceSignalMap>().add(AllianceSignalMap::ON_GET_ALLIANCE_PROFILE_DATA_SUCCESS, &ear,
                                 [&](const Ref<AllianceProfileVO>& profile) { shown.push_back(profile->allianceId); });
    alliance.getAllianceProfile(1);
    answer(R"({"alliance":{"id":1},"alliance_image":true})");
    alliance.getAllianceProfile(2);
    answer(R"({"alliance":{"id":2}})");
    while (!http.open.empty()) http.answer({404, "", ""});
    // The image requests have failed by now; the time that passes would let a late second report
    // of a profile show up in the list.
    loop.advance(1000);
    EXPECT_THAT(shown, ElementsAre(1, 2));
}

TEST_F(AllianceModels, RightsAreThoseOfTheCopyOnceTheServerHasSavedThem) {
    enter(R"({"player":{"id":7,"alliance_id":3}})");
    const auto members = [](const std::string& mayInvite) {
        return R"({"is_leader":true,"right_details":{"leader":1,"invite":1},"rights":[
            {"player_id":7,"title":"King","leader":true,"invite":)" +
               mayInvite + R"(},{"player_id":8,"title":"","invite":true}]})";
    };
    alliance.updateMembersData();
    answer(members("true"));
    const auto own = alliance.get_members()->memberVOCurrentPlayer->copy();
    // The order follows right_details, so index 1 is invite. The change is made to a copy, as the
    // model must show the old rights until the server has saved.
    own->rightVOList[1]->selected = false;
    takeCalls();

    alliance.updateMembers(own);
    // updateMembers asks for the current members before it sends the order. So this answers the
    // question, and the refusal meets the order.
    answer(members("true"));
    refuse("no");
    EXPECT_TRUE(alliance.get_members()->memberVOCurrentPlayer->rightVOList[1]->selected);
    alliance.updateMembers(own);
    answer("null");  // the answer to the question what has become of the first order
    answer(members("true"));
    answer("[]");
    EXPECT_FALSE(alliance.get_members()->memberVOList[0]->rightVOList[1]->selected);
    alliance.updateMembers(alliance.get_members()->memberVOList[1]);
    answer(members("false"));
    // The order lists granted rights and leaves out the others, hence no invite for 7.
    // IsSupersetOf needs a call of its own for each entry, so ownOnly twice stands for the refused
    // order and its repetition.
    const std::string ownOnly = R"(ApiAlliance.updateMembers {"titles":{"7":"King"},"rights":{"7":{"leader":1}}})";
    EXPECT_THAT(takeCalls(), testing::IsSupersetOf({ownOnly, ownOnly,
                                                    std::string(R"(ApiAlliance.updateMembers {"titles":{"7":"King",)"
                                                                R"("8":""},"rights":{"7":{"leader":1},)"
                                                                R"("8":{"invite":1}}})")}));
}

TEST_F(AllianceModels, AnInvitationAndAnApplicationMayShareAnId) {
    enter(R"({"player":{"id":7}})");
    auto& finder = get<AllianceFinderModel>();
    finder.getRecruitmentData();
    answer(R"({"invitations":[{"id":4,"updated_at":10,"name":"Delos"}],
        "applications":[{"id":null,"invitation_id":4,"updated_at":20,"alliance_name":"Delphi"}]})");
    // The newer one comes first: 20 for the application against 10 for the invitation. The
    // application has no id of its own and goes by invitation_id 4, so rejecting invitation 4 must
    // also look at the kind, or both would go.
    EXPECT_EQ(finder.get_recruitments()[0]->allianceName, "Delphi");
    finder.rejectInvitation(4);
    answer("null");
    ASSERT_EQ(finder.get_recruitments().size(), 1u);
    EXPECT_TRUE(finder.get_recruitments()[0]->isApplication);
}

TEST_F(AllianceModels, TheLogLeavesOutWhatARecordLacks) {
    const auto read = [](const std::string& entry, AllianceOverviewLogEntryCollection::Type type) {
        const auto log = AllianceOverviewLogEntryCollection::parse(
            type, JsonValue::parse(R"({"log_entries":[{"event_at":1,)" + entry + "}]}"));
        const std::string text = readMarkup(log->entries.at(0)->text.get_source(), make<TextFormat>()).text;
        // Keeps the first sentence with its full stop. If no full stop with a blank is found, npos
        // + 1 wraps to 0 and the text is empty, which fails the comparison.
        return text.substr(0, text.find(". ") + 1);
    };
    using Log = AllianceOverviewLogEntryCollection;
    EXPECT_EQ(read(R"("type":"kick","actor_name":"<b>","other_name":"A&B")", Log::TYPE_EVENTS), "<b> kicked A&B.");
    const std::string loss = R"("type":"loose_town","player_name":"Ajax","alliance_name":"Delos")";
    EXPECT_EQ(read(loss, Log::TYPE_CONQUESTS), "Ajax from the alliance Delos has lost a city.");
    EXPECT_EQ(read(loss + R"(,"town_name":"Troy")", Log::TYPE_CONQUESTS),
              "Ajax from the alliance Delos has lost the city of Troy.");
    EXPECT_EQ(read(loss + R"(,"town_name":"Troy","other_player_name":"Hektor")", Log::TYPE_CONQUESTS),
              "Ajax from the alliance Delos has lost the city of Troy to Hektor.");
    const std::string refusal = R"("type":"reject","player_name":"Ajax","alliance_name":"Delos")";
    EXPECT_EQ(read(refusal, Log::TYPE_PACT_EVENTS), "Ajax rejected the pact invitation from Delos.");
    EXPECT_EQ(read(refusal + R"(,"other_alliance_name":"")", Log::TYPE_PACT_EVENTS),
              "Ajax has rejected the pact invitation from  on behalf of Delos.");
}

TEST_F(AllianceModels, ANameStandsInOneLine) {
    // The raw string keeps the escapes for the JSON parser. It starts inside a key, so that actor_
    // or thread_ can be put in front, and it closes the object at its end. The line feed, the
    // carriage return and the line separator give one blank each, so there are two between ni and
    // ska.
    const std::string named = R"(name":"Ky\nni\r\u2028ska"})", name = "Ky ni  ska";
    alliance.updateMembersData();
    answer(R"({"rights":[{")" + named + "]}");
    EXPECT_EQ(alliance.get_members()->memberVOList.at(0)->name, name);

    const auto profile = JsonValue::parse(R"({"alliance":{},"alliance_members":[{")" + named + "]}");
    EXPECT_EQ(AllianceProfileVO(profile).members.at(0)->name, name);
    EXPECT_EQ(RankVO(JsonValue::parse("{\"" + named), Ranking::PLAYERS, 1).playerName, name);
    EXPECT_EQ(ConversationHeader(JsonValue::parse("{\"partner_id\":5,\"" + named)).senderName, name);

    using Log = AllianceOverviewLogEntryCollection;
    const auto log = JsonValue::parse(R"({"log_entries":[{"type":"join","actor_)" + named + "]}");
    EXPECT_EQ(Log::parse(Log::TYPE_EVENTS, log)->entries.at(0)->actorName, name);

    // The first use closes the entry 0 of player_infos, the second the whole object. The record
    // names no poster, so the name comes from that entry.
    const auto forum = JsonValue::parse(R"({"player_infos":{"0":{")" + named + R"(},"thread_)" + named);
    AllianceForumThreadDetailData thread;
    thread.update(forum, AllianceForumPage(forum, "threads", AllianceForumBaseData()));
    EXPECT_EQ(thread.title, name);
    EXPECT_EQ(thread.originalPosterName, name);
}

}  // namespace
}  // namespace korvadia
