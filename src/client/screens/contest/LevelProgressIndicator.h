#pragma once

#include "messages/ViewStates.h"
#include "screens/contest/KorvathlonScreen.h"
#include "widgets/events/BaseInfoScreen.h"

namespace korvadia {

class ProgressBarWithText;

// The present discipline, the athlete's level, and the progress to the next skill point.
class LevelProgressIndicator : public LayoutGroup {
public:
    static constexpr EventId<int> LEVEL_INFO_REQUESTED{"level_info_requested"};  // bubbles, with the page of the help

    explicit LevelProgressIndicator(int infoPage);

    void showAthlete(const KorvathlonAthleteModel& athlete, const KorvathlonSkinData& skin);

private:
    ImageWithBackground* _discipline;
    Label* _level;
    ProgressBarWithText* _progress;
};

// The mediator of a tab that has such an indicator. It opens the help.
template <class Screen>
class LevelMediator : public KorvathlonMediator<Screen> {
protected:
    void onRegister() override {
        KorvathlonMediator<Screen>::onRegister();
        this->_view->on(LevelProgressIndicator::LEVEL_INFO_REQUESTED, this, [this](int page) {
            _navigate->dispatch(
                make<NavigationChain>(ViewStates::KORVATHLON_INFO_POPUP, make<InfoPageNavigationTarget>(page)));
        });
    }

private:
    Inject<NavigationSignal> _navigate;
};

}  // namespace korvadia
