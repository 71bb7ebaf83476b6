/*
 * Adds a tab with two texts to a cost label and fits the tab to their width after each layout of
 * the plate.
 */
#pragma once

#include "ui/Kit.h"
#include "widgets/resources/ResourcesLabel.h"

namespace korvadia {

// A cost, and on a tab at the lower edge a name with a value.
class ResourcesWithTextLabel : public ResourcesLabel {
public:
    using ResourcesLabel::ResourcesLabel;

    void set_labelText(std::string text) { setText(*_label, std::move(text)); }
    void set_valueText(std::string text) { setText(*_value, std::move(text)); }

protected:
    void refreshLayout() override {
        ResourcesLabel::refreshLayout();
        layoutTab(*_tab, *_texts, 0);
    }

private:
    void setText(Label& label, std::string text) {
        label.set_text(std::move(text));
        // Marking the data makes draw run refreshLayout, so the tab follows the new text's width.
        invalidate(DATA);
    }

    // The order matters: members are initialised from the top down, the labels need _texts, and
    // _texts has to lie above the tab's picture.
    DisplayObject* _tab = add<AssetLoadedImage>("bg_resources_time");
    LayoutGroup* _texts = add<LayoutGroup>(row({.across = Align::center}));
    Label* _label = _texts->add<Label>("", "ALIGN_LEFT CALIBRI BLACK_TEXT BOLD");
    Label* _value = _texts->add<Label>("", "ALIGN_LEFT CALIBRI BLACK_TEXT");
};

}  // namespace korvadia
