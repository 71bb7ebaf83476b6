#pragma once

#include <initializer_list>

#include "core/Command.h"
#include "core/Inject.h"
#include "core/Timer.h"
#include "ui/WaitingMediator.h"

namespace korvadia {

class CrmModel;
class NavigationSignal;
class PreLogoutSignal;
class QuestModel;
class Texture;
class WorldLoginModel;
struct CrmOffer;

// Looks for an offer for a moment of play, fetches its picture, and shows it in a pop-up.
class ShowCrmInterstitialCommand : public Command, WaitingScreens {
protected:
    void showFirst(std::initializer_list<std::string_view> displayPoints);

private:
    static constexpr double LONGEST_WAIT_MS = 10'000;

    void onImageLoaded(Ref<Texture> picture);
    void end();

    Ref<CrmOffer> _offer;
    Timer _wait{this, &ShowCrmInterstitialCommand::end};

    Inject<CrmModel> _campaigns;
    Inject<LoadingUISignal> _loader;
    Inject<NavigationSignal> _navigate;
    Inject<PreLogoutSignal> _preLogout;
    Inject<QuestModel> _quests;
    Inject<WorldLoginModel> _login;
};

}  // namespace korvadia
