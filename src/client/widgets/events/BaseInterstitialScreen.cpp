/*
 * The mediator fills the screen's public fields before registration, and the screen sets them,
 * together with its subclass's texts, into the title and the marked-up text.
 */
#include "widgets/events/BaseInterstitialScreen.h"

#include "foundation/texts/Underscore.h"
#include "models/account/MarketModel.h"
#include "models/happenings/HappeningModel.h"
#include "models/player/PlayerModel.h"

namespace korvadia {

std::string BaseInterstitialScreen::getTitle() const { return _gettext("Event has started"); }

Markup BaseInterstitialScreen::getScreenText() const {
    const auto& [eventName, welcomeScreen] = getEventTexts();
    // The event's name is itself an English key, so it is translated before it goes into the
    // welcome text.
    return _markup(welcomeScreen, playerName, _gettext(eventName), marketUrl);
}

void BaseInterstitialScreenMediator::preRegister() {
    auto& view = dynamic_cast<BaseInterstitialScreen&>(get_view());
    if (const auto player = _player->get_playerCredentials()) view.playerName = player->playerName;
    view.marketUrl = _market->get_marketUrl();
    if (const auto event = _happenings->get_activeHappening()) view.skin = event->skin;
}

}  // namespace korvadia
