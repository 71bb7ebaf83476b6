/*
 * Checks what the player hears by comparing the device's record of started, paused, ended and
 * stopped sounds with short lines of number and volume. Requests go in through ask() or through
 * the signals of screens and dialogs, time is moved on by pass(), and heard() takes out what has
 * gathered since its last call. For damaged files, install() builds a folder of links to the real
 * assets and changes single sounds in it. The last test needs no game: it reads the sound names
 * from the sources and decodes their files.
 */
#include <filesystem>
#include <fstream>
#include <regex>

#include "device/Mp3.h"
#include "messages/DialogData.h"
#include "messages/LogErrorSignals.h"
#include "messages/LogoutSignals.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/buildings/SelectedBuildingNavigationTarget.h"
#include "models/player/PlayerSettingsModel.h"
#include "models/sound/SoundModel.h"
#include "support/AllocatedBytes.h"
#include "support/GameTest.h"
#include "support/PlayerFiles.h"

namespace korvadia {
namespace {

namespace fs = std::filesystem;
using testing::ElementsAre;
using testing::IsEmpty;

// Binary mode keeps the bytes unchanged on every platform. A file that cannot be opened gives an
// empty string and no error.
std::string bytesOf(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
}

class Sounds : public GameTest {
protected:
    // Deletes the links in the folder but not the files they point to, so the built assets remain.
    ~Sounds() override { fs::remove_all(installation); }

    // The sounds that were heard, as "started 001002 0.5". The ends of effects are left out.
    std::vector<std::string> heard() {
        // Taking the lines also clears them, which is why tests call this just to drop earlier
        // sounds. Effects have numbers that begin with 0 and music tracks with 1, so "ended 0"
        // matches the ends of effects alone. The expression keeps the six digits and cuts the rest
        // of the name up to the next space.
        std::vector<std::string> lines;
        for (const auto& line : game().takeSounds())
            if (!line.starts_with("ended 0"))
                lines.push_back(std::regex_replace(line, std::regex(R"((\d{6})\S*)"), "$1"));
        return lines;
    }
    void ask(const SoundVO& request) { get<SoundSignal>().dispatch(request); }
    // Measures the track itself, so the tests keep their timing when a track is replaced. The
    // length is in milliseconds, hence the division.
    double secondsOfTrack(int index) {
        return Mp3(bytesOf(fs::path(settings.assets) / SoundModel::fileOf(SoundModel::MUSIC_TRACKS[index]).path))
                   .length() /
               1000;
    }
    // Copies the game's files without the missing sounds, and with broken contents for the others.
    void install(const std::vector<std::string>& missing, const std::vector<std::string>& broken = {}) {
        // The links lie in another folder, and a relative target would be looked up from there, so
        // the path has to be absolute.
        const fs::path built = fs::absolute(settings.assets);
        // The sounds get a real folder of their own, because single files in it are left out or
        // replaced. Everything else can be linked as a whole.
        fs::create_directories(installation / "sounds");
        for (const auto& entry : fs::directory_iterator(built))
            if (entry.path().filename() != "sounds") fs::create_symlink(entry, installation / entry.path().filename());
        // Broken files are written before the links are made, and the loop below then leaves their
        // names alone. Written afterwards, the text would go through the link and destroy the
        // built file.
        for (const auto& name : broken) std::ofstream(installation / SoundModel::fileOf(name).path) << "no sound";
        for (const auto& sound : fs::directory_iterator(built / "sounds"))
            if (const auto link = installation / "sounds" / sound.path().filename(); !fs::exists(link))
                fs::create_symlink(sound, link);
        // Removes the link and not the sound behind it.
        for (const auto& name : missing) fs::remove(installation / SoundModel::fileOf(name).path);
        // Tests call install() before enter(), so that the world's sounds are already looked up in
        // the new folder.
        settings.assets = installation;
        get<LogMessageSignal>().add(this, [this](const std::string& message) { reports.push_back(message); });
    }

    const fs::path installation = PlayerFiles::newFolder();
    std::vector<std::string> reports;
};

TEST_F(Sounds, AreHeardInAWorldAndInTheForeground) {
    ask({SoundNames::LOGIN, {}, 0.35});
    EXPECT_THAT(heard(), IsEmpty());
    enter();
    EXPECT_THAT(heard(), ElementsAre("started 100001 0.35"));
    // A dialog closed by OK and one closed by the back key sound different: 001002 and 001004.
    get<ShowDialogSignal>().dispatch(make<DialogData>("Well?", "Say yes."));
    tap("OK");
    get<ShowDialogSignal>().dispatch(make<DialogData>("Well?", "Say nothing."));
    back();
    EXPECT_THAT(heard(), ElementsAre("started 001002 0.5", "started 001004 0.5"));

    get<SoundModel>().toggleCityBackgroundSound(true);
    EXPECT_THAT(heard(), ElementsAre("started 008001 0.25"));
    pass(1);
    play("background");
    // Of these two requests in the background just one is heard. What was playing pauses, and the
    // ten minutes neither end the track nor start the next, so both sounds can resume afterwards.
    ask({SoundNames::NOTIFICATION_BUILDING_COMPLETED});
    ask({.name = SoundNames::PREMIUM_GOLD, .ignoreSoundToggle = true});
    pass(600);
    EXPECT_THAT(heard(), ElementsAre("paused 008001 0.25", "paused 100001 0.35", "started 005009 0.5"));
    play("foreground");
    EXPECT_THAT(heard(), ElementsAre("resumed 008001 0.25", "resumed 100001 0.35"));

    // The click is asked for immediately before the logout. When its file has been loaded the
    // world is gone, so it must not start any more.
    ask({SoundNames::CLICK});
    get<WorldLogoutSignal>().dispatch();
    pass(600);
    EXPECT_THAT(heard(), ElementsAre("stopped 008001 0.25", "stopped 100001 0.35")) << "the click was still loading";
    enter();
    EXPECT_THAT(heard(), ElementsAre("started 100001 0.35"));
}

TEST_F(Sounds, TracksFollowEachOtherAfterASecond) {
    enter();
    auto& model = get<SoundModel>();
    // Switching the music off and on begins again with the first track, whichever was playing.
    const auto startAnew = [&] {
        model.set_enableMusic(false);
        model.set_enableMusic(true);
    };
    startAnew();
    heard();
    for (int track = 0; track < 5; ++track) {
        // The pause between tracks is one second: 0.9 seconds after the end the next track has not
        // started, and after another 0.101 it has. For track 4 the number is (4 + 1) % 5 + 1 = 1,
        // so the first track follows the fifth.
        pass(secondsOfTrack(track) + 0.9);
        EXPECT_THAT(heard(), ElementsAre("ended 10000" + std::to_string(track + 1) + " 0.35"));
        pass(0.101);
        EXPECT_THAT(heard(), ElementsAre("started 10000" + std::to_string((track + 1) % 5 + 1) + " 0.35"));
    }

    // Half a second into the pause the music is started anew. The pause that was running must not
    // start a second track as well, so the record shows 100001 alone until it ends again.
    pass(secondsOfTrack(0) + 0.5);
    startAnew();
    pass(secondsOfTrack(0) + 0.5);
    // The next pause is interrupted by the background. Five seconds there start nothing, and
    // 100002 follows on the return.
    play("background\n foreground\n background\n wait 5");
    EXPECT_THAT(heard(), ElementsAre("ended 100001 0.35", "started 100001 0.35", "ended 100001 0.35"));
    play("foreground");
    EXPECT_THAT(heard(), ElementsAre("started 100002 0.35"));
}

TEST_F(Sounds, FollowWhatThePlayerHasSet) {
    enter();
    auto& stored = get<PlayerSettingsModel>();
    stored.get_playerSettings().musicEnabled = false;
    stored.get_playerSettings().soundVolume = 0.2;
    // The settings must be stored before the restart, since the restarted game reads them from
    // there.
    stored.copySettingsToLocalStore();
    heard();
    game().restart();
    enter();
    // The stop comes from the game that was ended. The new one starts no track, because the music
    // is stored as off.
    EXPECT_THAT(heard(), ElementsAre("stopped 100001 0.35"));
    // Volumes of -1 and -7 give the stored 0.2, while -0.5 becomes 0 and 1.5 becomes 1. The time
    // between the requests matters, as equal sounds in quick succession would be merged into one.
    for (const double volume : {-1.0, -7.0, -0.5, 0.35, 1.5}) {
        ask({SoundNames::CLICK, {}, volume});
        pass(0.1);
    }
    EXPECT_THAT(heard(), ElementsAre("started 001001 0.2", "started 001001 0.2", "started 001001 0",
                                     "started 001001 0.35", "started 001001 1"));

    auto& model = get<SoundModel>();
    model.toggleCityBackgroundSound(true);
    heard();
    // Switching the sounds off stops the city's background sound, which plays at half the sound
    // volume, here 0.1. Neither switching them on again nor the return to the foreground brings it
    // back by itself.
    model.set_enableSound(false);
    ask({.name = SoundNames::CLICK, .ignoreSoundToggle = true});
    model.set_enableSound(true);
    play("background\n foreground");
    EXPECT_THAT(heard(), ElementsAre("stopped 008001 0.1"));
}

TEST_F(Sounds, ANewVolumeReachesWhatPlaysWithoutAFrame) {
    enter();
    auto& model = get<SoundModel>();
    model.toggleCityBackgroundSound(true);
    rest();
    heard();
    // A music volume of 2 is limited to 1, and a sound volume of 0.8 gives 0.4 for the city's
    // background sound.
    model.setMusicVolume(2);
    model.setSoundVolume(0.8);
    pass(0.5);
    EXPECT_EQ(stage().get_frameRate(), 12);
    // Going to the background makes the playing sounds report their present volume, which shows
    // that the change reached them.
    play("background");
    EXPECT_THAT(heard(), ElementsAre("paused 008001 0.4", "paused 100001 1"));
}

TEST_F(Sounds, AGodSilencesTheOthers) {
    enter();
    heard();
    // A choice names its own sound and the sounds that it fades out.
    const auto choose = [&](const char* god) {
        ask({SoundNames::getGodSelectionChangedSoundName(god),
             SoundNames::getGodSelectionChangedFadeSoundNameList(god)});
    };
    choose("zeus");
    pass(0.2);
    // Two choices in the same moment fade the sound that is already playing, and just one new
    // sound starts.
    choose("hades");
    choose("hera");
    EXPECT_THAT(heard(), ElementsAre("started 006045 0.5", "faded 006045 0", "started 006047 0.5"));
}

TEST_F(Sounds, WhatManyAskForInOneMomentIsHeardOnce) {
    enter("empire");
    const auto atLogin = heard();
    EXPECT_EQ(std::ranges::count(atLogin, "started 018007 0.5"), 1) << "one bell for all new quests";
    // The clicks come at 0, 0.05 and 0.11 seconds. The one at 0.05 is too close to the first and
    // is dropped, so two are heard.
    for (const double pause : {0.0, 0.05, 0.06}) {
        pass(pause);
        ask({SoundNames::CLICK});
    }
    EXPECT_THAT(heard(), ElementsAre("started 001001 0.5", "started 001001 0.5"));
}

TEST_F(Sounds, AScreenOpensWithItsOwnSound) {
    enter();
    heard();
    // Pairs a request with the sounds it must cause. The same building has its own sound on the
    // information page and none on the construction page, and an empty chain has to be accepted
    // silently.
    const std::pair<Ref<INavigationObject>, std::vector<std::string>> cases[] = {
        {make<NavigationVO>(ViewStates::BUILDING_HIDE), {"started 006004 0.5"}},
        {SelectedBuildingNavigationTarget::chain(ViewStates::BUILDING_INFO, "oracle"), {"started 006059 0.5"}},
        {SelectedBuildingNavigationTarget::chain(ViewStates::BUILDING_CONSTRUCTION, "oracle"), {}},
        {make<NavigationChain>(ViewStates::ADVISORS), {"started 003010 0.5"}},
        {make<NavigationChain>(ViewStates::AGORA_TAB_SCREEN), {"started 006015 0.5"}},
        {make<NavigationChain>(ViewStates::MARKETPLACE_TAB_SCREEN), {"started 006025 0.5"}},
        {make<NavigationChain>(), {}},
    };
    for (const auto& [request, sounds] : cases) {
        // Dispatches only the signal and opens no screen, so that no other sounds mix in.
        get<ScreenInitializedSignal>().dispatch(request);
        EXPECT_EQ(heard(), sounds) << request->get_viewstateId();
    }
}

TEST_F(Sounds, AStepBackClosesAndTheScreenBeforeSoundsAgain) {
    enter();
    heard();
    for (const auto screen : {ViewStates::BUILDING_STORAGE, ViewStates::RANKING}) {
        get<NavigationSignal>().to(screen);
        rest();
    }
    // Other sounds may occur while the screens open, so the two expected ones need only be among
    // them. The step back is stricter: it gives the closing sound and that of the storage screen,
    // in either order, and nothing else.
    EXPECT_THAT(heard(), testing::IsSupersetOf({"started 006007 0.5", "started 003007 0.5"}));
    back();
    EXPECT_THAT(heard(), testing::UnorderedElementsAre("started 001004 0.5", "started 006007 0.5"));
}

TEST_F(Sounds, TenWorldsLeaveNoMoreSoundsInMemoryThanOne) {
    const auto visitWorld = [&] {
        enter();
        get<SoundModel>().toggleCityBackgroundSound(true);
        for (const char* name : {SoundNames::BUILDING_THEATER, SoundNames::BUILDING_ORACLE, SoundNames::DAILY_REWARD})
            for (int i = 0; i < 2; ++i) {
                ask({name});
                pass(0.1);
            }
        // Makes sure that the sounds were really played. Otherwise the memory would stay small for
        // the wrong reason.
        EXPECT_EQ(std::ranges::count(heard(), "started 006053 0.5"), 2);
        get<WorldLogoutSignal>().dispatch();
        // Gives the logout time to release its sounds before the memory is measured.
        pass(5);
        takeCalls();
        return static_cast<double>(allocatedBytes());
    };
    const double afterOne = visitWorld();
    // This loop makes eight visits, which with the first and the last are ten. All the growth
    // after the first must stay below the size of one city sound, so not even a single such file
    // may be left behind.
    for (int world = 2; world < 10; ++world) visitWorld();
    const double smallestStream =
        fs::file_size(fs::path(settings.assets) / SoundModel::fileOf(SoundModel::CITY_ATMO_01).path);
    EXPECT_LT(visitWorld() - afterOne, smallestStream);
}

TEST_F(Sounds, ABrokenFileIsReportedOnceAndLeftOut) {
    // Two files are missing, a click and the first track, and one cannot be decoded.
    install({SoundNames::CLICK, SoundModel::MUSIC_TRACKS[0]}, {SoundNames::CANCEL});
    expectComplaint(SoundNames::CLICK);
    enter();
    for (int round = 0; round < 2; ++round) {
        for (const char* name : {SoundNames::CLICK, SoundNames::CANCEL}) ask({name});
        // The unusable first track is skipped, so a round waits for the four others, with two
        // seconds for the pause and some margin.
        for (int track = 1; track < 5; ++track) pass(secondsOfTrack(track) + 2);
    }
    const auto sounds = heard();
    EXPECT_EQ(std::ranges::count(sounds, "started 100005 0.35"), 2);
    // All lines must belong to music tracks, so neither of the two bad effects was started.
    EXPECT_THAT(sounds, testing::Each(testing::HasSubstr(" 10000")));
    // One report for each of the three bad files, although the two rounds asked for the effects
    // twice.
    EXPECT_EQ(reports.size(), 3u);
    // The shortened word matches "Error" as well as "error".
    EXPECT_FALSE(shows("rror"));
}

TEST_F(Sounds, WithoutAnyTrackTheMusicRests) {
    install({SoundModel::MUSIC_TRACKS.begin(), SoundModel::MUSIC_TRACKS.end()});
    enter();
    pass(10);
    // A playable file now takes the place of the first track. It is not noticed by itself, since
    // the music has given up, and is tried only when the music is switched off and on. The link
    // was removed before, so this creates a new file and does not write into the built assets.
    std::ofstream(installation / SoundModel::fileOf(SoundModel::MUSIC_TRACKS[0]).path)
        << bytesOf(installation / SoundModel::fileOf(SoundModel::CITY_ATMO_01).path);
    pass(10);
    EXPECT_THAT(heard(), IsEmpty());
    get<SoundModel>().set_enableMusic(false);
    get<SoundModel>().set_enableMusic(true);
    EXPECT_THAT(heard(), ElementsAre("started 100001 0.35"));
}

TEST(SoundFiles, EveryNameHasAFileThatCanBePlayed) {
    // Finds quoted names that end in Version_ and two digits, and its group leaves out the quotes.
    // The pattern itself contains a bracket followed by a quote, so the raw string needs the
    // delimiter "re" to avoid ending there.
    const std::regex name(R"re("([^"]*Version_\d\d)")re");
    int names = 0;
    for (const char* source : {"messages/SoundNames.h", "messages/SoundNames.cpp", "models/sound/SoundModel.h"}) {
        // Has to be a named variable, since the matches point into it during the whole loop.
        const std::string code = bytesOf(fs::path(KORVADIA_SOURCE "/src/client") / source);
        for (std::sregex_iterator found(code.begin(), code.end(), name), end; found != end; ++found, ++names) {
            const auto file = fs::path(KORVADIA_SOURCE "/build/assets") / SoundModel::fileOf((*found)[1]).path;
            // An unreadable file throws. Catching that here reports this file and still lets the
            // remaining ones be checked.
            EXPECT_NO_THROW(EXPECT_GT(Mp3(bytesOf(file)).length(), 0)) << file;
        }
    }
    EXPECT_GE(names, 90) << "the names are no longer found in their sources";
}

}  // namespace
}  // namespace korvadia
