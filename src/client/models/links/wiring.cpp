/*
 * Registers the link helper and the navigator that it calls as managers.
 */
#include "foundation/Wiring.h"
#include "models/links/HtmlTextLinkHelper.h"
#include "models/links/ViewstateNavigator.h"

namespace korvadia {

void wireLinks(Wiring& wiring) {
    wiring.manager<HtmlTextLinkHelper>();
    wiring.manager<ViewstateNavigator>();
}

}  // namespace korvadia
