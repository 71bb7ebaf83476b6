#pragma once

#include <gmock/gmock.h>

#include "controls/Button.h"
#include "controls/ScrollContainer.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/town/TownModel.h"
#include "models/units/UnitsModel.h"
#include "practice/Faults.h"
#include "support/GameTest.h"

namespace korvadia {

class InABuilding : public GameTest {
protected:
    void seeAll(std::initializer_list<const char*> wanted, Line line = Line::current()) {
        for (const char* text : wanted) see(text, line);
    }
    void seeExactly(std::initializer_list<std::string> wanted) {
        rest();
        EXPECT_THAT(texts(), testing::IsSupersetOf(wanted));
    }
    template <class View>
    std::vector<View*> all() {
        std::vector<View*> found;
        const Sight sight = script().player.look();
        for (const auto& thing : sight.get_things())
            if (auto* view = thing.template as<View>()) found.push_back(view);
        return found;
    }
    bool isEnabled(const std::string& label) {
        rest();
        for (auto* button : all<Button>())
            if (button->get_label() == label) return button->get_isEnabled();
        throw std::runtime_error("No button says " + label);
    }
    void scrollDown() {
        rest();
        for (auto* area : all<ScrollContainer>())
            area->set_verticalScrollPosition(area->get_maxVerticalScrollPosition());
        rest();
    }
    void tapBackArrow() {
        rest();
        for (auto* button : all<Button>())
            if (button->hasStyle("headerbackbutton")) tap(button);
        rest();
    }
    void refuse(const char* call) { servers().add({.kind = practice::Fault::Refuse, .call = call}); }
    bool isKeptWaiting() {
        rest();
        return script().player.isKeptWaiting();
    }
    ResourcesVo& stocks() { return *get<TownModel>().get_activeTown()->resources; }
    int gold() { return get<PlayerLedgerModel>().get_gold(); }
    int atHome(const std::string& unit) {
        return get<UnitsModel>().getUnitsOfTownInTown(get<TownModel>().get_activeTownId()).value_or(UnitCounts())[unit];
    }
};

}  // namespace korvadia
