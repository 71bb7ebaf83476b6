/*
 * Keeps the player's membership in an alliance, and reads and changes what belongs to it: log,
 * members, recruitment, settings and profiles. A new membership can become known from update() or
 * from the answer to an order; whichever comes first calls onChanged(), and the other finds the id
 * unchanged. Edits of a member or of the settings pass through readAhead(), are rebased on the
 * server's present record and then sent. Answers are stored in the model's fields before the event
 * is dispatched, so that listeners find the new state there.
 */
#include "models/alliance/AllianceModel.h"

#include <algorithm>

#include "foundation/texts/Underscore.h"
#include "messages/ToastNotificationSignal.h"
#include "models/alliance/AlliancePactsModel.h"
#include "models/alliance/AllianceSignalMaps.h"
#include "models/map/DynamicMapDataModel.h"
#include "models/map/MapSignals.h"
#include "models/player/PlayerModel.h"
#include "server/FeatureModel.h"
#include "server/GameWorldModel.h"
#include "server/api/APIService.h"
#include "server/errors/Errors.h"

namespace korvadia {

using Log = AllianceOverviewLogEntryCollection;

// There are two loaders because a foreign profile and the player's own settings can each wait for
// a picture. _emblem belongs to the profile, _ownEmblem to the settings.
AllianceModel::AllianceModel()
    : _emblem({this,
               [this](Ref<Texture> emblem) {
                   // Without a picture the profile stays as onProfile() has left it. With one,
                   // _profile must exist: onProfile() sets it before it starts to load, and
                   // reset() cancels the load before it clears the profile.
                   if (!emblem) return;
                   _profile->emblemTexture = std::move(emblem);
                   // The same event as for the profile itself, so listeners must expect it twice
                   // for one request, the second time with the emblem.
                   _signals->dispatch(AllianceSignalMap::ON_GET_ALLIANCE_PROFILE_DATA_SUCCESS, _profile);
               }}),
      _ownEmblem({this, [this](Ref<Texture> emblem) {
                      if (emblem) _signals->dispatch(AllianceSignalMap::ON_ALLY_IMAGE_LOADED, std::move(emblem));
                  }}) {}

// Membership

void AllianceModel::postConstruct() {
    for (const auto& news :
         {AllianceSignalMap::ON_KICK_PLAYER_SUCCESS, AllianceSignalMap::ON_ACCEPT_PLAYER_APPLICATION_SUCCESS})
        // the kicked or accepted player's towns get another flag
        _signals->add(news, this, [this] { _reloadMap->dispatch(); });
}

// Only fills in the state. Unlike update(), it reports no change, even if the player is in an
// alliance.
void AllianceModel::initialize(Json initialData) { read(initialData["player"]); }

void AllianceModel::update(Json player) {
    // Has to be kept before read(), which overwrites the id. If the id stays the same, the name
    // and rights are still refreshed, but nothing is reported.
    const int before = _allianceId;
    read(player);
    if (_allianceId == before) return;
    onChanged();
    _updateInformation->dispatch();
    // A player who has just left has no pacts to load; onChanged() has already told the pacts
    // model of the new id.
    if (get_isInAlliance()) _pacts->loadPactsData();
}

void AllianceModel::reset() {
    ReadingModel::reset();
    // Loads are cancelled before the data they belong to is cleared, or a late emblem would be
    // written into a profile that is null.
    _emblem.cancel();
    _profile = nullptr;
    _ownEmblem.cancel();
    read({});
    // Has to follow read(), which sets the id as well and would overwrite this one.
    _allianceId = 0;
    _members = nullptr;
    _recruitments.clear();
    _settings = nullptr;
    _announcement.reset();
}

void AllianceModel::read(Json player) {
    _allianceId = allianceIdOf(player);
    _allianceName = player["alliance_name"].text();
    _rights.setData(player["alliance_rights"]);
}

// Does nothing if the alliance is known already, for instance from the answer to an order.
void AllianceModel::belongTo(int allianceId) {
    if (_allianceId == allianceId) return;
    _allianceId = allianceId;
    // The rights held so far were those of the former membership. read() sets them again from the
    // player's next record.
    _rights.reset();
    onChanged();
}

void AllianceModel::onChanged() {
    _pacts->changeAlliance(_allianceId);
    _map->markAllForUpdate();  // the player's towns get another flag
}

void AllianceModel::joinAlliance(int allianceId) {
    give(ApiRequest("ApiAlliance", "joinAllianceAndReturnPacts")
             .with("alliance_id", allianceId)
             .with("is_joining_open_alliance", true)
             .onSuccess(this, [=, this](Json answer) {
                 // Switches the pacts model to this alliance before it gets the alliance's
                 // relations. They have to be taken from this answer, because a later update()
                 // with the same id returns early and doesn't load them.
                 belongTo(allianceId);
                 _pacts->parseRelations(answer);
                 _updateInformation->dispatch();
             }));
}

void AllianceModel::createAlliance(const std::string& name) {
    give(ApiRequest("ApiAlliance", "createAlliance").with("name", name).onSuccess(this, [this](Json answer) {
        // The id of the new alliance is known only from the answer.
        belongTo(answer["alliance_id"].integer());
        _signals->dispatch(AllianceSignalMap::ON_CREATE_ALLIANCE_SUCCESS);
    }));
}

void AllianceModel::leaveAlliance() { endMembership("leaveAlliance", AllianceSignalMap::ON_LEAVE_ALLIANCE_SUCCESS); }

void AllianceModel::dissolveAlliance() {
    endMembership("deleteAlliance", AllianceSignalMap::ON_DISSOLVE_ALLIANCE_SUCCESS);
}

// Leaving and dissolving differ only in the server's method and the event. The membership ends
// before the event is dispatched, so listeners already see a player without an alliance.
void AllianceModel::endMembership(std::string_view method, EventId<> news) {
    give(ApiRequest("ApiAlliance", method).onSuccess(this, [=, this](Json) {
        belongTo(NO_ALLIANCE);
        _signals->dispatch(news);
        _updateInformation->dispatch();
    }));
}

// The alliance's log of events

void AllianceModel::getOverviewData() {
    ask(ApiRequest("ApiAlliance", "getAllianceOverview").with("params", JsonValue::array()),
        {this, &AllianceModel::readOverview});
}

void AllianceModel::readOverview(Json answer) {
    const Json announcement = answer["announcement"];
    // Kept because getEventsData() shows the announcement from here. Null means that there is
    // none, which is not the same as an empty text.
    _announcement = announcement ? std::optional(announcement.text()) : std::nullopt;
    _signals->dispatch(
        AllianceSignalMap::ON_GET_OVERVIEW_DATA_SUCCESS,
        std::vector{Log::parse(Log::TYPE_EVENTS, answer["alliance_events"]),
                    Log::parse(Log::TYPE_CONQUESTS, answer["conquest_events"]),
                    Log::parse(Log::TYPE_PACT_EVENTS, answer["pact_events"]), Log::ofAnnouncement(_announcement)});
}

void AllianceModel::getEventsData(Log::Type section) {
    // The index is the section's type, from 0 for events to 2 for pact events. Internal
    // announcements, with 3, have no method here and must be answered before the lookup.
    static constexpr std::string_view METHODS[] = {"getEvents", "getConquests", "getPactEvents"};
    // Answered at once from what getOverviewData() last read. Before that has been called, the
    // section is empty.
    if (section == Log::TYPE_INTERNAL_ANNOUNCEMENTS)
        return _signals->dispatch(AllianceSignalMap::ON_GET_EVENTS_DATA_SUCCESS, Log::ofAnnouncement(_announcement));
    ask(ApiRequest("ApiAlliance", METHODS[section]).with("offset", 0),
        {this, [=, this](Json answer) {
             _signals->dispatch(AllianceSignalMap::ON_GET_EVENTS_DATA_SUCCESS, Log::parse(section, answer));
         }});
}

// For orders that send a whole record: reads the record first, as another leader may have changed it meanwhile. A
// player who may no longer read it gives `order` null. Then the server refuses the order, too, and that refusal shows
// him what has changed.
void AllianceModel::readAhead(ApiRequest question, Callable<Json> order) {
    // Only a refusal by the server lets the order go on with an empty record. After any other
    // error the order is dropped, and the error is reported in the usual way.
    const auto fail = [=, this](AError& error) {
        error.is<APIResultError>() ? order(Json()) : onApiRequestFail(error);
    };
    apiService->doApiCall(question.ahead().hideFailureToast().onSuccess(this, order).onFailure(this, fail));
}

// Members

static ApiRequest askForMembers() { return {"ApiAlliance", "getMembers"}; }

// Gives an empty record if nobody in the list has this id, so callers can test the result like a
// bool.
static Json memberWith(int playerId, Json members) {
    for (const Json member : members["rights"].items())
        if (member["player_id"].integer() == playerId) return member;
    return {};
}

void AllianceModel::updateMembersData() { ask(askForMembers(), {this, &AllianceModel::onMembers}); }

void AllianceModel::onMembers(Json answer) {
    // The artifact levels need a second question. It is left out if the feature is off or the
    // world has no artifact, and the members are then read without levels.
    if (!_features->isArtifactLevelsEnabled || _world->artifact.empty()) return readMembers(answer, {});
    // The list of members is held as a JsonValue until this answer arrives, since both are needed
    // to build the members. Until then _members keeps its former content and no event is sent.
    ask(ApiRequest("ApiPlayerArtifacts", "expectedArtifactLevelRewards"),
        {this, [this, members = JsonValue(answer)](Json rewards) {
             MembersVO::ArtifactLevels levels;
             for (const Json reward : rewards.items())
                 levels[reward["player_id"].integer()] = reward["artifact_levels"].integer();
             readMembers(members, levels);
         }});
}

void AllianceModel::readMembers(Json answer, const MembersVO::ArtifactLevels& levels) {
    _members = MembersVO::parse(answer, _player->playerId, _world->artifact, levels);
    _signals->dispatch(AllianceSignalMap::ON_UPDATE_MEMBERS_DATA_SUCCESS);
}

// Saving one member also sends the player's own rights, and the titles of both.
void AllianceModel::updateMembers(const Ref<MemberVO>& edited) {
    const auto save = [=, this](Json answer) {
        // `answer` is empty if the server refused to show the members. The list read last then
        // takes its place, and it may be null too.
        const auto now = answer ? MembersVO::parse(answer, _player->playerId) : _members;
        // The rebase changes this copy, so the caller's record stays as the player edited it.
        const auto wanted = edited->copy();
        // `before` is the member as last read, and `after` as the server has him now. The rebase
        // needs both. If the member is missing from either, for example because he was kicked
        // meanwhile, the edit is sent as it is.
        const auto before = _members ? _members->find(*edited) : nullptr;
        if (const auto after = now ? now->find(*edited) : nullptr; before && after) wanted->rebase(*before, *after);
        saveMembers(now, wanted);
    };
    readAhead(askForMembers(), {this, save});
}

void AllianceModel::saveMembers(const Ref<MembersVO>& known, const Ref<MemberVO>& edited) {
    auto titles = JsonValue::object(), rights = JsonValue::object();
    // If no list is known, the edited member stands in for the player and is simply written twice.
    // If the player edits himself, both records have the same id; the edited one comes last so
    // that its title and rights are the ones that remain.
    for (const auto& member : {known ? known->memberVOCurrentPlayer : edited, edited}) {
        if (!member) continue;
        const std::string id = std::to_string(member->player_id);
        titles.set(id, member->title);
        // Starts each member with no rights, which also drops those of a first record with the
        // same id. A member without any selected right is therefore sent as an empty object, not
        // left out.
        rights.set(id, JsonValue::object());
        for (const auto& right : member->rightVOList)
            if (right->selected) rights.set({id, right->rightType}, 1);
    }
    // Compares each right of the edited member, the ones taken away as well as the ones given. A
    // member who is no longer in the list gives false.
    const auto isSaved = [edited](Json members, int) {
        const Json saved = memberWith(edited->player_id, members);
        return saved && std::ranges::all_of(edited->rightVOList, [&](auto& right) {
                   return saved[right->rightType].flag() == right->selected;
               });
    };
    give(ApiRequest("ApiAlliance", "updateMembers")
             .with("titles", titles)
             .with("rights", rights)
             .provenBy(askForMembers(), isSaved)
             .onSuccess(this, [=, this](Json) {
                 // The list may have been cleared or never read. Otherwise it is brought up to
                 // date before the event, without asking the server again.
                 if (_members) _members->replace(edited);
                 _signals->dispatch(AllianceSignalMap::ON_UPDATE_MEMBERS_SUCCESS, edited);
             }));
}

void AllianceModel::kickPlayer(int playerId) {
    // The test first checks that there is an answer at all: in an empty one memberWith() finds
    // nobody, and the player would seem to have been kicked.
    give(ApiRequest("ApiAlliance", "kickPlayer")
             .with("player_id", std::to_string(playerId))
             .provenBy(askForMembers(), [=](Json members, int) { return members && !memberWith(playerId, members); })
             .onSuccess(this, [this](Json) { _signals->dispatch(AllianceSignalMap::ON_KICK_PLAYER_SUCCESS); }));
}

// Recruitment

ASignalMap& AllianceModel::get_signals() const { return *_signals; }

void AllianceModel::getRecruitmentData() {
    readRecruitments("getAllianceInvitations", AllianceSignalMap::ON_RECRUITMENT_DATA);
}

void AllianceModel::invitePlayer(const std::string& playerName) {
    give(ApiRequest("ApiAlliance", "invitePlayer")
             .withVersion(2)
             .with("name", playerName)
             .onSuccess(this, [this](Json answer) {
                 // The answer contains the new invitation, so it is added to the list without
                 // reading all recruitments again.
                 RecruitmentData::add(_recruitments, RecruitmentData::parseInvitation(answer["invitation"]));
                 _signals->dispatch(AllianceSignalMap::ON_PLAYER_INVITE_SUCCESS);
             }));
}

void AllianceModel::withdrawPlayerInvitation(int invitationId) {
    settleInvitation("cancelPlayerInvitation", invitationId, AllianceSignalMap::ON_WITHDRAW_PLAYER_INVITE_SUCCESS);
}

// The event named here also reloads the map, through the listener that postConstruct() adds.
void AllianceModel::acceptPlayerApplication(int applicationId) {
    settleApplication("accept", applicationId, AllianceSignalMap::ON_ACCEPT_PLAYER_APPLICATION_SUCCESS);
}

void AllianceModel::rejectPlayerApplication(int applicationId) {
    settleApplication("reject", applicationId, AllianceSignalMap::ON_REJECT_PLAYER_APPLICATION_SUCCESS);
}

// Properties and profiles

static ApiRequest askForSettings() { return ApiRequest("ApiAlliance", "getProperties").withVersion(3); }

void AllianceModel::getAllianceSettings() {
    // Stops a picture that an earlier call is still loading, so it isn't reported between the new
    // request and its answer.
    _ownEmblem.cancel();
    const auto read = [this](Json answer) {
        _settings = AllianceSettingsData::parse(answer);
        // Notes which alliance these settings are for. updateAllianceSettings() compares it with
        // the player's alliance at the time of saving.
        _settings->allianceId = _allianceId;
        _signals->dispatch(AllianceSignalMap::ON_GET_SETTINGS_DATA_SUCCESS);
        // _settings is tested again because a listener of the event above may have caused a
        // reset().
        if (_settings && _settings->hasProfileImage) _ownEmblem.load(imageOf(_allianceId));
    };
    ask(askForSettings(), {this, read});
}

void AllianceModel::updateAllianceSettings(const Ref<AllianceSettingsData>& edited) {
    const auto save = [=, this](Json now) {
        // The order itself names no alliance. If the settings were read for alliance 5 and the
        // player now belongs to 7, sending them would overwrite those of 7, so he is only told
        // that nothing was done.
        if (edited->allianceId != _allianceId)
            return _toast->dispatch(_gettext("This has changed in the meantime. Nothing has been done."), true);
        auto wanted = make<AllianceSettingsData>(*edited);
        // Rebased from the settings last read to those the server has now. If the server refused
        // to show them, or none are stored here, the edit is sent unchanged.
        if (now && _settings) wanted->rebase(*_settings, *AllianceSettingsData::parse(now));
        saveSettings(wanted);
    };
    readAhead(askForSettings(), {this, save});
}

void AllianceModel::saveSettings(const Ref<AllianceSettingsData>& edited) {
    const auto isSaved = [edited](Json now, int) {
        // Both sides are compared as written JSON in the form that is sent to the server. Fields
        // that aren't part of that form, such as a locally noted id if it isn't sent, thus have no
        // say in the result.
        const auto contentOf = [](const AllianceSettingsData& settings) {
            return settings.get_backendCompatibleData().view().write();
        };
        return now && contentOf(*AllianceSettingsData::parse(now)) == contentOf(*edited);
    };
    give(ApiRequest("ApiAlliance", "updateAllianceSettings")
             .withParameters(edited->get_backendCompatibleData())
             .provenBy(askForSettings(), isSaved)
             .onSuccess(this, [=, this](Json) {
                 // The saved settings become the base for the next rebase. With the old ones left
                 // here, the next edit would be compared with a state that no longer exists.
                 _settings = edited;
                 _signals->dispatch(AllianceSignalMap::ON_UPDATE_ALLIANCE_SETTINGS_SUCCESS);
             }));
}

void AllianceModel::getAllianceProfile(int allianceId) {
    // The loader's callback writes into whichever profile is current. Without this, the emblem of
    // the profile asked for before could end up in the new one.
    _emblem.cancel();
    ask(ApiRequest("ApiAlliance", "getProfileWithWonders")
            .withVersion(3)
            .with("alliance_id", allianceId)
            .onFailure(this,
                       [this, allianceId](AError& error) {
                           onApiRequestFail(error);
                           // A refusal is reported with the id that was asked for, in addition to
                           // the usual handling. Other errors, such as a lost connection, say
                           // nothing about the profile and don't send this event.
                           if (error.is<APIResultError>())
                               _signals->dispatch(AllianceSignalMap::ON_PROFILE_REFUSED, allianceId);
                       }),
        {this, &AllianceModel::onProfile});
}

void AllianceModel::onProfile(Json answer) {
    // The former profile is held until its emblem has been considered below. It is null for the
    // first profile and after a reset().
    const auto before = std::exchange(_profile, make<AllianceProfileVO>(answer));
    if (_profile->hasEmblem) {
        // When the same alliance is read again, its old emblem stays visible until the new one has
        // loaded. Another alliance's emblem must not be carried over.
        if (before && before->allianceId == _profile->allianceId) _profile->emblemTexture = before->emblemTexture;
        _emblem.load(imageOf(_profile->allianceId));
    }
    // the emblem may arrive much later
    _signals->dispatch(AllianceSignalMap::ON_GET_ALLIANCE_PROFILE_DATA_SUCCESS, _profile);
}

std::string AllianceModel::imageOf(int allianceId) const {
    return _world->get_imageUrl() + "?alliance_id=" + std::to_string(allianceId);
}

}  // namespace korvadia
