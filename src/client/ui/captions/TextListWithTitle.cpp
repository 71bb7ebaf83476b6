/*
 * Builds a row with a bullet for each text; new texts replace all earlier rows.
 */
#include "ui/captions/TextListWithTitle.h"

namespace korvadia {

void TextListWithTitle::set_listElements(const std::vector<std::string>& texts) {
    _list->removeChildren(true);
    for (auto& text : texts) _list->addChild(createListElement(text));
}

Ref<LayoutGroup> TextListWithTitle::createListElement(const std::string& text) {
    auto element = make<LayoutGroup>(make<AnchorLayout>());
    auto* bullet = element->add<Label>("•", "NO_GLOW");
    // Tied to the bullet on the left and to the row on the right, the text gets the width that
    // remains.
    element->add<Label>(text, "MULTILINE NO_GLOW")->anchor().left(scaled(5), bullet).right(0);
    return element;
}

}  // namespace korvadia
