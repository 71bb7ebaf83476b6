/*
 * Enters the world and opens the player's profile while the servers answer file requests in three
 * unusual ways, and checks that the map's tiles are stored and a portrait is shown.
 */
#include "device/Files.h"
#include "models/map/StaticMapDataModel.h"
#include "models/player/PlayerProfileModel.h"
#include "support/GameTest.h"

namespace korvadia {
namespace {

using practice::Fault;

class FilesFromOtherHosts : public GameTest {};

TEST_F(FilesFromOtherHosts, LeadIntoTheWorldAndShowPortraits) {
    enter("empire");
    const File tiles{File::Storage, "data/map/" + get<StaticMapDataModel>().getStaticData()->worldID + "_tiles.bin.gz"};
    bool hasPortrait = false;
    get<PlayerProfileSignalMap>().add(
        PlayerProfileSignalMap::ON_PROFILE_ADDITION, this,
        [&](const Ref<PlayerProfileData>& profile) { hasPortrait = bool(profile->profileImageTexture); });
    for (const auto kind : {Fault::Move, Fault::Label, Fault::Unpack}) {
        play("logout");
        // Without the stored tiles, entering has to download them under the new fault.
        Files::current().remove(tiles);
        servers().clearFaults();
        // So many times that the fault outlasts the files a round loads.
        servers().add({.kind = kind, .times = 100});
        enter();
        EXPECT_TRUE(Files::current().exists(tiles));
        // Forgets what entering or the round before has reported.
        hasPortrait = false;
        open("PlayerOwnProfileHolder");
        rest();
        EXPECT_TRUE(hasPortrait);
    }
}

}  // namespace
}  // namespace korvadia
