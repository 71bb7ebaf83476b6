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
class WorldEnteredSignal;

// Leads the player through his guided quest. Once everything has its place, and before it is drawn, it looks for what
// he is to do next. So whatever he does, and whatever the server tells, the guide is never behind.
class TutorialGuidanceService : public Listener {
public:
    void postConstruct();
    void startGuidanceIfNeeded();
    void reset();

private:
    void onViewActivated();
    void follow();
    void changeStep(const Ref<TutorialGuidanceStep>& step);
    void leaveStep() { changeStep(nullptr); }  // if it is still to be done, it starts anew
    void place(const GuideProperties& guide, bool isPlayerFree);
    void point();
    void finishGuidance();
    void endGuidance();

    Ref<TutorialGuidance> _guidance;
    Ref<TutorialGuidanceStep> _currentStep;
    std::string_view _view;  // its affiliation
    bool _isViewActive = false;
    std::optional<GuideProperties> _guide;  // as he stands, or will when he has come to rest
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
    Inject<WorldEnteredSignal> _worldEntered;
};

}  // namespace korvadia
