#pragma once

#include "messages/ViewStates.h"
#include "screens/contest/KorvathlonScreen.h"
#include "widgets/events/BaseInfoScreen.h"

namespace korvadia {

class ProgressBarWithText;

// The discipline that runs, the athlete's level, and how far he has come towards his next skill point.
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

// Of a tab with such an indicator. It opens the help.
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
