#include "widgets/holder/NotBuildYet.h"

#include "ui/Kit.h"

namespace korvadia {

void NotBuildYetHolder::preinitialize() {
    _headerTitle = _gettext("Coming soon");
    const std::string linked = _navVO->get_topmostViewstackItem();  // the screen that was asked for
    addScreenWithoutTabbarButton(linked.empty() ? "singleScreenId" : linked, Factory<DisplayObject>::of<NotBuildYet>());
}

}  // namespace korvadia
