#pragma once

#include "assets/TextureLoader.h"
#include "core/SignalMap.h"
#include "models/player/PlayerProfileData.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

class AllianceModel;
class GameWorldModel;
class PlayerModel;

class PlayerProfileSignalMap : public ASignalMap {
public:
    static constexpr EventId<Ref<PlayerProfileData>> ON_PROFILE_DATA{"com.dravenholt.korvadia.signal.ON_PROFILE_DATA"};
    static constexpr EventId<> ON_PROFILE_REFUSED{"com.dravenholt.korvadia.signal.ON_PROFILE_REFUSED"};
    static constexpr EventId<> ON_PROFILE_TEXT_CHANGED{"com.dravenholt.korvadia.signal.ON_PROFILE_TEXT_CHANGED"};
    // The profile's image has come, or the list of its reserved towns.
    static constexpr EventId<Ref<PlayerProfileData>> ON_PROFILE_ADDITION{"profileAddition"};
};

// Reads one profile at a time, and then its image. Saves the player's text about himself.
class PlayerProfileModel : public ReadingModel {
public:
    PlayerProfileModel();
    void reset();

    void getProfileData();                         // reads the profile of `activePlayerId`
    void getOwnProfileData(Callable<> edit = {});  // `edit` runs with the answer; until then the screen takes no taps
    void getReservedTowns();                       // finds out which towns of the latest profile are reserved
    void setProfileText(const std::string& text);

    int activePlayerId = 0;  // the player whose profile is shown next

private:
    void startProfile(int playerId);
    void onProfileFailed(AError& error);
    void finishProfile(Json answer);
    void readOtherProfile(Json answer);
    void readOwnProfile(Json answer);

    Inject<AllianceModel> _alliance;
    Inject<GameWorldModel> _world;
    Inject<PlayerModel> _player;
    Inject<PlayerProfileSignalMap> _signals;

    Ref<PlayerProfileData> _profile;
    TextureLoader _image;
};

}  // namespace korvadia
