/*
 * Stacks an advisor's name, a given text and his big picture in a centred column, all made in the
 * constructor and not changed later.
 */
#include "widgets/promotion/AdvisorDescription.h"

#include "models/premium/DataAdvisor.h"
#include "ui/WidgetTools.h"

namespace korvadia {

AdvisorDescription::AdvisorDescription(std::string_view advisorType, const std::string& text)
    : LayoutGroup(column({.gap = scaled(20), .padding = {scaled(20), scaled(30)}, .across = Align::center})) {
    // A type for which no data is found gives an empty headline; the text and the picture are
    // added all the same.
    const auto advisor = DataAdvisor::getByType(advisorType);
    add(glowText(TextFormatPool::getHeadlineText(TextAlign::center), advisor ? advisor->name : ""));
    add<Label>(text, "MULTILINE ALIGN_CENTER BEIGE_TEXT")->anchor().percentWidth(100);
    // last, so that a low window cuts off the picture only
    add<AssetLoadedImage>("image_advisor_" + std::string(advisorType) + "_big");
}

}  // namespace korvadia
