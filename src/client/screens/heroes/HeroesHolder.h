#pragma once

#include "ui/Kit.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

class HeroesHolder : public BaseScreenHolder {
public:
    static constexpr const char *OVERVIEW = "overviewScreen", *HERO = "heroOverviewDetailScreen",
                                *RECRUITING = "recruitingScreen", *COUNCIL = "councilScreen",
                                *COUNCIL_HERO = "councilDetailScreen", *EXCHANGE = "coinExchangeScreen";

private:
    void preinitialize() override {
        _headerTitle = _gettext("Heroes");
        addTabbarScreen(OVERVIEW, _gettext("Overview"));
        addTabbarScreen(RECRUITING, _gettext("Recruiting"));
        addTabbarScreen(COUNCIL, _gettext("Council"));
        addTabbarScreen(EXCHANGE, _gettext("Exchange"));
        addDetailScreen(HERO, OVERVIEW);
        addDetailScreen(COUNCIL_HERO, COUNCIL);
    }
};

}  // namespace korvadia
