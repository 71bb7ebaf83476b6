#include "shell/guidance/TutorialGuidanceService.h"

#include "models/account/LoginCompletion.h"
#include "models/map/MapSignals.h"
#include "models/quests/QuestModel.h"
#include "models/quests/TutorialQuest.h"
#include "models/town/TownSignals.h"
#include "screens/map/RingMenu.h"
#include "shell/guidance/TutorialGuidanceDictionary.h"
#include "shell/navigation/ViewstateManager.h"
#include "stage/Stage.h"

namespace korvadia {

namespace {

constexpr double COMES_TO_REST_MS = 50, IS_MISSED_MS = 1000;

}  // namespace

void TutorialGuidanceService::postConstruct() {
    _worldEntered->add(this, [this] { _isViewActive = false; });
    _townActivation->add(this, &TutorialGuidanceService::onViewActivated);
    _mapActivation->add(this, &TutorialGuidanceService::onViewActivated);
    _startGuidance->add(this, &TutorialGuidanceService::startGuidanceIfNeeded);
    _guidanceFinished->add(this, &TutorialGuidanceService::endGuidance);
    _viewstateChanged->add(this, [this](std::string_view view) { _view = view; });
    _quests->questSignalMap->add(QuestSignalMap::UNLOCK_SCREEN_AFTER_QUEST_ANIMATION, this,
                                 &TutorialGuidanceService::leaveStep);
}

void TutorialGuidanceService::reset() {
    endGuidance();
    _isViewActive = _isPlayerFree = false;
}

// Starts the guide after a login. Later the quests say when to start.
void TutorialGuidanceService::onViewActivated() {
    if (!std::exchange(_isViewActive, true)) startGuidanceIfNeeded();
}

void TutorialGuidanceService::startGuidanceIfNeeded() {
    if (!_isViewActive || !_quests->guidedQuest) return;
    endGuidance();
    _guidance = _dictionary->getGuidanceForQuest(_quests->guidedQuest);
    if (!_guidance) return _setPosition->dispatch({});
    Stage& stage = Stage::current();
    stage.validate.add(this, &TutorialGuidanceService::follow);
    stage.resized.add(this, &TutorialGuidanceService::leaveStep);
    stage.requestFrame();
}

void TutorialGuidanceService::follow() {
    if (_guidance->get_isFinished()) return finishGuidance();
    const auto* const ring = dynamic_cast<RingMenu*>(_uiRegistry->getComponentByName(GuideViewNames::RINGMENU));
    auto next = _guidance->getNextStep(_view, ring && ring->get_visible() && ring->get_isCurrentlyOpen());
    // Where the player could do anything, the guide goes on when they have closed their page themselves.
    const bool isInTheWay = next == _guidance->closeOverlayScreen || !_views->isPlayerFree();
    if (_isPlayerFree && isInTheWay && next && !next->get_isPlayerFree()) next = nullptr;
    if (next != _currentStep) changeStep(next);
    _isPlayerFree = !next || next->get_isPlayerFree();
    place(next ? next->findTarget().value_or(GuideProperties()) : GuideProperties(), _isPlayerFree);
}

void TutorialGuidanceService::changeStep(const Ref<TutorialGuidanceStep>& step) {
    if (const auto former = std::exchange(_currentStep, step)) former->cleanup();
    _guide.reset();
    _rest.stop();
    if (step) step->startStep();
}

// Places the guide when its target has stopped moving. If there is no target for a while, the guide is hidden, so that
// the shading of the step before blocks nothing.
void TutorialGuidanceService::place(const GuideProperties& guide, bool isPlayerFree) {
    if (_guide == guide) return;
    _guide = guide;
    if (isPlayerFree)
        point();
    else
        _rest.start(guide.target ? COMES_TO_REST_MS : IS_MISSED_MS);
}

void TutorialGuidanceService::point() { _setPosition->dispatch(*_guide); }

// If a reward is due, locks the screen, so that nothing is tapped by mistake when the reward opens. Otherwise builders
// or troops are still at work, and the player may do anything meanwhile.
void TutorialGuidanceService::finishGuidance() {
    const bool isLast = _guidance->isLastGuidance, isRewardDue = _guidance->get_isRewardDue();
    endGuidance();
    _isPlayerFree = !isRewardDue;
    if (isLast)
        _guidanceFinished->dispatch();
    else if (isRewardDue)
        _quests->questSignalMap->dispatch(QuestSignalMap::LOCK_SCREEN_FOR_QUEST_ANIMATION);
    else
        _setPosition->dispatch({});
}

void TutorialGuidanceService::endGuidance() {
    leaveStep();
    _guidance = nullptr;
    if (Stage* const stage = Stage::latest()) {
        stage->validate.remove(this);
        stage->resized.remove(this);
    }
}

}  // namespace korvadia
