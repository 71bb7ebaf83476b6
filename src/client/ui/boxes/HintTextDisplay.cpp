#include "ui/boxes/HintTextDisplay.h"

namespace korvadia {

HintTextDisplay::HintTextDisplay() : LayoutGroup(make<AnchorLayout>()) {
    add(ground("quest_bg_tasks"))->anchor().fill().bottom(scaled(-10));
    auto* plate = add<LayoutGroup>(make<AnchorLayout>());
    plate->add<AssetLoadedScale9Image>("light_box_background")->anchor().fill();
    _title = plate->add<Label>("", "BOLD ALIGN_CENTER MULTILINE");
    _hint = add<Label>("", "ALIGN_LEFT MULTILINE");
    _hint->set_isHTML(true);

    plate->anchor().top(scaled(15)).sides(scaled(15));
    _title->anchor().sides(scaled(25)).centerY();
    _hint->anchor().top(scaled(10), plate).sides(scaled(25));
}

}  // namespace korvadia
