#include "ui/navigation/NotBuildYetContent.h"

#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/texts/Underscore.h"
#include "ui/SetTitleEvent.h"

namespace korvadia {

NotBuildYetContent::NotBuildYetContent() {
    set_title(_gettext("Coming soon"));
    set_minHeight(scaled(200));
}

// Sends the title as a bare text, as the pop-up frame has its own letters for titles.
void NotBuildYetContent::initialize() { bubble(SetTitleEvent::SET_TITLE, _gettext("Coming soon")); }

Factory<DisplayObject> NotBuildYetContent::unlessThereIs(const ScreenRow::Key& key) {
    const auto* const row = ScreenTable::current().find(key);
    return row ? Factory<DisplayObject>(row->make) : Factory<DisplayObject>::of<NotBuildYetContent>();
}

}  // namespace korvadia
