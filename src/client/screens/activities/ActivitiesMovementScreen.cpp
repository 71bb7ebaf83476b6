/*
 * Lists the active town's commands and keeps the list in step with the model. A movements update
 * and a change of town both lead to showStored, which reads the stored commands anew and hands
 * them to the view. When a row's command completes, the model is asked to update.
 */
#include "messages/ViewStates.h"
#include "models/activities/CommandsMenuBubbleModel.h"
#include "models/premium/DataAdvisor.h"
#include "models/town/TownModel.h"
#include "models/town/TownSignals.h"
#include "screens/activities/CommandListMediator.h"

namespace korvadia {

// The commands of the active town.
class ActivitiesMovementScreen : public CommandListScreen {
public:
    // A null reference means that there is nothing stored for the town, and is shown as an empty
    // page instead of being dereferenced.
    void set_activities(const Ref<ActivitiesVO>& told) { told ? showCommands(told->commands) : showNothing(); }

private:
    void initializeComponents() override { addPromotionFrame(DataAdvisor::TYPE_COMMANDER); }
};

class ActivitiesMovementsScreenMediator : public CommandListMediator<ActivitiesMovementScreen> {
    using Self = ActivitiesMovementsScreenMediator;

    void onRegister() override {
        CommandListMediator::onRegister();
        _activities->add(ActivitiesSignalMap::ON_TOWN_ACTIVITIES_MOVEMENTS_UPDATED, this, &Self::showStored);
        _townChanged->add(this, &Self::showStored);
        showStored();
        // The beat comes last, when the stored rows are already in the list.
        _heartbeat->manualBeat();
    }

    // Asks for the active town at each call, so the same handler serves both signals.
    void showStored() { _view->set_activities(_bubble->getCommandsForTownById(_towns->get_activeTownId())); }

    void onItemComplete() override { _bubble->forceUpdate(); }

    Inject<ActiveTownChangedSignal> _townChanged;
    Inject<CommandsMenuBubbleModel> _bubble;
    Inject<TownModel> _towns;
};

void wireActivitiesMovementScreen(Wiring& wiring) {
    wiring.holderScreen<ActivitiesMovementScreen, ActivitiesMovementsScreenMediator>(
        ViewStates::ACTIVITIES, IngameCommandData::MOVEMENTS_SCREEN);
}

}  // namespace korvadia
