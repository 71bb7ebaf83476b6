/*
 * Declares the state that the client holds about the player's own alliance, together with the
 * questions and orders that go to the server. Questions and orders return nothing; their results
 * are stored here and announced through AllianceSignalMap, so a caller listens for the signal and
 * then uses the getters. Relations to other alliances are kept apart, in AlliancePactsModel.
 * UpdateAllianceInformationSignal is defined here in full because AlliancePactsModel raises it too
 * and only forward-declares it in its own header.
 */
#pragma once

#include <optional>
#include <string>

#include "assets/TextureLoader.h"
#include "models/alliance/AllianceLog.h"
#include "models/alliance/AllianceProfileVO.h"
#include "models/alliance/AllianceSettingsData.h"
#include "models/alliance/PlayerAllianceRightsVo.h"
#include "models/alliance/RecruitingModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class AlliancePactsModel;
class AllianceSignalMap;
class DynamicMapDataModel;
class FeatureModel;
class GameWorldModel;
class PlayerModel;
class ReloadVisibleChunksSignal;
class ToastNotificationSignal;

// The player has changed his alliance, or its partners or enemies have changed.
class UpdateAllianceInformationSignal : public Signal<> {};

// The player's alliance, and the profiles of all alliances. AllianceSignalMap tells of answers.
class AllianceModel : public RecruitingModel, public UpdatableModel {
public:
    AllianceModel();
    void postConstruct();

    static constexpr int NO_ALLIANCE = -1;
    // Static, so that AlliancePactsModel can take the id from the same player data without an
    // AllianceModel at hand. NO_ALLIANCE is handed to integer() as the fallback value.
    static int allianceIdOf(Json player) { return player["alliance_id"].integer(NO_ALLIANCE); }

    void initialize(Json initialData) override;
    void update(Json player) override;
    // A deletion changes nothing here: id, name and rights stay as they were.
    void deleteModel(Json) override {}
    void reset() override;

    // Covers both values that mean no alliance: 0 and NO_ALLIANCE (-1) fail the test, while an id
    // such as 17 passes. Comparing with only one of the two would miss the other.
    bool get_isInAlliance() const { return _allianceId > 0; }
    int get_allianceId() const { return _allianceId; }  // 0 outside a world
    const std::string& get_allianceName() const { return _allianceName; }
    const PlayerAllianceRightsVo& get_rights() const { return _rights; }

    // As last read from the server; null before that.
    const Ref<MembersVO>& get_members() const { return _members; }
    // This is the model's own record, not a copy. An editor works on a copy and hands that to
    // updateAllianceSettings().
    const Ref<AllianceSettingsData>& get_allianceSettingsData() const { return _settings; }

    void getOverviewData();
    void getEventsData(AllianceOverviewLogEntryCollection::Type section);
    void updateMembersData();
    void getRecruitmentData();
    void getAllianceSettings();
    void getAllianceProfile(int allianceId);

    // `edited` is a copy, which replaces the model's record once the server has saved it.
    void updateMembers(const Ref<MemberVO>& edited);
    void updateAllianceSettings(const Ref<AllianceSettingsData>& edited);
    void kickPlayer(int playerId);
    void invitePlayer(const std::string& playerName);
    void withdrawPlayerInvitation(int invitationId);
    void acceptPlayerApplication(int applicationId);
    void rejectPlayerApplication(int applicationId);

    void joinAlliance(int allianceId);  // for an open alliance, which takes anybody
    void createAlliance(const std::string& name);
    void leaveAlliance();
    void dissolveAlliance();

private:
    // Returned as the base type, so that code in a base class can raise signals without knowing
    // AllianceSignalMap.
    ASignalMap& get_signals() const override;
    void read(Json player);
    void belongTo(int allianceId);
    void onChanged();
    void readOverview(Json answer);
    void onMembers(Json answer);
    // The levels have to be known before the members are read, because MembersVO::parse fills them
    // in row by row.
    void readMembers(Json answer, const MembersVO::ArtifactLevels& levels);
    void readAhead(ApiRequest question, Callable<Json> order);
    void saveMembers(const Ref<MembersVO>& known, const Ref<MemberVO>& edited);
    void saveSettings(const Ref<AllianceSettingsData>& edited);
    void onProfile(Json answer);
    // `news` can only be an event without a payload, such as ON_LEAVE_ALLIANCE_SUCCESS.
    void endMembership(std::string_view method, EventId<> news);
    std::string imageOf(int allianceId) const;

    Inject<AlliancePactsModel> _pacts;
    Inject<AllianceSignalMap> _signals;
    Inject<DynamicMapDataModel> _map;
    Inject<FeatureModel> _features;
    Inject<GameWorldModel> _world;
    Inject<PlayerModel> _player;
    Inject<ReloadVisibleChunksSignal> _reloadMap;
    Inject<ToastNotificationSignal> _toast;
    Inject<UpdateAllianceInformationSignal> _updateInformation;

    int _allianceId = 0;
    std::string _allianceName;
    PlayerAllianceRightsVo _rights;

    Ref<MembersVO> _members;
    Ref<AllianceSettingsData> _settings;
    // Being optional, it can tell an announcement that is not held from one that is held but
    // blank.
    std::optional<std::string> _announcement;
    Ref<AllianceProfileVO> _profile;  // the profile that was read last
    TextureLoader _emblem, _ownEmblem;
};

}  // namespace korvadia
