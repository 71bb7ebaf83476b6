/*
 * Builds a window with one tab for attack and one for support. The item on top of the navigation's
 * stack decides whether both are the portal variants.
 */
#include "messages/ViewStates.h"
#include "ui/Kit.h"
#include "ui/navigation/NotBuildYetContent.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

// Sends troops to a temple, or through a temple's portal to Olympus. The two tabs are those of a town's window.
class TempleDetailScreenHolder : public BaseScreenHolder {
    // `UnitSelectionScreen` compares the top item with the same two ids to recognise portal use,
    // so they must change together.
    static constexpr const char *PORTAL_ATTACK = "portal_attack_olympus", *PORTAL_SUPPORT = "portal_support_olympus";

    void preinitialize() override {
        _headerTitle = _gettext("Olympus");
        const std::string first = _navVO->get_topmostViewstackItem();
        const bool usesPortal = first == PORTAL_ATTACK || first == PORTAL_SUPPORT;
        addTab(usesPortal ? PORTAL_ATTACK : "attack", "attack",
               usesPortal ? _gettext("Portal Attack") : _gettext("verb|Attack"));
        addTab(usesPortal ? PORTAL_SUPPORT : "support", "support",
               usesPortal ? _gettext("Portal Support") : _gettext("verb|Support"));
        // Has to follow the tabs, as `hasScreen` could not find them before. An item without a tab
        // resets the stack.
        if (!_navigator->hasScreen(first)) _navVO->resetViewStack();
    }

    // `id` names the tab here, while `screenOfTown` names the screen registered for a town's
    // window.
    void addTab(const std::string& id, std::string_view screenOfTown, std::string label) {
        addTabbarScreen(
            id, std::move(label),
            NotBuildYetContent::unlessThereIs({ScreenRow::HOLDER_SCREEN, screenOfTown, ViewStates::CITY_DETAIL}));
    }
};

void wireTempleDetailScreenHolder(Wiring& wiring) {
    wiring.holder<TempleDetailScreenHolder>(ViewStates::OLYMPUS_TEMPLE_DETAIL);
}

}  // namespace korvadia
