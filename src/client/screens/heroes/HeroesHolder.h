/*
 * Gathers the hero screens under one header, as tabs and detail pages, and adds a way back from
 * the coin exchange to a hero. Leaving the hero's page for the exchange pushes that page onto the
 * view stack, stepBack returns through the stack, and the entry is popped when the player moves
 * on.
 */
#pragma once

#include "ui/Kit.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

class HeroesHolder : public BaseScreenHolder {
public:
    static constexpr const char *OVERVIEW = "overviewScreen", *HERO = "heroOverviewDetailScreen",
                                *RECRUITING = "recruitingScreen", *COUNCIL = "councilScreen",
                                *COUNCIL_HERO = "councilDetailScreen", *EXCHANGE = "coinExchangeScreen";

    // A player who leaves a hero's page to exchange coins comes back to that hero.
    void onChangeScreen(const std::string& screenId, const Properties& screenProperties = {}) override {
        // Must be settled before the base class changes the screen, since it depends on the page
        // being left. Any other change resets the flag.
        _isExchangingForHero = get_activeScreenID() == HERO && screenId == EXCHANGE;
        if (_isExchangingForHero)
            _navVO->pushScreenIdToViewStack(HERO);
        else if (isBackAtHero())
            _navVO->popViewStackItem();
        BaseScreenHolder::onChangeScreen(screenId, screenProperties);
    }
    // Only an exchange opened from a hero, or a hero's page with its own entry on top, goes back
    // through the view stack.
    bool stepBack() override {
        if (!isBackAtHero() && !(_isExchangingForHero && get_activeScreenID() == EXCHANGE))
            return BaseScreenHolder::stepBack();
        onHandleBackbutton();
        return true;
    }

private:
    bool isBackAtHero() const {
        return get_activeScreenID() == HERO && _navVO->get_topmostViewstackItem() == HERO &&
               _navVO->get_canHandleBackbutton();
    }
    void preinitialize() override {
        _headerTitle = _gettext("Heroes");
        addTabbarScreen(OVERVIEW, _gettext("Overview"));
        addTabbarScreen(RECRUITING, _gettext("Recruiting"));
        addTabbarScreen(COUNCIL, _gettext("Council"));
        addTabbarScreen(EXCHANGE, _gettext("Exchange"));
        addDetailScreen(HERO, OVERVIEW);
        addDetailScreen(COUNCIL_HERO, COUNCIL);
    }

    bool _isExchangingForHero = false;
};

}  // namespace korvadia
