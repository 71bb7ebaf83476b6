#pragma once

#include "models/premium/DataAdvisor.h"
#include "ui/Kit.h"
#include "ui/PaddedControl.h"

namespace korvadia {

class PromotionBonusItem;

// Advertises an advisor with his bonuses, at the foot of a screen's content; a tap leads to him. The frame fills
// itself, and hides if he is already hired when it is shown. The owner sets the width.
class PromotionFrame : public PaddedControl {
public:
    static constexpr EventId<const std::string&> PROMOTION_FRAME_TRIGGERED{"onPromotionFrameTriggered"};  // bubbles

    explicit PromotionFrame(std::string_view advisorType);

    const std::string& get_advisorType() const { return _advisorType; }
    void set_advisorData(Ref<StaticAdvisorData> advisor) { change(_advisor, std::move(advisor)); }

    int xGap = 0;  // between the lines and the arrow
    int yGap = 0;  // between the lines

protected:
    void draw() override;

private:
    void showAdvisor();
    double placeLines(double top);  // returns the lines' lower edge

    const std::string _advisorType;
    Ref<StaticAdvisorData> _advisor;

    Quad* _background = add<Quad>(1, 1, 0x000000);
    Button* _button = add<Button>("", "itemRendererHighlightButton");
    Container* _content = add<Container>();
    Container* _pictureArea = _content->add<Container>();
    AssetLoadedImage* _picture = _pictureArea->add<AssetLoadedImage>("");
    DisplayObject* _topLine = _content->add<AssetLoadedScale3Image>("line_1");
    DisplayObject* _bottomLine = _content->add<AssetLoadedScale3Image>("line_1");
    LayoutGroup* _header = _content->add<LayoutGroup>(row({.gap = scaled(8), .across = Align::center}));
    Label* _activate = _header->add<Label>(_gettext("Activate"), "BEIGE_TEXT");
    Label* _name = _header->add<Label>("", "TRAJAN YELLOW_TEXT");
    AssetLoadedImage* _arrow = _content->add<AssetLoadedImage>("icon-button-next");
    std::vector<PromotionBonusItem*> _items;
};

}  // namespace korvadia
