#pragma once

#include "widgets/events/BaseInterstitialScreen.h"

namespace korvadia {

// How an event looks that is played on the web site, with what the player finds in the game.
struct CollectionSkin {
    std::string_view type;           // of the event
    std::string_view skin;           // the server's name for it; empty: whatever it says
    std::string_view welcomeScreen;  // by its id
    const char* welcomeBanner;
    IInterstitialTexts texts;

    static const CollectionSkin& ofType(std::string_view type);
    static const CollectionSkin& ofWelcome(std::string_view screenId, std::string_view skin);
};

}  // namespace korvadia
