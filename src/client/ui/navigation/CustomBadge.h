/*
 * Centres a count on a plate with the given texture and takes its text from SimpleBadge, so 9
 * shows as "9" and 10 as "9+".
 */
#pragma once

#include "ui/Kit.h"
#include "ui/navigation/SimpleBadge.h"

namespace korvadia {

// A count on a plate that the owner chooses.
class CustomBadge : public LayoutGroup {
public:
    explicit CustomBadge(const std::string& textureName, const std::string& textRendererStyleName = {})
        : LayoutGroup(make<AnchorLayout>()) {
        add<AssetLoadedImage>(textureName);
        // A given style replaces the default names altogether.
        _number = add<Label>(
            "", textRendererStyleName.empty() ? "WHITE_TEXT BADGE_TEXT BOLD ALIGN_CENTER" : textRendererStyleName);
        _number->anchor().center();
    }
    void set_amount(int amount) { _number->set_text(SimpleBadge::textOf(amount)); }

private:
    Label* _number;
};

}  // namespace korvadia
