#pragma once

#include <memory>
#include <string>

#include "core/Ref.h"
#include "core/Signal.h"
#include "device/Files.h"

namespace korvadia {

// Sounds go to the current Speaker.

// Short sounds, kept in memory. There is one player, made on first use.
class EffectPlayer {
public:
    static bool isCreated();                  // does not create the player
    static void set_maxStreams(int streams);  // before the player is created
    static EffectPlayer& instance();
    static void end();  // when the speaker ends
    ~EffectPlayer();

    // Gives an id above 0, or -1 if the file is empty. A missing file throws a FileError that names it.
    int load(const File& file);
    Signal<int> loadComplete;  // the id, in a later turn
    Signal<int> loadFailed;    // the id of a file that is no sound

    // Starts one more stream of the sound; beyond the limit the oldest ends. Volumes are from 0 to 1.
    void play(int id, double leftVolume, double rightVolume);
    void fadeOut(int id, double fadeMs);  // all its streams
    int playing() const;                  // streams

private:
    EffectPlayer();
    struct State;
    std::unique_ptr<State> _state;
};

// An MP3 that is unpacked while it plays. Its fades go on even if the game draws no frames.
class StreamedSound : public Counted {
public:
    struct Settings {
        int repeat = 0;  // 0 plays once, -1 for ever
        double volume = 1;
    };
    StreamedSound(const File& file, Settings settings);
    ~StreamedSound() override;

    void load();  // in the background
    void play();  // begins when the file is loaded, or goes on where it was paused
    void pause();
    bool isPlaying() const;

    void set_volume(double volume, double fadeMs = 0);

    Signal<> loaded;
    Signal<> ended;                     // the last repeat is over
    Signal<const std::string&> failed;  // carries the reason why the file cannot be loaded

private:
    struct State;
    std::unique_ptr<State> _state;
};

// On a phone, the game's sounds leave other apps' sounds alone and obey the silent switch.
void playAsAmbience();

}  // namespace korvadia
