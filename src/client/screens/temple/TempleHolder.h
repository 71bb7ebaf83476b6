/*
 * Registers the temple's pages: two tabs for gods and artifacts, and a detail page.
 */
#pragma once

#include "ui/Kit.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

class TempleHolder : public BaseScreenHolder {
public:
    static constexpr const char *GODS = "templeScreen", *DETAIL = "templeDetailScreen", *ARTIFACTS = "artifactsScreen";

private:
    void preinitialize() override {
        _headerTitle = _gettext("Temple");
        addTabbarScreen(GODS, _gettext("Gods"));
        addTabbarScreen(ARTIFACTS, _gettext("Artifacts"));
        // The detail page gets no tab of its own and is tied to the gods page.
        addDetailScreen(DETAIL, GODS);
    }
};

}  // namespace korvadia
