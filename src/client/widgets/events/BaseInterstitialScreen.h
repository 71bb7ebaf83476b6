#pragma once

#include "core/Mediator.h"
#include "models/happenings/ILargeIconHappening.h"
#include "ui/navigation/BaseImageTextScreen.h"

namespace korvadia {

class HappeningModel;
class MarketModel;
class PlayerModel;

// What an event says of itself: English texts, marked by _id.
struct IInterstitialTexts {
    std::string_view eventName;
    std::string_view welcomeScreen;  // with places for the player's name, the event's, and the market's web site
};

// Greets the player by name when an event begins. A subclass names the event and shows its banner.
class BaseInterstitialScreen : public BaseImageTextScreen {
public:
    // Set before the screen builds its content.
    std::string playerName;
    std::string marketUrl;
    std::string skin;  // the skin of the running event; empty: no event is running

protected:
    virtual const IInterstitialTexts& getEventTexts() const = 0;
    std::string getTitle() const override;
    Markup getScreenText() const override;
};

// Tells a BaseInterstitialScreen the player's name and the event's skin.
class BaseInterstitialScreenMediator : public Mediator {
protected:
    void preRegister() override;

    Inject<HappeningModel> _happenings;

private:
    Inject<MarketModel> _market;
    Inject<PlayerModel> _player;
};

}  // namespace korvadia
