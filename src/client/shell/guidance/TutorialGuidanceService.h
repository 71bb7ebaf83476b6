#pragma once

#include "core/Timer.h"
#include "shell/guidance/TutorialGuidance.h"

namespace korvadia {

class MapActivationSignal;
class QuestModel;
class SetQuestPositionSignal;
class StartGuidanceSignal;
class TownOverviewActivationSignal;
class TutorialGuidanceDictionary;
class ViewstateManager;
class WorldEnteredSignal;

// Leads the player through a guided quest. Before each frame, when all views have their places, it looks for the next
// step. So the guide is always up to date, whatever the player or the server has done.
class TutorialGuidanceService : public Listener {
public:
    void postConstruct();
    void startGuidanceIfNeeded();
    void reset();

private:
    void onViewActivated();
    void follow();
    void changeStep(const Ref<TutorialGuidanceStep>& step);
    void leaveStep() { changeStep(nullptr); }  // a step that is still open starts anew
    void place(const GuideProperties& guide, bool isPlayerFree);
    void point();
    void finishGuidance();
    void endGuidance();

    Ref<TutorialGuidance> _guidance;
    Ref<TutorialGuidanceStep> _currentStep;
    std::string_view _view;  // the kind of the open view, a VIEW_AFFILIATION_…
    bool _isViewActive = false;
    bool _isPlayerFree = false;             // the guide lets the player do anything, or has let them until now
    std::optional<GuideProperties> _guide;  // what the guide shows, or will show when its target has stopped moving
    Timer _rest{this, &TutorialGuidanceService::point};

    Inject<MapActivationSignal> _mapActivation;
    Inject<QuestModel> _quests;
    Inject<SetQuestPositionSignal> _setPosition;
    Inject<StartGuidanceSignal> _startGuidance;
    Inject<TownOverviewActivationSignal> _townActivation;
    Inject<TutorialGuidanceDictionary> _dictionary;
    Inject<TutorialGuidanceFinishedSignal> _guidanceFinished;
    Inject<TutorialUiRegistry> _uiRegistry;
    Inject<ViewstateChangedSignal> _viewstateChanged;
    Inject<ViewstateManager> _views;
    Inject<WorldEnteredSignal> _worldEntered;
};

}  // namespace korvadia
