/*
 * Connects navigation with sound: when a screen is initialized, DispatchSoundOnNavigationCommand
 * looks up its sound and dispatches a SoundSignal, which PlaySoundCommand hands to SoundModel. The
 * signal is the only link between the two commands.
 */
#include "foundation/Wiring.h"
#include "core/Command.h"
#include "messages/NavigationObject.h"
#include "models/sound/SoundMapping.h"
#include "models/sound/SoundModel.h"
#include "server/sync/InitialDataReceivers.h"

namespace korvadia {

class PlaySoundCommand : public Command {
public:
    void execute(const SoundVO& request) { _sounds->playSound(request); }

private:
    Inject<SoundModel> _sounds;
};

class DispatchSoundOnNavigationCommand : public Command {
public:
    void execute(Ref<INavigationObject> request) {
        const auto name = SoundMapping::getSoundByViewstateId(getSoundMappingKey(request));
        if (!name.empty()) _sound->dispatch({name});
    }

private:
    // For a chain the sound belongs to the place where it ends, not to the steps on the way; a
    // chain without a final target gives an empty key.
    static std::string getSoundMappingKey(const Ref<INavigationObject>& request) {
        const auto chain = as<NavigationChain>(request);
        if (!chain) return request->get_viewstateId();
        return chain->get_finalTarget() ? chain->get_finalTarget()->get_soundKey() : "";
    }

    Inject<SoundSignal> _sound;
};

void wireSound(Wiring& wiring) {
    wiring.command<SoundSignal, PlaySoundCommand>();
    wiring.command<ScreenInitializedSignal, DispatchSoundOnNavigationCommand>();
    wiring.model<SoundModel>();
    wiring.entry<InitialDataReceivers>(
        [](InitialDataReceivers& receivers) { receivers.add<SoundModel>(InitialDataReceivers::SOUND); });
}

}  // namespace korvadia
