/*
 * Lists the events by which the alliance models report results, one signal map per model. The type
 * in each EventId is the payload a listener receives; EventId<> carries none, so the listener asks
 * the model for the data. Listeners can do so at once, because the models store the new state
 * before they dispatch.
 */
#pragma once

#include "core/SignalMap.h"
#include "models/alliance/AllianceLog.h"
#include "models/alliance/AllianceProfileVO.h"

namespace korvadia {

// The results of questions and orders. The model already holds the new data when it raises these.
class AllianceSignalMap : public ASignalMap {
public:
    using Section = Ref<AllianceOverviewLogEntryCollection>;

    // The payload is a reference to the vector, so a listener that needs the sections later has to
    // copy it.
    static constexpr EventId<const std::vector<Section>&> ON_GET_OVERVIEW_DATA_SUCCESS{
        "com.dravenholt.korvadia.signal.ON_GET_OVERVIEW_DATA_SUCCESS"};
    // Brings a single section, where the overview event brings a list of them.
    static constexpr EventId<Section> ON_GET_EVENTS_DATA_SUCCESS{
        "com.dravenholt.korvadia.signal.ON_GET_EVENTS_DATA_SUCCESS"};
    static constexpr EventId<Ref<AllianceProfileVO>> ON_GET_ALLIANCE_PROFILE_DATA_SUCCESS{
        "com.dravenholt.korvadia.signal.ON_GET_ALLIANCE_PROFILE_DATA_SUCCESS"};
    static constexpr EventId<int> ON_PROFILE_REFUSED{"ON_PROFILE_REFUSED"};  // carries the alliance's id
    // Concerns the member data as a whole and has no payload; AllianceModel::get_members() holds
    // the list. The similarly named event below is about one saved member.
    static constexpr EventId<> ON_UPDATE_MEMBERS_DATA_SUCCESS{
        "com.dravenholt.korvadia.signal.ON_UPDATE_MEMBERS_DATA_SUCCESS"};
    static constexpr EventId<Ref<MemberVO>> ON_UPDATE_MEMBERS_SUCCESS{
        // carries the member as the server has saved him
        "com.dravenholt.korvadia.signal.ON_UPDATE_MEMBERS_SUCCESS"};
    static constexpr EventId<> ON_KICK_PLAYER_SUCCESS{"com.dravenholt.korvadia.signal.ON_KICK_PLAYER_SUCCESS"};
    static constexpr EventId<> ON_RECRUITMENT_DATA{"ON_RECRUITMENT_DATA"};
    static constexpr EventId<> ON_PLAYER_INVITE_SUCCESS{"com.dravenholt.korvadia.signal.ON_PLAYER_INVITE_SUCCESS"};
    static constexpr EventId<> ON_WITHDRAW_PLAYER_INVITE_SUCCESS{
        "com.dravenholt.korvadia.signal.ON_WITHDRAW_PLAYER_INVITE_SUCCESS"};
    static constexpr EventId<> ON_ACCEPT_PLAYER_APPLICATION_SUCCESS{"ON_ACCEPT_PLAYER_APPLICATION_SUCCESS"};
    static constexpr EventId<> ON_REJECT_PLAYER_APPLICATION_SUCCESS{"ON_REJECT_PLAYER_APPLICATION_SUCCESS"};
    static constexpr EventId<> ON_GET_SETTINGS_DATA_SUCCESS{
        "com.dravenholt.korvadia.signal.ON_GET_SETTINGS_DATA_SUCCESS"};
    static constexpr EventId<> ON_UPDATE_ALLIANCE_SETTINGS_SUCCESS{
        "com.dravenholt.korvadia.signal.ON_UPDATE_ALLIANCE_SETTINGS_SUCCESS"};
    // Carries the texture itself, so the listener need not look for it in a model.
    static constexpr EventId<Ref<Texture>> ON_ALLY_IMAGE_LOADED{
        "com.dravenholt.korvadia.signal.AllySignalMap.ON_ALLY_IMAGE_LOADED"};
    static constexpr EventId<> ON_CREATE_ALLIANCE_SUCCESS{"com.dravenholt.korvadia.signal.ON_CREATE_ALLIANCE_SUCCESS"};
    static constexpr EventId<> ON_LEAVE_ALLIANCE_SUCCESS{"com.dravenholt.korvadia.signal.ON_LEAVE_ALLIANCE_SUCCESS"};
    static constexpr EventId<> ON_DISSOLVE_ALLIANCE_SUCCESS{
        "com.dravenholt.korvadia.signal.ON_DISSOLVE_ALLIANCE_SUCCESS"};
};

// The results of AllianceFinderModel, for a player who looks for an alliance.
class AllianceFinderSignalMap : public ASignalMap {
public:
    // The constant and its text differ: the text ends in the singular. Anything that goes by the
    // text has to use that form.
    static constexpr EventId<const std::vector<Ref<AllianceFinderVO>>&> ON_GET_ALLIANCE_PROPOSALS{
        "com.dravenholt.korvadia.signal.ON_GET_ALLIANCE_PROPOSAL"};
    static constexpr EventId<> ON_SEND_ALLIANCE_APPLICATION_SUCCESS{"ON_SEND_ALLIANCE_APPLICATION_SUCCESS"};
    // Has the same text as the event in AllianceSignalMap. The two are told apart by the map on
    // which they are raised, so a listener must choose the right one.
    static constexpr EventId<> ON_RECRUITMENT_DATA{"ON_RECRUITMENT_DATA"};
    static constexpr EventId<> ON_ACCEPT_INVITATION_SUCCESS{"ON_ACCEPT_INVITATION_SUCCESS"};
    static constexpr EventId<> ON_REJECT_INVITATION_SUCCESS{"ON_REJECT_INVITATION_SUCCESS"};
    static constexpr EventId<> ON_APPLICATION_WITHDRAW_SUCCESS{"ON_APPLICATION_WITHDRAW_SUCCESS"};
};

// The results of AlliancePactsModel.
class AlliancePactsSignalMap : public ASignalMap {
public:
    // Raised after each load that was accepted, even when nothing has changed. If the partners or
    // enemies did change, UpdateAllianceInformationSignal has gone out just before.
    static constexpr EventId<> ON_PACTS_DATA_LOADED{"ON_UPDATE_PACTS_DATA_SUCCESS"};
    // The new invitation is already at the end of inviteeList. Partners and enemies are
    // unaffected.
    static constexpr EventId<> ON_INVITED_TO_PACT{"ON_INVITED_TO_PACT"};
    // Comes before UpdateAllianceInformationSignal, as do the events below for a cancelled pact
    // and for enmities; the id sets are already up to date by then.
    static constexpr EventId<> ON_PACT_INVITE_ACCEPTED{"ON_PACT_INVITE_ACCEPTED"};
    // Stands for both cases, an invitation withdrawn by the sender and one refused by the
    // receiver.
    static constexpr EventId<> ON_PACT_INVITE_CANCELLED{"ON_PACT_INVITE_CANCELLED"};
    static constexpr EventId<> ON_PACT_CANCELLED{"ON_PACT_CANCELLED"};
    static constexpr EventId<> ON_ENMITY_STARTED{"ON_ENMITY_STARTED"};
    static constexpr EventId<> ON_ENMITY_ENDED{"ON_ENMITY_ENDED"};
};

}  // namespace korvadia
