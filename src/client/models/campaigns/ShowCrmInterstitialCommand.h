#pragma once

#include <initializer_list>

#include "core/Command.h"
#include "core/Inject.h"
#include "core/Timer.h"

namespace korvadia {

class CrmModel;
class NowOrNeverSignal;
class PreLogoutSignal;
class QuestModel;
class ScreenInitializedSignal;
class Texture;
class WorldLoginModel;
struct CrmOffer;

// Looks for an offer for the current moment of play, and loads its picture. A pop-up shows it if the player is still on
// the same screen.
class ShowCrmInterstitialCommand : public Command {
protected:
    void showFirst(std::initializer_list<std::string_view> displayPoints);

private:
    static constexpr double LONGEST_WAIT_MS = 10'000;

    void onImageLoaded(Ref<Texture> picture);
    void end();

    Ref<CrmOffer> _offer;
    Timer _wait{this, &ShowCrmInterstitialCommand::end};

    Inject<CrmModel> _campaigns;
    Inject<NowOrNeverSignal> _show;
    Inject<PreLogoutSignal> _preLogout;
    Inject<QuestModel> _quests;
    Inject<ScreenInitializedSignal> _viewChanges;
    Inject<WorldLoginModel> _login;
};

}  // namespace korvadia
