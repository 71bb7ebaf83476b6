/*
 * Builds the whole widget tree of a report in the constructor, from top to bottom, and skips the
 * parts for which the detail record has no data. Each add method appends its part to the column,
 * so the order of the calls is the order on the screen. Afterwards only the date is meant to
 * change, through showDate; another report needs a new view. Taps on links in the text leave the
 * view as a bubbling event, so the view itself knows nothing about navigation.
 */
#include "screens/reports/ReportView.h"

#include "foundation/dates/DateUtils.h"
#include "models/reports/ReportData.h"
#include "ui/WidgetTools.h"
#include "ui/boxes/FrameWithText.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/captions/TitleWithLine.h"
#include "widgets/links/SourceAndTarget.h"
#include "widgets/reports/ReportItemRenderer.h"
#include "widgets/resources/ResourcesLabel.h"
#include "widgets/units/UnitContainer.h"

namespace korvadia {

ReportView::ReportView(const ReportData& report)
    : LayoutGroup(column({.gap = scaled(16), .padding = scaled(20), .across = Align::stretch})) {
    // The detail must have been loaded before a view is made, as it is dereferenced here without a
    // check.
    const ReportDetailVO& detail = *report.detailVO;
    addHead(report);
    addSides(detail);
    if (!detail.imageTextureName.empty()) addCentred<AssetLoadedImage>(*this, detail.imageTextureName);
    // a text that equals the subject already stands in the head
    if (!detail.text.empty() && detail.text != report.subject) addText(detail);
    if (!detail.figures.empty()) addFigures(detail);
    for (const auto& army : detail.armies) addArmy(army);
    if (detail.resourcesVO) addResources(detail);
    for (const auto& power : detail.powers) addPower(*power);
}

void ReportView::addHead(const ReportData& report) {
    auto* const head = add<LayoutGroup>(row({.gap = scaled(20), .across = Align::center}));
    const std::string& icon = report.detailVO->iconTextureId;
    // A report without an icon of its own gets the general one, so the head keeps its shape.
    head->add<ImageWithBorder>(icon.empty() ? "icon_report" : icon)->set_squareLength(scaled(90));
    auto* const texts = head->add<LayoutGroup>(column({.gap = scaled(4), .across = Align::stretch}));
    texts->anchor().percentWidth(100);
    texts->add<Label>(report.subject, "BOLD MULTILINE LARGE_TEXT BLACK_TEXT NO_GLOW");
    // Created empty and filled by showDate, so that the first display and later updates format the
    // date in the same way. The pointer must be set before that call.
    _date = texts->add<Label>("", "MULTILINE BLACK_TEXT NO_GLOW");
    showDate(report);
    if (const std::string result = fightResultPicture(report.fightResultDot); !result.empty())
        head->add<AssetLoadedImage>(result);
}

void ReportView::showDate(const ReportData& report) { _date->set_text(DateUtils::getColloquialDate(report.timestamp)); }

void ReportView::addSides(const ReportDetailVO& detail) {
    // One filled list is enough for the row: with a source but no target, the row is still built
    // and gets an empty target list.
    if (detail.srcVOList.empty() && detail.targetVOList.empty()) return;
    auto* const sides = add<SourceAndTarget>();
    sides->set_source(detail.srcVOList);
    sides->set_target(detail.targetVOList);
    sides->set_iconTextureId(detail.iconTextureIdForArrow);
}

void ReportView::addText(const ReportDetailVO& detail) {
    auto* const text = add<Label>(
        "", std::string("MULTILINE BLACK_TEXT NO_GLOW ") + (detail.isTextAlignedLeft ? "ALIGN_LEFT" : "ALIGN_CENTER"));
    text->set_markup(detail.text);
    // Runs at most once for each view, since only the constructor calls addText. Without a text
    // the optional stays empty.
    _links.emplace(*text);
    text->on(TextFieldTextRendererLinkClickHelper::LINK, this,
             [this](const std::string& action) { bubble(TEXT_LINK_TRIGGERED, action); });
}

void ReportView::addFigures(const ReportDetailVO& detail) {
    auto* const figures = add<LayoutGroup>(flow({.gap = scaled(12), .align = Align::center}));
    for (const std::string& figure : detail.figures)
        figures->add<FrameWithText>(figure)->set_unscaledHorizontalPadding(15);
}

void ReportView::addArmy(const ReportDetailVO::Army& army) {
    // With link headers, the title becomes a heading above them, and an army without units ends
    // there. Without headers, the unit container carries the title itself and is added even if
    // there are no units. So a title, one link and no units give a heading and a header, while a
    // title alone gives a titled container.
    if (!army.links.empty()) {
        if (!army.title.empty()) addHeading(army.title);
        add(SourceAndTarget::makeSide())->set_linkHeaderVOList(army.links);
        if (army.units.empty()) return;
    }
    auto* const units = add<UnitContainer>();
    units->set_touchable(false);
    if (army.links.empty()) units->set_title(army.title);
    units->set_gap(scaled(10));
    units->updateData(army.units);
}

void ReportView::addResources(const ReportDetailVO& detail) {
    if (!detail.resourcesTitle.empty()) addHeading(detail.resourcesTitle);
    // The kind of label is fixed at creation, so whether favor is shown has to be decided from the
    // amounts first.
    auto* const amounts = addCentred<ResourcesLabel>(
        *this, detail.resourcesVO->favor ? ResourcesLabel::RESOURCES_WITH_FAVOR : ResourcesLabel::RESOURCES_BASIC);
    amounts->resize(scaled(ResourcesLabel::DEFAULT_WIDTH), scaled(ResourcesLabel::DEFAULT_HEIGHT));
    amounts->set_isTextColorAlwaysBlack(true);
    amounts->set_resources(detail.resourcesVO);
}

void ReportView::addPower(const Power& power) {
    auto* const line = add<LayoutGroup>(row({.gap = scaled(20), .across = Align::center}));
    line->add<ImageWithBorder>(power.get_textureId())->set_squareLength(scaled(76));
    line->add<Label>(power.get_name(), "BOLD MULTILINE BLACK_TEXT NO_GLOW")->anchor().percentWidth(100);
}

void ReportView::addHeading(const std::string& text) { add<TitleWithLine>(text)->dressForPaper(); }

}  // namespace korvadia
