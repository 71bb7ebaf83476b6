#pragma once

#include "widgets/events/BaseInterstitialScreen.h"

namespace korvadia {

// The look of an event that is played on the web site, with items that the player finds in the game.
struct CollectionSkin {
    std::string_view type;           // the event's type
    std::string_view skin;           // the server's name for the skin; empty: any skin of this type
    std::string_view welcomeScreen;  // the id of the event's welcome screen
    const char* welcomeBanner;
    IInterstitialTexts texts;

    static const CollectionSkin& ofType(std::string_view type);
    static const CollectionSkin& ofWelcome(std::string_view screenId, std::string_view skin);
};

}  // namespace korvadia
