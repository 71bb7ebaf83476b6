/*
 * Reads a player's profile into a fresh object and announces it by signals. startProfile() makes
 * the object, one of two readers fills it from the answer, and finishProfile() adds what both
 * share, starts loading the image and dispatches. The image and the reserved towns come later and
 * are added to the same object, which is then sent again as an addition. `_profile` is null until
 * a profile has been requested, and again after reset().
 */
#include "models/player/PlayerProfileModel.h"

#include "foundation/texts/Underscore.h"
#include "models/alliance/AllianceModel.h"
#include "models/player/PlayerModel.h"
#include "server/Credentials.h"
#include "server/GameWorldModel.h"
#include "server/errors/Errors.h"
#include "ui/richtext/BBCodeTransformHelper.h"

namespace korvadia {

void PlayerProfileData::set_profileText(const std::string& raw) {
    rawProfileText = raw;
    profileText = BBCodeTransformHelper::cleanProfileText(raw);
    // Tested after the cleaning, so a text that consists of nothing but removed codes gets the
    // placeholder too. The raw text stays as written.
    if (profileText.empty()) profileText = _gettext("No personal text entered");
}

PlayerProfileModel::PlayerProfileModel()
    : _image({this, [this](Ref<Texture> image) {
                  // Without an image the profile keeps the one it has, and no signal is sent.
                  if (!image) return;
                  _profile->profileImageTexture = std::move(image);
                  _signals->dispatch(PlayerProfileSignalMap::ON_PROFILE_ADDITION, _profile);
              }}) {}

void PlayerProfileModel::reset() {
    ReadingModel::reset();
    // The image's callback writes into `_profile`, so loading has to be cancelled before the
    // profile is dropped.
    _image.cancel();
    _profile = nullptr;
    activePlayerId = 0;
}

void PlayerProfileModel::getProfileData() {
    // `activePlayerId` has to be set by now: it goes into the new profile as well as into the
    // request.
    startProfile(activePlayerId);
    ask(ApiRequest("ApiPlayer", "getPlayerProfile")
            .withVersion(3)
            .with("player_id", activePlayerId)
            .onFailure(this, &PlayerProfileModel::onProfileFailed),
        {this, &PlayerProfileModel::readOtherProfile});
}

void PlayerProfileModel::getOwnProfileData(Callable<> edit) {
    startProfile(_player->playerId);
    ApiRequest question("ApiPlayerProfile", "getExtendedData");
    if (edit) question.ahead();
    ask(question, {this, [=, this](Json answer) {
                       // The profile is filled and announced first, so `edit` finds it complete.
                       readOwnProfile(answer);
                       edit();
                   }});
}

void PlayerProfileModel::startProfile(int playerId) {
    // The callback writes to whatever `_profile` holds when it runs, so a late image of the
    // previous player would land in the new profile.
    _image.cancel();
    const auto before = std::exchange(_profile, make<PlayerProfileData>());
    _profile->playerId = playerId;
    // Reading the same player again keeps his image on show until the new one has come. After a
    // change from player 7 to player 9 the profile starts without one.
    if (before && before->playerId == playerId) _profile->profileImageTexture = before->profileImageTexture;
}

void PlayerProfileModel::onProfileFailed(AError& error) {
    onApiRequestFail(error);
    // Other kinds of error end with the general handler.
    if (error.is<APIResultError>()) _signals->dispatch(PlayerProfileSignalMap::ON_PROFILE_REFUSED);
}

void PlayerProfileModel::readOtherProfile(Json answer) {
    _profile->playerName = answer["player_name"].text();
    // The answer has two forms: with a player's name the image counts as present if there is a
    // `player_image`, without a name the emblem flag decides.
    _profile->hasProfileImage =
        _profile->playerName.empty() ? answer["has_emblem"].flag() : bool(answer["player_image"]);
    _profile->playerRank = answer["player_rank"]["rank"].integer();
    _profile->playerRankPoints = answer["player_rank"]["points"].integer();
    _profile->allianceId = answer["player_alliance_id"].integer();
    _profile->allianceName = answer["player_alliance_name"].text();
    for (const Json entry : answer["player_towns"].items()) {
        const auto& town = _profile->townInfoList.emplace_back(make<CityInfoVo>());
        town->townId = entry["id"].integer();
        town->name = entry["name"].text();
        town->points = entry["points"].integer();
    }
    finishProfile(answer);
}

void PlayerProfileModel::readOwnProfile(Json answer) {
    // The own name is taken from the login, not from the answer. Without credentials it stays
    // empty.
    if (const auto own = _player->get_playerCredentials()) _profile->playerName = own->playerName;
    _profile->hasProfileImage = answer["has_emblem"].flag();
    _profile->allianceId = answer["alliance_id"].integer();
    _profile->allianceName = answer["alliance_name"].text();
    _profile->numberOfTowns = answer["count_cities"].integer();
    _profile->playerRank = answer["player_rank"].integer();
    _profile->playerRankPoints = answer["player_points"].integer();
    finishProfile(answer);
}

void PlayerProfileModel::finishProfile(Json answer) {
    _profile->activeAllianceId = _alliance->get_allianceId();
    _profile->set_profileText(answer["profile_text"].text());
    // The reader must have set `hasProfileImage` before. If there is no image now, the one carried
    // over by startProfile() is removed.
    if (_profile->hasProfileImage)
        _image.load(_world->get_imageUrl() + "?player_id=" + std::to_string(_profile->playerId));
    else
        _profile->profileImageTexture = nullptr;
    _signals->dispatch(PlayerProfileSignalMap::ON_PROFILE_DATA, _profile);
}

void PlayerProfileModel::getReservedTowns() {
    ask(ApiRequest("ApiTownReservation", "getReservedTownIds").with("player_id", _profile->playerId),
        {this, [this](Json ids) {
             // Ids that match none of the listed towns are passed over. The own profile lists no
             // towns, so nothing is marked there.
             for (const Json id : ids.items())
                 for (const auto& town : _profile->townInfoList)
                     if (town->townId == id.integer()) town->reservationData.emplace();
             _signals->dispatch(PlayerProfileSignalMap::ON_PROFILE_ADDITION, _profile);
         }});
}

void PlayerProfileModel::setProfileText(const std::string& text) {
    give(ApiRequest("ApiPlayerProfile", "edit").with("profile_text", text).safeToRepeat().onSuccess(this, [this](Json) {
        _signals->dispatch(PlayerProfileSignalMap::ON_PROFILE_TEXT_CHANGED);
    }));
}

}  // namespace korvadia
