/*
 * Checks the unpacking of MP3 data, short effects and streamed sounds, with tones that LAME
 * encodes during the test. Loudness is measured in a file that SDL's disk driver writes instead of
 * playing, and the stream's timing is checked with a clock moved by hand. EffectPlayer, its limit
 * of streams and the SDL variables belong to the whole process, so a test that changes them has to
 * think of the next one.
 */
#include <SDL.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <lame/lame.h>

#include <cmath>
#include <fstream>

#include "device/Fixture.h"
#include "device/Mp3.h"
#include "device/Sound.h"
#include "device/Speaker.h"

namespace korvadia {

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// A tone with half of the full loudness.
std::string tone(double milliseconds) {
    // There are 44.1 samples in a millisecond, so 200 ms make 8820.
    std::vector<short> samples(static_cast<std::size_t>(milliseconds * 44.1));
    // 16384 is half of the 16-bit range, and 0.0627 radians a sample give about 440 Hz at 44,100
    // samples a second.
    for (std::size_t i = 0; i < samples.size(); ++i) samples[i] = static_cast<short>(16384 * std::sin(i * 0.0627));
    lame_global_flags* const encoder = lame_init();
    lame_set_num_channels(encoder, 1);
    lame_set_in_samplerate(encoder, 44100);
    lame_set_brate(encoder, 64);
    lame_init_params(encoder);
    // LAME asks for room for 1.25 times the samples plus 7200 bytes. For 8820 samples that is
    // 18,225, and this buffer has 25,640.
    std::string mp3(samples.size() * 2 + 8000, '\0');
    auto* const out = reinterpret_cast<unsigned char*>(mp3.data());
    int size = lame_encode_buffer(encoder, samples.data(), nullptr, static_cast<int>(samples.size()), out,
                                  static_cast<int>(mp3.size()));
    size += lame_encode_flush(encoder, out + size, static_cast<int>(mp3.size()) - size);
    // Comes after the flush, because only then are the final figures known. It overwrites the
    // first frame, which LAME keeps free for it, and tells decoders how much silence to cut at
    // both ends. Without it the length would be off by more than the test allows.
    lame_get_lametag_frame(encoder, out, mp3.size());
    lame_close(encoder);
    mp3.resize(static_cast<std::size_t>(size));
    return mp3;
}

struct SoundTest : testing::Test, Listener {
    const File click{File::Storage, "sounds/click.mp3"};
    test::Machine machine;
    Speaker speaker;
    std::vector<std::string> heard;

    SoundTest() { machine.files.write(click, tone(200)); }
    // One test switches to the disk driver, and the variable outlives it. Later tests get the
    // silent driver back.
    ~SoundTest() override { SDL_setenv("SDL_AUDIODRIVER", "dummy", 1); }

    void onLoaded(int id) { heard.push_back("loaded " + std::to_string(id)); }
    void onStreamLoaded() { heard.push_back("loaded"); }
    void onEnded() { heard.push_back("ended"); }
    void onFailed(const std::string& why) { heard.push_back(why); }
};

double loudest(const std::vector<float>& samples, std::size_t channel) {
    float most = 0;
    // Left and right samples alternate, so channel 0 starts at index 0, channel 1 at index 1, and
    // both go in steps of two.
    for (std::size_t i = channel; i < samples.size(); i += 2) most = std::max(most, std::abs(samples[i]));
    return most;
}

}  // namespace

TEST_F(SoundTest, UnpacksMp3AndRefusesOtherData) {
    EXPECT_NEAR(Mp3(tone(200)).length(), 200, 1);
    // The single channel is unpacked to two: 2 * 200 * 44.1 = 17,640 samples.
    EXPECT_NEAR(static_cast<double>(Mp3::unpack(tone(200)).size()), 2 * 200 * 44.1, 10);
    for (const auto& bytes : {std::string(), std::string("no sound"), std::string(5000, 'x')})
        EXPECT_THROW(Mp3{bytes}, std::runtime_error);
}

TEST_F(SoundTest, AnEffectIsLoadedOnceAndSoundsAtItsVolumes) {
    const std::string recording = machine.folder.path + "/recording";
    // SDL reads these variables when its sound output starts, so they are set before the player is
    // created.
    SDL_setenv("SDL_AUDIODRIVER", "disk", 1);
    SDL_setenv("SDL_DISKAUDIOFILE", recording.c_str(), 1);

    EXPECT_FALSE(EffectPlayer::isCreated());
    EffectPlayer& player = EffectPlayer::instance();
    EXPECT_TRUE(EffectPlayer::isCreated());
    player.loadComplete.add(this, &SoundTest::onLoaded);
    const int id = player.load(click);
    EXPECT_GT(id, 0);
    // load() returns the id at once, but the event waits for a turn of the loop. The caller thus
    // knows the id before it hears of it.
    EXPECT_THAT(heard, ElementsAre());
    machine.loop.settle();
    EXPECT_THAT(heard, ElementsAre("loaded " + std::to_string(id)));

    player.play(id, 1, 0.5);
    EXPECT_EQ(player.playing(), 1);
    // The effect lasts 200 ms, so 300 ms of real time let it run out before the count is checked.
    for (const double end = machine.loop.processTime() + 300; machine.loop.processTime() < end;) machine.loop.turn(10);
    EXPECT_EQ(player.playing(), 0);
    // The player ends before the file is read, so the recording no longer grows.
    EffectPlayer::end();

    std::ifstream file(recording, std::ios::binary);
    const std::string bytes{std::istreambuf_iterator<char>(file), {}};
    std::vector<float> samples(bytes.size() / sizeof(float));
    std::memcpy(samples.data(), bytes.data(), samples.size() * sizeof(float));
    // The tone peaks at half loudness: volume 1 on the left leaves 0.5, and volume 0.5 on the
    // right leaves 0.25.
    EXPECT_NEAR(loudest(samples, 0), 0.5, 0.05);
    EXPECT_NEAR(loudest(samples, 1), 0.25, 0.03);
}

TEST_F(SoundTest, AVoiceFadesEvenlyAndEnds) {
    // An endless voice of constant level 0.5, so any change in the output comes from the fading
    // alone.
    struct Steady : Voice {
        std::size_t read(std::span<std::int16_t> samples) override {
            std::ranges::fill(samples, 16384);
            return samples.size();
        }
    } voice;
    // The fade starts from the volumes last used, which are set to full here as no piece has been
    // played yet.
    voice.oldLeft = voice.oldRight = 1;
    speaker.fadeOut(voice, 500);
    std::vector<std::int16_t> piece(2 * Mp3::RATE / 5);
    // Each piece lasts 200 ms of a 500 ms fade. After 200 ms the volume is 0.6, which makes 0.5 *
    // 0.6 = 0.3; after 400 ms it is 0.2, which makes 0.1. The third piece reaches silence, and
    // addTo() returns false to say that the voice is over.
    for (const double level : {0.3, 0.1, 0.0}) {
        std::vector<float> fifthOfASecond(piece.size());
        EXPECT_EQ(voice.addTo(fifthOfASecond, piece), level > 0);
        EXPECT_NEAR(fifthOfASecond.back(), level, 0.01);
    }
}

TEST_F(SoundTest, NoMoreStreamsThanTheLimit) {
    machine.loop.drive(0);
    EffectPlayer::set_maxStreams(3);
    EffectPlayer& player = EffectPlayer::instance();
    // The limit can be set only while no player exists. For the same reason end() comes before the
    // limit is set to 30 for later tests.
    EXPECT_THROW(EffectPlayer::set_maxStreams(4), std::logic_error);
    const int id = player.load(click);
    machine.loop.settle();
    for (int i = 0; i < 5; ++i) player.play(id, 1, 1);
    EXPECT_EQ(player.playing(), 3);
    EffectPlayer::end();
    EffectPlayer::set_maxStreams(30);
}

TEST_F(SoundTest, AMissingEffectIsAnErrorAndAnEmptyOneIsRefused) {
    EffectPlayer& player = EffectPlayer::instance();
    try {
        player.load({File::Storage, "sounds/missing.mp3"});
        ADD_FAILURE();
    } catch (const FileError& error) {
        EXPECT_THAT(error.what(), HasSubstr("sounds/missing.mp3"));
    }
    // The two cases differ: a missing file throws from load() itself, while an existing file
    // without sound yields the id -1.
    machine.files.write(click, "");
    EXPECT_EQ(player.load(click), -1);
}

TEST_F(SoundTest, AStreamPausesResumesRepeatsAndEnds) {
    machine.loop.drive(0);
    const auto sound = make<StreamedSound>(click, StreamedSound::Settings{.repeat = 1, .volume = 0.5});
    sound->loaded.add(this, &SoundTest::onStreamLoaded);
    sound->ended.add(this, &SoundTest::onEnded);
    sound->load();
    // play() may be called before the sound is loaded, and takes effect when loading is done.
    sound->play();
    machine.loop.settle();
    EXPECT_THAT(heard, ElementsAre("loaded"));
    EXPECT_TRUE(sound->isPlaying());

    // One repeat makes two passes of 200 ms, 400 ms in all. 250 ms are played, the 1000 ms of the
    // pause do not count, and 140 more make 390, so nothing has ended yet. The last 20 ms pass the
    // end.
    machine.loop.advance(250);
    sound->pause();
    machine.loop.advance(1000);
    EXPECT_FALSE(sound->isPlaying());
    sound->play();
    machine.loop.advance(140);
    EXPECT_THAT(heard, ElementsAre("loaded"));
    machine.loop.advance(20);
    EXPECT_THAT(heard, ElementsAre("loaded", "ended"));
    EXPECT_FALSE(sound->isPlaying());

    const auto missing = make<StreamedSound>(File{File::Storage, "missing.mp3"}, StreamedSound::Settings{});
    missing->failed.add(this, &SoundTest::onFailed);
    // Unlike an effect, a stream reports a missing file through an event in a later turn, so
    // load() itself does not throw.
    missing->load();
    machine.loop.settle();
    EXPECT_THAT(heard.back(), HasSubstr("missing.mp3"));
}

}  // namespace korvadia
