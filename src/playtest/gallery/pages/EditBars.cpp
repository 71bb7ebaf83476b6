/*
 * Shows the bars for editing lists and the titles that open a section. Each loop creates the same
 * widget again in another state, so the states stand below one another.
 */
#include "playtest/gallery/GalleryPage.h"
#include "ui/editbars/KorvaEditBar.h"
#include "ui/text/ExpandableTitleWithOrnament.h"

namespace korvadia {

void showEditBars(GalleryPage& page) {
    auto* const slotted = page.part("In slots");
    for (const bool isEditing : {false, true}) {
        auto* const bar = slotted->add<EditBar>();
        // Titles and textures match by position: "Kick out" goes with BLOCK_ICON and "OK" with
        // ACCEPT_ICON.
        bar->set_otherEditButtonTitles({"Kick out", "OK"});
        bar->set_otherEditButtonTextures({EditBar::BLOCK_ICON, EditBar::ACCEPT_ICON});
        bar->set_editButtonTitle("Edit");
        bar->set_activeRightboundLayout(true);
        bar->set_editMode(isEditing);
    }
    auto* const labelled = slotted->add<EditBar>();
    labelled->set_useLabels(true);
    labelled->set_otherButtonTitles({"Alle fordern", "Alle plündern", "Alle einsammeln"});

    auto* const ofLists = page.part("Under a list");
    // Ends with a space, so that further style words can be appended directly.
    const std::string blue = "BACKGROUND_BLUE BORDER_GOLD_THIN ";
    // Each state keeps what the one before it switched on: 0 has nothing, 1 shows the other
    // buttons, 2 enables the edit button, 3 enters edit mode and 4 adds a button's secondary
    // state.
    for (const int state : {0, 1, 2, 3, 4}) {
        auto* const bar = ofLists->add<KorvaEditBar>();
        bar->set_editModeButtonStyles({blue + "ICON_TOGGLE_ON SECONDARY_STATE_ICON_TOGGLE_OFF",
                                       blue + "ICON_MARK_AS_READ_MESSAGE",
                                       "BACKGROUND_RED BORDER_GOLD_THIN ICON_DELETE"});
        bar->set_nonEditModeButtonStyles({blue + "ICON_NEW_MESSAGE"});
        bar->set_canShowNonEditModeButtons(state >= 1);
        bar->set_isEditButtonEnabled(state >= 2);
        bar->set_isInEditMode(state >= 3);
        bar->setSecondaryStateForButton(1, state >= 4);
    }

    auto* const titles = page.part("Titles that open");
    for (const bool isOpen : {false, true}) {
        auto* const title = titles->add<ExpandableTitleWithOrnament>("MEDIUM_TEXT");
        title->set_text(isOpen ? "Tempel nach Größe, Gott und besitzender Allianz" : "Ozeane");
        // The state is assigned to a field, and the call to refreshState after it brings the title
        // up to date.
        title->isActive = isOpen;
        title->refreshState();
    }
}

}  // namespace korvadia
